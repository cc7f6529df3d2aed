Field.Preload("Field/FriendTop")
