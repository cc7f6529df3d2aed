Field.Preload("Field/Refine")
