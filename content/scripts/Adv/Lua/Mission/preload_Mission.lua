Field.Preload("Field/Mission")
