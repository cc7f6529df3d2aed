using static Tarnel.Master.QuestStoryConnectionType;

namespace Tarnel.Models;

/// <summary>A scene of the story and when it is due.</summary>
public sealed class AdventureData
{
    public long masterQuestStoryId;
    public string scriptName = "";
    public QuestStoryConnectionType type;

    /// <summary>The index of a stage.</summary>
    public int value;
}

// The scenes of the running quest.
public sealed partial class UserInfo
{
    /// <summary>Those that were played, for the request that finishes the quest.</summary>
    public readonly List<Struct.QuestStoryLog> questStoryLogList = [];

    /// <summary>Those that the player has been through since the start, however their quests ended.</summary>
    public readonly HashSet<long> seenStories = [];

    /// <summary>Those still to come, by stage.</summary>
    public readonly List<AdventureData> adventureDatas = [];

    /// <summary>The one that is due. Who has played it calls <see cref="EndScene"/>.</summary>
    public AdventureData? currentAdventureData { get; private set; }

    /// <summary>The one that a tutorial battle hooks on to.</summary>
    public AdventureData? specificAdventureData { get; private set; }

    public void EndScene() => currentAdventureData = null;

    public void SetupAdventureData()
    {
        currentAdventureData = null;
        specificAdventureData = null;
        adventureDatas.Clear();
        var lastStage = (currentQuestInfo.stages?.Length ?? 0) - 1;
        var scenes = (currentQuestInfo.stories ?? []).Select(story => Schedule(story, lastStage));
        adventureDatas.AddRange(scenes.OrderBy(scene => scene.value));
    }

    /// <summary>Takes the scene that is due at this point of the current stage out of the list.</summary>
    public bool CheckAdventure(QuestStoryConnectionType connectionType)
    {
        if (adventureDatas.Count == 0) return false;

        // The index has already moved on when a stage is cleared.
        var stage =
            currentQuestInfo.currentStageIndex - (connectionType is BeforeStageClear or AfterStageClear ? 1 : 0);
        foreach (var scene in adventureDatas.Where(scene => scene.type == connectionType))
        {
            if (connectionType == SpecificInt) specificAdventureData = scene;
            if (scene.value != stage) continue;
            currentAdventureData = scene;
            break;
        }
        adventureDatas.RemoveAll(scene => scene == currentAdventureData || scene == specificAdventureData);
        return currentAdventureData is not null;
    }

    [Spare] public bool CheckSpecificAdventure(QuestStoryConnectionType connectionType)
    {
        if (adventureDatas.Count == 0) return false;
        if (connectionType == SpecificInt && adventureDatas.Find(scene => scene.type == SpecificInt) is { } found)
            specificAdventureData = found;
        adventureDatas.RemoveAll(scene => scene == specificAdventureData);
        return specificAdventureData is not null;
    }

    /// <summary>Whether the quest doesn't end with its last blow, but goes over into a scene.</summary>
    public bool EndsWithScene =>
        currentQuestInfo is { AutoRepeatPlay: AutoRepeatPlayCondition.None, isSkippedScenario: false }
        && adventureDatas.Exists(static scene => scene.type == AfterStageClear);

    /// <summary>Scenes are only played between stages, so those that are written for the middle of one move.</summary>
    private static AdventureData Schedule(MasterQuestStory story, int lastStage)
    {
        var stage = story.StageNum;
        var (type, value) = story.ConnectionType switch
        {
            BeforeStageStart or AfterStageStart or AfterBossAppear => (BeforeStageStart, stage),
            InterruptBossHp => (BeforeStageStart, lastStage),
            BeforeStageClear or AfterStageClear when stage == lastStage => (AfterStageClear, stage),
            BeforeStageClear or AfterStageClear => (BeforeStageStart, stage + 1),
            var other => (other, stage),
        };
        return new()
        {
            masterQuestStoryId = story.MasterQuestStoryId, scriptName = story.LuaName ?? "", type = type, value = value,
        };
    }
}
