Village.Preload()
