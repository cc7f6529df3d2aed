Village.Preload("AnotherQvx")
