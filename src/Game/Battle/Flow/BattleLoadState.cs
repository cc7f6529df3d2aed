using static Tarnel.Master.QuestStoryConnectionType;

namespace Tarnel.Battle;

/// <summary>Opens the scene of the stage that is next, after any story that comes before it.</summary>
public sealed class BattleLoadState : BattleFlowState
{
    private const string ManagersAddress = "battle/BattleScene", CameraAddress = "battle/CameraRig";

    /// <summary>The opening shows this chapter from its second stage on.</summary>
    private const long FixedStageChapterId = 210010000103;

    [Field] private readonly StateLink _toMainState = null!, _toStoryState = null!;

    /// <summary>For a quest that was won before the game ended.</summary>
    [Field] private readonly StateLink _toWonState = null!;

    [Inject] private readonly PartyDomainService _partyDomainService = null!;

    private SceneAssetLoader? _scene;

    private bool IsStoryDue =>
        (userInfo.CheckAdventure(BeforeStageStart) || userInfo.CheckAdventure(Story))
        && Quest is { AutoRepeatPlay: AutoRepeatPlayCondition.None, isSkippedScenario: false };

    protected override void OnStateAwake() => userInfo.SetupAdventureData();

    protected override async Task RunAsync(CancellationToken visit)
    {
        if (Quest.TakeWin())
        {
            await BattleMaster.Instance.Load().During(visit);
            Follow(_toWonState);
            return;
        }
        if (IsStoryDue && _toStoryState is not null)
        {
            Follow(_toStoryState);
            return;
        }
        userInfo.EndScene();
        if (Quest.masterQuestChapterId == FixedStageChapterId) Quest.GoToStage(1);
        Quest.TakeRetry();
        Root.nextScenePath = Quest.nextScenePath;

        // Between stages all is loaded already: a tip would only flash by.
        if (!BattleCache.Instance.IsAssetReady) await ShowLoadingAsync(visit);
        await BattleMaster.Instance.Load().During(visit);
        if (!Quest.questStarted) await BeginQuestAsync(visit);
        await OpenSceneAsync(visit);
        Follow(_toMainState);
    }

    protected override void OnDestroy() => _scene?.Unload();

    private async Task BeginQuestAsync(CancellationToken visit)
    {
        BattleDataStore.ClearDataStore();
        UnreportedWin.Forget();
        if (Quest.QuestEnemies is null) await Quest.LoadQuestEnemiesAsync().During(visit);

        // A room and a trial bring their teams along, and the opening has its own.
        if (Quest.gameMode != UIBattleConstant.GameMode.SINGLE) return;
        if (Quest.selectedEpisode?.EpisodeType == QuestEpisodeType.Tutorial) userInfo.currentPartyInfo.teams.Clear();
        else await _partyDomainService.SetQuestTeams().During(visit);
    }

    private async Task OpenSceneAsync(CancellationToken visit)
    {
        var managers = await BattleCache.Instance.LoadAsync<Template>(ManagersAddress).During(visit);
        var camera = await BattleCache.Instance.LoadAsync<Template>(CameraAddress).During(visit);

        // The last scene is let go only now, so that one which is used again isn't read again.
        var before = _scene;
        _scene = SceneAssetLoader.Instantiate(Root.nextScenePath!, LoadSceneMode.Single);
        _scene.containerSceneLoader = container;
        try
        {
            await _scene.UseAsync().During(visit);
        }
        finally
        {
            before?.Unload();
        }
        // The stage stands still with those who fight on it. The camera doesn't: lessons turn it to things meanwhile.
        StageManager.Instance?.Object.Clock = BattleClocks.Root;
        BattleRandom.BeginStage(Quest.currentStageIndex);
        if (World.Scenes.All<VirtualCameraManager>().FirstOrDefault() is { } ofStage) ofStage.Object.Clock = World.Clock;
        else camera.Create(prepare: container.InjectTree);
        var root = managers.Create(prepare: container.InjectTree);
        if (Quest.selectedEpisode?.EpisodeType == QuestEpisodeType.Tutorial)
            root.Add<TutorialBattleManager>(container.Inject);
    }
}
