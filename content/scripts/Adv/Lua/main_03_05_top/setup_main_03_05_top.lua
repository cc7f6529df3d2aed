Story.Setup()
