using static Tarnel.MasterTutorialIds;

namespace Tarnel.Services;

// That a feature has opened is kept on the device until it has been told: fetching a text takes its news away.
public sealed partial class FeatureLockService
{
    public const string HardQuestReleaseKey = "HardQuestRelease";
    public const string VeryHardQuestReleaseKey = "VeryHardQuestRelease";
    public const string memoryGemDungeonReleaseKey = "memoryGemDungeonRelease";
    public const string equipmentDropDungeonReleaseKey = "equipmentDropDungeonRelease";
    public const string QuestChapterMessageClearOnceKey = "QuestChapterMessageClearOnce";

    /// <summary>After the first clear of a chapter.</summary>
    public void UpdateQuestClearUnlock(long masterChapterId)
    {
        MasterTutorialIds[] announced =
            [DoneTutorialCharacterEvolveUnlocked, DoneTutorialHardTabUnlocked, DoneTutorialCharacterAwakeUnlocked];
        foreach (var feature in announced.Where(feature => tutorials.QuestChapterId(feature) == masterChapterId))
        {
            ReadTutorial(feature);
            SetBool(feature.ToString(), true);
        }
        if (masterChapterId == EventLockQuest() && !tutorials.IsRead(DoneTutorialEventEnd))
            ReadTutorial(DoneTutorialEventUnlocked);
        if (masterChapterId == TowerLockQuest()) ReadTutorial(DoneTutorialTowerUnlocked);
        if (chapters.GetSync(masterChapterId)?.GetQuestChapterMessageLabel(MessageViewType.ClearOnce) is [_, ..] label)
            SetString(QuestChapterMessageClearOnceKey, label);

        NoteEpisodeOpenedBy(masterChapterId, QuestChapterDifficulty.Hard, HardQuestReleaseKey);
        NoteEpisodeOpenedBy(masterChapterId, QuestChapterDifficulty.VeryHard, VeryHardQuestReleaseKey);
        if (masterChapterId == MemoryGemRefineDungeonLockQuest()) SetBool(memoryGemDungeonReleaseKey, true);
        if (masterChapterId == EquipmentDropDungeonLockQuest()) SetBool(equipmentDropDungeonReleaseKey, true);
    }

    public bool IsShowEvolveReleaseMessage() => HasKey(nameof(DoneTutorialCharacterEvolveUnlocked));
    public bool IsShowHardReleaseMessage() => HasKey(nameof(DoneTutorialHardTabUnlocked));
    public bool IsShowAwakeReleaseMessage() => HasKey(nameof(DoneTutorialCharacterAwakeUnlocked));
    public bool IsMemoryGemDungeonRelease() => HasKey(memoryGemDungeonReleaseKey);
    public bool IsEquipmentDropDungeonRelease() => HasKey(equipmentDropDungeonReleaseKey);

    public string EvolveReleaseMessage() =>
        TellOfRefining(nameof(DoneTutorialCharacterEvolveUnlocked), "Feature.Evolve");
    public string AwakeReleaseMessage() => TellOfRefining(nameof(DoneTutorialCharacterAwakeUnlocked), "Feature.Awake");

    public string HardReleaseMessage() =>
        Tell(nameof(DoneTutorialHardTabUnlocked), messages.GetMessage("Feature.HardQuest")) + "\n\n";

    public string MemoryGemRefineDungeonReleaseMessage() => TellOfDungeon(
        memoryGemDungeonReleaseKey, "Feature.EquipmentRefineDungeon", MemoryGemRefineDungeonLockQuest(),
        type => type != QuestEpisodeType.Main);

    public string EquipmentDropDungeonReleaseMessage() => TellOfDungeon(
        equipmentDropDungeonReleaseKey, "Feature.EquipmentDropDungeon", EquipmentDropDungeonLockQuest(),
        type => type == QuestEpisodeType.EquipmentDungeon);

    public bool IsShowAbyssReleaseMessage()
    {
        CheckAbyssQuestOpened();
        return HasKey(nameof(DoneTutorialAbyssUnlocked));
    }

    public void CheckAbyssQuestOpened()
    {
        var isEarned = IsUnlocked(DoneTutorialHardTabUnlocked) && chapters.IsClearedChapter(AbyssLockQuest());
        if (isEarned && IsLocked(DoneTutorialAbyssUnlocked) && FindAbyss() is not null)
            SetBool(nameof(DoneTutorialAbyssUnlocked), true);
    }

    public string AbyssReleaseMessage()
    {
        ReadTutorial(DoneTutorialAbyssUnlocked);
        var name = FindAbyss()?.EpisodeName ?? messages.GetMessage("Feature.Abyss");
        return $"{Tell(nameof(DoneTutorialAbyssUnlocked), name)}\n{messages.GetMessage("Feature.UseFromTrials")}\n\n";
    }

    /// <summary>
    /// Whether he plays on without knowing what waits at home. Its lessons tell of it there, so who comes home is told no
    /// more.
    /// </summary>
    public bool IsShowHomeReleaseMessage() =>
        !_hasToldOfHome && IsEquipmentChangeLocked() && chapters.IsClearedChapter(EquipmentLockQuest());

    public string HomeReleaseMessage()
    {
        _hasToldOfHome = true;
        return messages.GetMessage("Feature.OpenAtHome") + "\n";
    }

    /// <summary>The episode whose hard chapters have opened; -1 for none, and while it can't be reached yet.</summary>
    public int GetHardQuestReleaseEpisodeNumber() =>
        TakeEpisodeNumber(HardQuestReleaseKey, QuestChapterDifficulty.Normal);

    public int GetVeryHardQuestReleaseEpisodeNumber() =>
        TakeEpisodeNumber(VeryHardQuestReleaseKey, QuestChapterDifficulty.Normal, QuestChapterDifficulty.Hard);

    /// <summary>Empty when there is none.</summary>
    public string GetQuestChapterMessageLabelClearOnce()
    {
        var label = GetString(QuestChapterMessageClearOnceKey);
        DeleteKey(QuestChapterMessageClearOnceKey);
        return label;
    }

    private UserQuestEpisode? FindAbyss() =>
        chapters.GetSync(chapter => chapter.IsActive && chapter.QuestEpisode.IsAbyss)?.QuestEpisode;

    private int TakeEpisodeNumber(string key, params QuestChapterDifficulty[] waysIn)
    {
        var number = GetInt(key);
        var isReachable = chapters.GetsSync(chapter => chapter.QuestEpisode.EpisodeNumber == number)
            .Any(chapter => chapter.IsUnlocked && waysIn.Contains(chapter.Difficulty));
        return isReachable && TakeKey(key) ? number : -1;
    }

    private void NoteEpisodeOpenedBy(long chapterId, QuestChapterDifficulty difficulty, string key)
    {
        var ownEpisode = masters.QuestChapter.Find(chapterId)?.MasterQuestEpisodeId;
        var episode = EpisodesOpenedBy(chapterId, opened => opened.Difficulty == difficulty)
            .FirstOrDefault(other => other.MasterQuestEpisodeId != ownEpisode);
        if (episode is not null) SetInt(key, (int)episode.EpisodeNumber);
    }

    private IEnumerable<MasterQuestEpisode> EpisodesOpenedBy(long chapterId, Func<MasterQuestChapter, bool> counts) =>
        masters.QuestChapter.DataList
            .Where(chapter => chapter.ChapterUnlockValue == chapterId && counts(chapter))
            .Select(chapter => masters.QuestEpisode.Find(chapter.MasterQuestEpisodeId))
            .OfType<MasterQuestEpisode>();

    private string TellOfDungeon(string key, string label, long lockQuest, Func<QuestEpisodeType, bool> isKind)
    {
        var dungeon = EpisodesOpenedBy(lockQuest, _ => true).FirstOrDefault(episode => isKind(episode.EpisodeType));
        return $"{Tell(key, messages.GetMessage(label, dungeon?.Name ?? ""))}\n{messages.GetMessage("Feature.UseFromTraining")}\n";
    }

    private string TellOfRefining(string key, string label) =>
        $"{Tell(key, messages.GetMessage(label))}\n{messages.GetMessage("Feature.UseFromRefine")}";

    private string Tell(string key, string feature)
    {
        DeleteKey(key);
        return messages.GetMessage("Feature.Open", feature);
    }
}
