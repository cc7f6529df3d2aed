Village.Preload("Fenna")
