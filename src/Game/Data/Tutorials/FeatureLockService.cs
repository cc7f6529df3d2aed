using System.Collections.ObjectModel;
using R3;
using static Tarnel.MasterTutorialIds;

namespace Tarnel.Services;

/// <summary>
/// Which features are still shut. Each opens with a step of a tutorial, which follows the clear of a chapter.
/// </summary>
public sealed partial class FeatureLockService(
    TutorialRepository tutorials, MessageRepository messages, Masters masters, QuestChapterRepository chapters)
    : PrefsRepository, IReset
{
    private readonly Subject<Unit> _unlocked = new();
    private readonly List<MasterTutorialIds> _released = [];
    private bool _hasToldOfHome;

    /// <summary>Those that a running tutorial has opened ahead of its end.</summary>
    [Spare] public ReadOnlyCollection<MasterTutorialIds> UnlockedFeatures => _released.AsReadOnly();

    public async Task Prepare()
    {
        await messages.LoadAsync();
        await tutorials.LoadAsync();
        await chapters.LoadAsync();
    }

    public bool IsUnlocked(MasterTutorialIds masterTutorialId) =>
        SkipPrologueTutorialFlag.IsSkip || tutorials.IsRead(masterTutorialId) || _released.Contains(masterTutorialId);

    public bool IsLocked(MasterTutorialIds masterTutorialId) => !IsUnlocked(masterTutorialId);

    /// <summary>Says which chapter opens a feature, or that its lesson does where the chapter is cleared.</summary>
    public string ConditionMessage(long masterChapterId, string featureLabel)
    {
        var chapter = chapters.GetSync(masterChapterId);
        if (chapter is { IsCleared: true })
            return messages.GetMessage("Feature.Lock.Lesson", messages.GetMessage(featureLabel));
        var number = messages.GetMessage(
            "Feature.Lock.QuestNo", chapter?.QuestEpisode.EpisodeNumber, chapter?.ChapterNumber);
        return messages.GetMessage("Feature.Lock.OpeningConditions", messages.GetMessage(featureLabel), number);
    }

    /// <summary>Opens a feature for the rest of the run.</summary>
    public void Release(MasterTutorialIds masterTutorialId)
    {
        _released.Add(masterTutorialId);
        _unlocked.OnNext(Unit.Default);
    }

    public Observable<Unit> AsUnlockedObservable() => _unlocked;

    public void Reset()
    {
        _released.Clear();
        _hasToldOfHome = false;
    }

    public void ReadTutorial(MasterTutorialIds masterTutorialId) => tutorials.ReadAsync(masterTutorialId).Forget();

    public bool IsEquipmentChangeLocked() => IsLocked(DoneTutorialEquipmentHome);
    public bool IsBlackSmithLocked() => IsLocked(DoneTutorialHomeBlackSmithUnlocked);
    public bool IsItemEditLocked() => IsLocked(DoneTutorialItemEditUnlocked);
    public bool IsMissionLocked() => IsLocked(DoneTutorialMissionUnlocked);
    public bool IsAumraBoardLocked() => IsLocked(DoneTutorialAumraBoardStart);
    public bool IsTrainingTabLocked() => IsLocked(DoneTutorialAumraBoardStart);
    public bool IsEventTabLocked() => IsLocked(DoneTutorialEventStart);
    public bool IsMultiLocked() => IsLocked(DoneTutorialMultiUnlocked);
    public bool IsCharacterEvolveLocked() => IsLocked(DoneTutorialCharacterEvolveUnlocked);
    public bool IsHardTabLocked() => IsLocked(DoneTutorialHardTabUnlocked);
    public bool IsCharacterAwakeLocked() => IsLocked(DoneTutorialCharacterAwakeUnlocked);

    /// <summary>Older players may have cleared its quest without reading its step.</summary>
    public bool IsTowerLocked() =>
        IsLocked(DoneTutorialTowerUnlocked) && !chapters.IsClearedChapter(TowerLockQuest());

    /// <summary>It is also shut between two of its seasons.</summary>
    public bool IsAbyssLocked() => IsLocked(DoneTutorialAbyssUnlocked)
        || !chapters.GetQuestEpisodesSync().Any(episode => episode.IsAbyss && episode.HasActiveChapter);

    // The chapters whose clear opens a feature; 0 where there is none.
    public long CharacterEvolveLockQuest() => tutorials.QuestChapterId(DoneTutorialCharacterEvolveUnlocked);
    public long CharacterAwakeLockQuest() => tutorials.QuestChapterId(DoneTutorialCharacterAwakeUnlocked);
    public long EquipmentLockQuest() => tutorials.QuestChapterId(DoneTutorialEquipmentHome);
    public long MissionLockQuest() => tutorials.QuestChapterId(DoneTutorialMissionStart);
    public long TrainingTabLockQuest() => tutorials.QuestChapterId(DoneTutorialAumraBoardStart);
    public long EventLockQuest() => tutorials.QuestChapterId(DoneTutorialEventUnlocked);
    public long HardLockQuest() => tutorials.QuestChapterId(DoneTutorialHardTabUnlocked);
    public long MemoryGemRefineDungeonLockQuest() =>
        tutorials.QuestChapterId(DoneTutorialMemoryGemRefineDungeonUnlocked);
    public long EquipmentDropDungeonLockQuest() => tutorials.QuestChapterId(DoneTutorialEquipmentDropDungeonUnlocked);
    public long TowerLockQuest() => tutorials.QuestChapterId(DoneTutorialTowerUnlocked);
    public long AbyssLockQuest() => tutorials.QuestChapterId(DoneTutorialAbyssUnlocked);
}
