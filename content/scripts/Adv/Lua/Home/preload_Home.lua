Field.Preload("Field/Home")
proxy.provider:RegisterRequestHomeIn(1)
