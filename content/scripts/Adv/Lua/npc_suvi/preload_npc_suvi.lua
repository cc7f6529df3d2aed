Village.Preload("Suvi")
