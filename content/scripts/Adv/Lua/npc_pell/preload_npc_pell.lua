Village.Preload("Pell")
