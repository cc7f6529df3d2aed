Field.Preload("Field/BlackSmith")
