Village.Preload("Calder")
