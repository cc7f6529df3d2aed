using Tarnel.ApiSchema.Struct.Enum;
using static VkoUI.UIBattleConstant;
using To = Tarnel.Master.MissionTransitionState;

namespace Tarnel;

// From a mission to the screen on which it can be done.
public abstract partial class MissionBaseState
{
    private const string DisabledTitle = "Mission.MissionChallengeDisabledTitle";

    [Inject] private readonly FeatureLockService _featureLockService = null!;
    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] private readonly QuestDomainService _questService = null!;

    private QuestInfo Quest => _userInfo.currentQuestInfo;

    protected void Challenge(ModelMission mission) => Act(async visit =>
    {
        var target = TargetOf(mission);
        var index = target.MissionTransitionState == To.QuestChapter
            ? await PrepareChapter(target.TransitionStateValue, visit)
            : Prepare(target);
        if (index is not { } screen) return;
        _userInfo.currentMissionInfo.SelectedMissionForTransition = target;
        World.Messages.Publish(new OutGameTransition(screen, _userInfo));
    });

    protected UIIndex? ShowChallengeDisabledModal()
    {
        Alert(DisabledTitle, "Mission.MissionChallengeDisabledBody");
        return null;
    }

    /// <summary>A mission that asks for others leads where the first open one of those does.</summary>
    private ModelMission TargetOf(ModelMission mission) =>
        mission is { MissionType: MissionType.MissionClear, MissionTransitionState: To.None }
            ? _missionRepository.GetSync(other =>
                other.Status != MissionStatus.Received && mission.GetTargetIdsA().Contains(other.MasterMissionId))
                    ?? mission
            : mission;

    protected bool LeadsOn(ModelMission mission) => TargetOf(mission).MissionTransitionState != To.None;

    /// <returns>Null where there is nowhere to go, or the player has been told why he can't.</returns>
    private UIIndex? Prepare(ModelMission mission) => mission.MissionTransitionState switch
    {
        To.Quest => ToEpisodes(),
        To.QuestEpisode => ToEpisode(mission.TransitionStateValue, PlayModeType.Solo),
        To.MultiEpisode => ToEpisode(mission.TransitionStateValue, PlayModeType.Multi),
        To.QuestEvent => ToEpisodes(QuestEpisodeType.Event),
        To.QuestHard => ToEpisodes(QuestEpisodeType.Hard),
        To.QuestTraining when _featureLockService.IsTrainingTabLocked() =>
            ShowFeatureOpenConditionModal(_featureLockService.TrainingTabLockQuest(), "Feature.TrainingDungeon"),
        To.QuestTraining => ToEpisodes(QuestEpisodeType.Training),
        To.Multi => UIIndex.MultiTop,
        To.EquipmentRefine when _featureLockService.IsBlackSmithLocked() => ShowFeatureLockedModal(),
        To.AumraBoardRefine when _featureLockService.IsAumraBoardLocked() => ShowFeatureLockedModal(),
        To.CharacterEvolve when _featureLockService.IsCharacterEvolveLocked() => ShowFeatureLockedModal(),
        To.CharacterAwake when _featureLockService.IsCharacterAwakeLocked() => ShowFeatureLockedModal(),
        To.EquipmentRefine => UIIndex.EquipmentRefine,
        To.AumraBoardRefine => UIIndex.AumraBoardRefineCollection,
        To.CharacterRefine or To.CharacterEvolve => UIIndex.CharacterRefine,
        To.CharacterLimitBreak => UIIndex.CharacterLimitBreak,
        To.CharacterAwake => UIIndex.CharacterAwake,
        To.MemoryGemRefine => UIIndex.MemoryGemRefine,
        To.MemoryGemLimitBreak => UIIndex.MemoryGemLimitBreak,
        To.Lottery => UIIndex.Lottery,
        To.Friend => UIIndex.Friend,
        _ => null,
    };

    private UIIndex ToEpisodes(QuestEpisodeType? type = null)
    {
        if (type is null) Quest.ClearSelectedEpisode();
        else Select(Array.Find(_questChapterRepository.GetQuestEpisodesSync(), episode => episode.EpisodeType == type));
        return UIIndex.QuestEpisodeSelect;
    }

    private UIIndex? ToEpisode(long id, PlayModeType mode)
    {
        var episode = Array.Find(_questChapterRepository.GetQuestEpisodesSync(), one => one.MasterQuestEpisodeId == id);
        if (!_questChapterRepository.IsEnabledEpisode(episode, mode)) return ShowChallengeDisabledModal();
        Select(episode);
        _userInfo.ChangeQuestMode(mode == PlayModeType.Multi ? GameMode.MULTI : GameMode.SINGLE);
        return mode == PlayModeType.Multi ? UIIndex.MultiQuestEpisodeSelect : UIIndex.QuestChapterSelect;
    }

    private void Select(UserQuestEpisode? episode)
    {
        if (episode is not null) Quest.Select(episode.masterEpisode);
        Quest.ClearSelectedChapter();
    }

    private async Task<UIIndex?> PrepareChapter(long id, CancellationToken visit)
    {
        if (_questChapterRepository.GetSync(id) is not { IsStoryType: false, IsUnlocked: true, IsActive: true } chapter)
            return ShowChallengeDisabledModal();
        await _questService.SetupQuestInfo(id).During(visit);
        _userInfo.ChangeQuestMode(GameMode.SINGLE);
        Object.GetAbove<RootState>()!.nextScenePath = Quest.nextScenePath;
        return chapter.QuestEpisode.IsTower ? UIIndex.TowerQuestSortie : UIIndex.QuestSortie;
    }

    private UIIndex? ShowFeatureLockedModal()
    {
        Alert(DisabledTitle, "Mission.MissionChallengeFeatureLockedBody");
        return null;
    }

    private UIIndex? ShowFeatureOpenConditionModal(long chapterId, string featureLabel)
    {
        Alert(DisabledTitle, _featureLockService.ConditionMessage(chapterId, featureLabel));
        return null;
    }
}
