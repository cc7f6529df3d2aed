using System.Globalization;
using EpisodeCondition = VkoUI.UIQuestConstant.EpisodeCondition;
using GameMode = VkoUI.UIBattleConstant.GameMode;

namespace Tarnel;

// The list of episodes.
public sealed partial class QuestEpisodePhase
{
    private void SetEpisodeCells(QuestDungeonType type)
    {
        _questDungeonType = type;
        FocusButtons(type);
        var episodes = Episodes;
        _questEntity.questEpisodeType = UIConstantConverter.ConvertToQuestEpisodeType(GetQuestEpisodeType(type));
        _questEntity.episodeCollection.cells = Array.ConvertAll(episodes, ToEpisodeCell);
        _questEntity.aumraFruitsCollection.dataList = [.. episodes.Select(ToAumraCell)];
        var selected = Array.FindIndex(episodes, Quest.IsSelectedEpisode);
        FocusEpisode(selected >= 0 ? selected : Array.FindLastIndex(episodes, IsOpen));

        static bool IsOpen(UserQuestEpisode episode) =>
            ConditionOf(episode) is EpisodeCondition.SATISFIED or EpisodeCondition.OPENED;
    }

    private void FocusEpisode(int index) =>
        _questEntity.episodeCollection.focusedIndex = _questEntity.aumraFruitsCollection.focusedIndex =
            Math.Max(0, index);

    /// <summary>One that a key opens is shut again when the key's time is over, played or not.</summary>
    private static EpisodeCondition ConditionOf(UserQuestEpisode episode) => !episode.IsItemUnlockType
        ? episode.EpisodeCondition
        : episode.IsExpired ? EpisodeCondition.EXPIRED : EpisodeCondition.OPENED;

    private UserItem? KeyOf(UserQuestEpisode episode) =>
        episode.IsItemUnlockType ? _itemRepository.GetSync(episode.masterEpisode.EpisodeUnlockValue) : null;

    private XIUIQuestEpisodeCell.Entity ToEpisodeCell(UserQuestEpisode episode)
    {
        var campaign = Array.Find(campaigns.GetQuestCampaigns(), some =>
            some.MasterQuestEpisodeId == episode.MasterQuestEpisodeId
            || episode.HasChapterId(some.MasterQuestChapterId));
        var cell = new XIUIQuestEpisodeCell.Entity
        {
            title = episode.EpisodeName,
            episodeNumber = (int)episode.EpisodeNumber,
            achievedNumber =
                episode.TotalMissionCount > 0 ? $"{episode.ClearedMissionCount}/{episode.TotalMissionCount}" : "",
            campaign = campaign?.Message,
            requires = KeyOf(episode)?.Name,
            closeAt = messages.TimeLeft(episode.questChapters[0]),
            episodeType = UIConstantConverter.ConvertToQuestEpisodeType(episode.EpisodeType),
            episodeCondition = ConditionOf(episode),
            questState = Quest.gameMode == GameMode.MULTI
                ? episode.GetQuestState(chapter => chapter.Allows(PlayModeType.Multi))
                : episode.QuestState,
            isAbyss = episode.IsAbyss,
            isRanking = episode.masterEpisode.EventType == QuestEventType.Ranking,
        };
        ShowGemRewardByEpisodeClearMission(cell, episode);
        return cell;
    }

    private static XIUIQuestEpisodeAumraFruits.Entity ToAumraCell(UserQuestEpisode episode, int index) => new()
    {
        thumb = episode.FruitsImagePath,
        index = index,
        hardType = UIConstantConverter.ConvertToQuestHardType(episode.HardType),
    };

    private void ShowGemRewardByEpisodeClearMission(XIUIQuestEpisodeCell.Entity cell, UserQuestEpisode episode)
    {
        var mission = _missionRepository.GetSync(some => some is
        {
            MissionTransitionState: MissionTransitionState.QuestEpisode,
            MissionCategory: MissionCategory.Normal,
            Status: ApiSchema.Struct.Enum.MissionStatus.Progress,
        } && episode.HasChapterId(ChapterOf(some)));
        if (mission is null) return;
        var rewards = _rewardLoader.LoadRewards(mission.MasterRewardGroupId);
        if (rewards.Find(reward => reward.AssetType == UIConstant.ThumbnailAssetType.GEM) is not { } gems) return;
        (cell.hasMissionReward, cell.missionRewardIcon, cell.missionRewardAmount) = (true, gems.Thumb, gems.Quantity);
        if (_questChapterRepository.GetSync(ChapterOf(mission)) is { Difficulty: not 0 and var difficulty })
            cell.missionName = Text($"Quest.EpisodeClearReward{difficulty}");

        static long ChapterOf(ModelMission mission) =>
            long.TryParse(mission.ConditionValueA, CultureInfo.InvariantCulture, out var id) ? id : 0;
    }

    public void OnUpdateEpisodeExpired()
    {
        var hasChanged = false;
        foreach (var (episode, cell) in Episodes.Zip(_questEntity.episodeCollection.cells ?? []))
        {
            var now = (messages.TimeLeft(episode.questChapters[0]), ConditionOf(episode));
            hasChanged |= now != (cell.closeAt, cell.episodeCondition);
            (cell.closeAt, cell.episodeCondition) = now;
        }

        if (hasChanged) View.episodeCollection.cells.Refresh();
    }
}
