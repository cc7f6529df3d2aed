Village.Preload("Maud")
