namespace Tarnel;

/// <summary>Difficulties and features that have opened. Each is told once; asking takes the news away.</summary>
public sealed class QuestNews(FeatureLockService locks, MessageRepository messages)
{
    public string OfDifficulties()
    {
        return Line("Quest.HardOpen", locks.GetHardQuestReleaseEpisodeNumber())
               + Line("Quest.VeryHardOpen", locks.GetVeryHardQuestReleaseEpisodeNumber());

        string Line(string label, int episodeNumber) =>
            episodeNumber < 0 ? "" : messages.GetMessage(label, episodeNumber) + "\n";
    }

    public string OfAbyss() => locks.IsShowAbyssReleaseMessage() ? locks.AbyssReleaseMessage() : "";

    public string OfHome() => locks.IsShowHomeReleaseMessage() ? locks.HomeReleaseMessage() : "";

    public string OfDungeons()
    {
        var news = "";
        if (locks.IsMemoryGemDungeonRelease())
        {
            news += locks.MemoryGemRefineDungeonReleaseMessage();
            locks.ReadTutorial(MasterTutorialIds.DoneTutorialMemoryGemRefineDungeonUnlocked);
        }

        if (!locks.IsEquipmentDropDungeonRelease()) return news;
        locks.ReadTutorial(MasterTutorialIds.DoneTutorialEquipmentDropDungeonUnlocked);
        return news + locks.EquipmentDropDungeonReleaseMessage();
    }
}
