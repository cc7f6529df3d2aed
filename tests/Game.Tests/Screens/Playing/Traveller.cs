using Tarnel.Battle;

namespace Tarnel.Tests.Screens;

/// <summary>Somebody who finds a quest by its name, fights it on auto and comes back, by the screens alone.</summary>
sealed class Traveller(TestGame game)
{
    private const int MostSecondsOfFight = 60 * 20;

    /// <summary>From the start button into the battle; the last resort of an empty gauge are gems.</summary>
    private static readonly string[] WaysToSetOut =
    [
        "UIStaminaRecoverModal/useButton", "UIStaminaRecoverModal/incButton",
        "UIStaminaRecoverChooseModal/cell1/chooseButton", "UIStaminaRecoverChooseModal/cell2/chooseButton",
        "UIStaminaRecoverChooseModal/cell0/chooseButton", "UIStaminaRecoverConfirmModal/okButton",
        "UIQuestSortiePrepView/playButton/button", "UIGenericModal/positiveButton",
    ];

    public Player Player { get; } = new(game);

    /// <summary>Of the last one, with its walks between stages.</summary>
    public double MinutesOfFight { get; private set; }

    /// <summary>The last battle's manager stays until its result is left.</summary>
    private bool IsFighting => BattleManager.Instance is { InQuest: true } && Player.See<UIQuestResultView>() is null;

    /// <summary>To the last screen before the battle, or until the story has been told.</summary>
    public void GoTo(UserQuestChapter chapter) => Player.Follow(
        () => chapter.IsStoryType
            ? game.Get<QuestChapterRepository>().IsClearedChapter(chapter.MasterQuestChapterId)
            : Player.See<UIQuestSortiePrepView>()?.entity.heading.title == chapter.QuestTitle,
        () => WaysTo(chapter));

    public void SetOut() => Player.Follow(() => IsFighting, WaysToSetOut);

    /// <summary>Whether he has won, when the result is shown.</summary>
    /// <param name="hands">Who steers, in each frame; without him auto play does.</param>
    public bool Fight(Action? watch = null, Action<BattleManager>? hands = null)
    {
        var start = game.World.Frame;
        using var steering = hands is null ? null : game.World.On(FramePhase.Input, () =>
        {
            if (IsFighting) hands(BattleManager.Instance!);
        });
        if (hands is null) Player.Follow(() => BattleManager.Instance?.AutoMode == BattleAutoMode.AUTO, "autoButton");
        Player.Follow(() =>
        {
            if (IsFighting) watch?.Invoke();
            return Player.See<UIQuestResultView>() is not null;
        }, () => ["UIBattleContinueConfirmModal/retireButton"], MostSecondsOfFight);
        MinutesOfFight = (game.World.Frame - start) / 3600.0;
        return Player.See<UIQuestResultView>()!.entity.resultType == UIQuestResultBase.ResultType.WIN;
    }

    public void Return() =>
        Player.Follow(() => game.Screen == "OutGame", "UIQuestResultView/touchCover", "UIQuestResultView/nextButton");

    /// <summary>Straight from the result of a lost battle, which costs nothing.</summary>
    public void TryAgain() => Player.Follow(
        () => IsFighting, "UIQuestResultView/touchCover", "UIQuestResultView/retryButton/button");

    private string[] WaysTo(UserQuestChapter chapter)
    {
        if (Player.See<UIQuestEpisodeView>() is { } episodes)
        {
            return WaysIn(
                episodes.entity.episodeCollection.cells, cell => cell.title == chapter.QuestEpisode.EpisodeName,
                "UIQuestEpisodeView/episodeCollection", otherwise: $"UIQuestEpisodeView/{TabOf(chapter)}");
        }
        if (Player.See<UIQuestSelectionView>() is { } chapters)
        {
            return WaysIn(
                chapters.entity.collection.cells, cell => cell.title == chapter.QuestTitle,
                "UIQuestSelectionView/collection", otherwise: "UIFrontView/backButton");
        }
        return ["UIHomeView/quest/button", "UIFrontView/backButton"];
    }

    /// <summary>The cell, or as long as that is out of sight the one that is nearest to it.</summary>
    private static string[] WaysIn<T>(T[]? cells, Predicate<T> isIt, string list, string otherwise)
    {
        var place = Array.FindIndex(cells ?? [], isIt);
        return place < 0 ? [otherwise]
        : [
            "UIMultiSelectPlayTypeModal/soloPlayButton",
            .. Enumerable.Range(0, cells!.Length).OrderBy(i => Math.Abs(i - place)).Select(i => $"{list}/cell{i}"),
        ];
    }

    private static string TabOf(UserQuestChapter chapter) => chapter.masterEpisode.EpisodeType switch
    {
        Master.QuestEpisodeType.Main => "mainTab",
        Master.QuestEpisodeType.Event => "eventTab",
        Master.QuestEpisodeType.Hard => "hardTab",
        _ => "trainingTab",
    };
}
