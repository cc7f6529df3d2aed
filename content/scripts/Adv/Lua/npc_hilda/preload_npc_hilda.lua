Village.Preload("Hilda")
