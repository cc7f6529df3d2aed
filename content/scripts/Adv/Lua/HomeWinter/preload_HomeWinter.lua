Field.Preload("Field/HomeWinter")
proxy.provider:RegisterRequestHomeIn(2)
