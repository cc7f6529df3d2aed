Field.Preload("Field/Formation")
