Village.Preload("Odrick")
