Field.Setup()
Effect.SetupHomeIn(proxy)
