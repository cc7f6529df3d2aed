Village.Preload("Tobin")
