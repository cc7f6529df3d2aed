using static Tarnel.MasterTutorialIds;
using static VkoUI.UIConstant;

namespace Tarnel;

/// <summary>
/// The walks that open the features. One begins when a view comes in at which it is due; however it ends, its feature
/// is open afterwards and it never runs again.
/// </summary>
public sealed class FeatureTutorials(
    TutorialRepository tutorials, QuestChapterRepository chapters, UserInfo userInfo, TutorialScriptPlayer player,
    UITutorialPresenter presenter, FeatureLockService locks, GraphLibrary graphs)
{
    /// <param name="Opens">Read at its start; the first one says that it has run.</param>
    /// <param name="Closes">Read at its end.</param>
    /// <param name="Help">Whose pages follow when it has been walked to its end.</param>
    private sealed record Walk(
        string Script, MasterTutorialIds[] Opens, MasterTutorialIds[] Closes, MasterTutorialIds? Help = null);

    private static readonly Walk
        Board = new("tutorial_aumraboard", [DoneTutorialAumraBoardStart],
            [DoneTutorialAumraBoardRefine, DoneTutorialAumraBoardEnd]),
        Items = new("tutorial_item_edit_formation", [DoneTutorialItemStart], [DoneTutorialItemEdit]),
        Gems = new("tutorial_memorygem_formation", [DoneTutorialMemoryGemFormation], []),
        Missions = new("tutorial_mission", [DoneTutorialMissionStart], [DoneTutorialMission, DoneTutorialMissionEnd]),
        Equipment = new("tutorial_equipment", [DoneTutorialEquipmentStart, DoneTutorialEquipmentHome],
            [DoneTutorialEquipmentChange, DoneTutorialEquipmentRefine, DoneTutorialEquipmentEnd],
            DoneTutorialEquipmentRefine),
        Events = new("tutorial_event", [DoneTutorialEventStart], [DoneTutorialEventUnlocked, DoneTutorialEventEnd],
            DoneTutorialEventUnlocked);

    private bool _isWatching;

    private QuestInfo Quest => userInfo.currentQuestInfo;

    public void Watch()
    {
        if (_isWatching) return;
        _isWatching = true;
        UIClassBase.onIn += OnViewIn;
    }

    private void OnViewIn(UIClassBase view)
    {
        if (view is not (UIHomeView or UIQuestResultView or UIQuestEpisodeView or UIQuestSortiePrepView)) return;
        if (player.IsPlaying || SkipPrologueTutorialFlag.IsSkip || !tutorials.IsRead(DoneTutorial12)) return;
        var isAlone =
            Quest is { gameMode: UIBattleConstant.GameMode.SINGLE, AutoRepeatPlay: AutoRepeatPlayCondition.None };
        if ((isAlone || view is UIHomeView) && DueAt(view) is { } walk) RunAsync(walk).Forget("A feature's tutorial");
    }

    /// <summary>What was missed elsewhere is made up for at home.</summary>
    private Walk? DueAt(UIClassBase view) => view switch
    {
        UIQuestResultView or UIHomeView when IsEarned(Board, DoneTutorialAumraBoardStart) => Board,
        UIQuestEpisodeView or UIHomeView when IsEarned(Missions, DoneTutorialMissionStart) => Missions,
        UIQuestEpisodeView or UIHomeView when IsEarned(Equipment, DoneTutorialEquipmentHome) => Equipment,
        UIHomeView when tutorials.IsRead(DoneTutorialEquipmentEnd) && IsEarned(Events, DoneTutorialEventUnlocked) =>
            Events,
        UIQuestSortiePrepView when IsAhead(Items) || IsEarned(Items, DoneTutorialItemStart) => Items,
        UIQuestSortiePrepView when IsAhead(Gems) => Gems,
        _ => null,
    };

    private bool IsNew(Walk walk) => locks.IsLocked(walk.Opens[0]);

    private bool IsEarned(Walk walk, MasterTutorialIds namesChapter) =>
        IsNew(walk) && chapters.IsClearedChapter(tutorials.QuestChapterId(namesChapter));

    private bool IsAhead(Walk walk) =>
        IsNew(walk) && Quest.masterQuestChapterId == tutorials.QuestChapterId(walk.Opens[0]);

    private async Task RunAsync(Walk walk)
    {
        userInfo.IsTutorialPlaying = true;
        presenter.Lost += player.Stop;
        foreach (var step in walk.Opens) locks.Release(step);
        var opening = Read(walk.Opens);
        opening.Forget("Opening a feature");
        bool isWalked;
        try
        {
            isWalked = await player.PlayAsync(
                walk.Script, ("show_episodes_event", ShowEpisodes), ("refresh_party_event", Refresh));
        }
        finally
        {
            presenter.Lost -= player.Stop;
            userInfo.IsTutorialPlaying = false;
        }

        if (isWalked && walk.Help is { } help) await ShowHelpAsync(help);

        // On the way to the title nothing is sent: the next start closes what was opened.
        if (!player.IsLeavingGame) await Read(walk.Closes);
    }

    private async Task ShowHelpAsync(MasterTutorialIds help)
    {
        var graph = await graphs.LoadAsync("UITipsModal");
        World.Current.Scenes.All<OutGameState>().FirstOrDefault(village => village.IsRunning)
            ?.Open(graph, own => own.BindInstance(new UITipsModalConfig { MasterTutorialId = (long)help }));
    }

    private Task Read(MasterTutorialIds[] steps) => tutorials.ReadAsync(steps.Select(step => (long)step));

    private static void ShowEpisodes() =>
        World.Current.Messages.Publish(new OutGameTransition(UIIndex.QuestEpisodeSelect));

    /// <summary>The parties on the screen were drawn with the locks of before.</summary>
    private static void Refresh() => World.Current.Messages.Publish(
        new PartyFormationCommand(PartyType.Single) { CommandType = CommandType.RefreshParty });
}
