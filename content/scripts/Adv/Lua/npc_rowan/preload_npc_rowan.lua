Village.Preload("Rowan")
