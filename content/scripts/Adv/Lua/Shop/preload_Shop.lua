Field.Preload("Field/Shop")
