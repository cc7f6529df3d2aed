using Tarnel.Engine.Driving;
using GameMode = VkoUI.UIBattleConstant.GameMode;

namespace Tarnel;

/// <summary>
/// The way into the sandbox and out of it. It is the lottery's trial battle, which asks no server and gives nothing,
/// with a line-up of its own and <see cref="TrainingMode"/> over it.
/// </summary>
public sealed class TrainingSandbox(
    Container container, UserInfo userInfo, QuestDomainService quests, Masters masters, GameHost host, UIFade fade)
{
    public static readonly Vector3 EnemyPlace = new(0.5f, 0, -0.2f);

    private bool _isOpen;

    private static World World => World.Current;
    private static OutGameState? Village => World.Scenes.All<OutGameState>().FirstOrDefault(state => state.IsRunning);
    private static bool IsInBattle => World.Scenes.All<BattleState>().Any(state => state.IsRunning);

    /// <summary>Nothing of it is made before it is asked for: the game may not have started yet.</summary>
    public static void Offer(Container container)
    {
        World.Overlay.AddPage("Sandbox", Draw);
        DriveSwitches.Current.Add("Sandbox", _ => Open());

        void Open() => container.Resolve<TrainingSandbox>().RunAsync().Forget("The sandbox");

        void Draw(Gui gui)
        {
            gui.Label("Three fighters and one enemy, under your rules.");
            if (Village is null || IsInBattle) gui.Label("It opens from the village.");
            else if (gui.Button("Open the sandbox")) Open();
            else if (gui.Button("Choose its stage")) container.Resolve<TrainingSandbox>().ChooseScene();
        }
    }

    /// <summary>Lists all stages, and opens the sandbox on the one that is chosen.</summary>
    public void ChooseScene()
    {
        if (Village is not { } village || IsInBattle) return;
        World.Overlay.IsOpen = false;
        var chooser = new SubStateModule
        {
            subStateTemplate = new GraphTemplate("Scenes")
                .State("Choose", () => new SelectSceneState { toBattleState = new StateLink("Chosen") })
                .State("Chosen", () => new StateExit()),
        };
        chooser.AddExitEntity(StateExit.DefaultName, () =>
            RunAsync(village.Object.GetAbove<RootState>()!.nextScenePath).Forget("The sandbox"));
        chooser.RemoveModuleOnExit(true);
        village.AddModule(chooser);
    }

    /// <summary>Starts the game without a server, and goes on from its village.</summary>
    public async Task RunFromTitleAsync(TitleState title)
    {
        title.OnTapStartWithoutAgreement();
        await Wait.Until(() => Village?.Graph.Current?.Name == "OutGame");
        using (var driver = new Driver(World, new ObjectStage(World)))
            await driver.Play(DriveScript.Parse("wait UIHomeView 60"));
        await RunAsync();
    }

    /// <summary>Ends when the sandbox has been left.</summary>
    /// <param name="scene">Null takes the trial's.</param>
    public async Task RunAsync(string? scene = null)
    {
        if (_isOpen || IsInBattle || Village is not { } village) return;
        _isOpen = true;
        World.Overlay.IsOpen = false;
        try
        {
            var path = TrainingModeConfiguration.GetPath(host.DataDirectory);
            var config = TrainingModeConfiguration.Load(path);
            config.CheckLineUp(masters);
            await PrepareAsync(config);
            userInfo.currentQuestInfo.chosenScene = scene;
            await fade.CoverAsync(village.Object.Lifetime);
            village.GoToBattle();
            await Wait.Until(() => IsInBattle);
            await Wait.Until(
                () => !IsInBattle || BattleManager.Instance?.CurrentState == BattleManager.State.QUEST_START);
            if (IsInBattle) BattleManager.Instance!.Object.Add<TrainingMode>(container.Inject).Initialize(config, path);
            await Wait.Until(() => !IsInBattle);
        }
        finally
        {
            _isOpen = false;
            userInfo.ChangeQuestMode(GameMode.SINGLE);
            userInfo.currentPartyInfo.lotteryTrialTeams.Clear();
            userInfo.currentQuestInfo.chosenScene = null;
        }
    }

    private async Task PrepareAsync(TrainingModeConfiguration config)
    {
        var (quest, teams) = (userInfo.currentQuestInfo, userInfo.currentPartyInfo.lotteryTrialTeams);
        await BattleMaster.Instance.Load();
        userInfo.ChangeQuestMode(GameMode.LOTTERY_TRIAL);
        await quests.SetupQuestInfo(masters.Define("LOTTERY_TRIAL_QUEST_CHAPTER_ID"));
        var level = Math.Clamp(config.enemyLevel, 1, TrainingModeConfiguration.MaxEnemyLevel);
        var enemy = new StageEnemyData { enemyId = config.enemyId, level = level, spawnPosition = EnemyPlace };
        quest.Face([new() { stageEnemyDatas = [enemy] }]);
        teams.Clear();
        teams.AddRange(config.characterIds.Select((id, i) => new BattleTeamData(i + 1, Member(id), Member(id))));

        static BattleCharacterData Member(long id) => new(id, Vector3.Zero, Direction.Right);
    }
}
