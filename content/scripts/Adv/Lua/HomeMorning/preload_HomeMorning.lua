Field.Preload("Field/HomeMorning")
proxy.provider:RegisterRequestHomeIn(2)
