Field.Setup()
