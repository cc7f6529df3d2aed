Village.Preload("Ysmay")
