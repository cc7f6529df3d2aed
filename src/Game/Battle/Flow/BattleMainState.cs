using static Tarnel.Battle.BattleUIEvent.EventType;
using TitleType = VkoUI.UIBattleSequenceTitleOverlayView.Type;

namespace Tarnel.Battle;

/// <summary>Hosts the states of one stage, and holds what they share.</summary>
public sealed class BattleMainState : BattleFlowState
{
    private static readonly string[] Jingles = ["JINGLE_BATTLE02", "JINGLE_BATTLE03"];

    [Field] private readonly SubStateModule _subState = new();
    [Field] private readonly StateLink _toDebugRetryState = null!;

    public BattleManager? BattleManager { get; private set; }
    public BattleLessons Lessons { get; private set; } = new([]);

    /// <summary>Also what is said while enemies enter, before there is a bar to show it.</summary>
    public BattleMessageQueue MessageQueue { get; private set; } = new();

    /// <summary>What the room tells before the fight can take it.</summary>
    public Queue<RoomEvent> EarlyNews { get; } = [];

    /// <summary>New music waits, paused, for the stage's title.</summary>
    public ISoundHandler? BgmHandler { get; set; }

    public void SetupSingleBattleSettings()
    {
        var battle = Release();
        (battle.OnSwitchMember, battle.OnFinishBattle) = (null, null);
        (battle.DisableAutoTeamChange, battle.DisableBattleFinish) = (false, false);
        battle.Combo.JudgeComboEndControlledOnly = true;
        battle.EnemyAiPauseAll(false);
        battle.CharacterAiPauseAll(false);
        CutinManager.Instance?.Object.ActiveSelf = Quest.gameMode != UIBattleConstant.GameMode.MULTI;
    }

    /// <summary>The master runs the enemies, the teams of those who have left, and the test for the end.</summary>
    public void SetupMultiBattleSettings()
    {
        var battle = Release();
        battle.OnSwitchMember = (teamId, target) =>
        {
            // The master also plays the teams whose players have left.
            if (teamId == Roomnet.ActorNumber || (Roomnet.IsMasterClient && !Roomnet.HasPlayer(teamId)))
                RaiseEventSender.SendSwitchMemberEvent(teamId, target);
        };
        battle.OnFinishBattle = isWin => RaiseEventSender.SendBattleFinishEvent(isWin, (int)battle.ElapsedTime);
        (battle.DisableAutoTeamChange, battle.DisableBattleFinish) = (true, !Roomnet.IsMasterClient);
        battle.CharacterAiPauseAll(true);
        battle.EnemyAiPauseAll(!Roomnet.IsMasterClient);
        foreach (var team in battle.Party.Where(team => !team.IsMultiMyParty && !Roomnet.HasPlayer(team.TeamId)))
            team.ActiveMember.AICtrl?.Resume();
        CutinManager.Instance?.Object.ActiveSelf = false;
    }

    protected override IStateModule[] Modules => [_subState];

    protected override Task RunAsync(CancellationToken visit)
    {
        BattleManager = Tarnel.Battle.BattleManager.Instance
            ?? throw new InvalidOperationException("The scene has no BattleManager");
        (Lessons, MessageQueue) = (new(container.ResolveAll<IBattleLesson>()), new());
        EarlyNews.Clear();
        RoomnetPropertiesUtils.BeginStage(isFirst: !Quest.questStarted);
        Listeners.Add<BattleMessageEvent>(MessageQueue.Add);
        Listeners.Add<BattleUIEvent>(OnBattleUIEvent);
        Listeners.Add<BattleDebugRetryEvent>(_ =>
        {
            Quest.Reset();
            Quest.RequestRetry();
            Quest.UpdateQuestEnemies(Quest.questEnemies);
            Quest.GoToStage(Quest.firstStageIndex);
            Follow(_toDebugRetryState);
        });
        return Task.CompletedTask;
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        if (World.IsClosing) return;
        SoundManager.Instance.StopSe(Jingles);
        BulletSpawner.Instance?.ForceFinishAll();
        BattleManager?.ChangeState(BattleManager.State.WAVE_END);
        BattleManager?.Paused = true;
        UIBattleController.Instance?.ReturnBattleUI();
        VfxManager.Instance?.CleanUp();
        (BattleManager, BgmHandler) = (null, null);
    }

    /// <summary>Lets all go that has stood still since the preparation.</summary>
    private BattleManager Release()
    {
        var battle = BattleManager!;
        battle.ChangeState(BattleManager.State.WAVE_START);
        battle.Paused = BattleClocks.Controller.Paused = false;
        AIManager.Instance?.IsPauseCharacter = false;
        battle.SetUpVisibleEnemyStatus(true);
        battle.VisibleEnemyTargetEffectAll(true);
        foreach (var team in battle.Party) team.ResetInput();
        return battle;
    }

    private void OnBattleUIEvent(BattleUIEvent request)
    {
        var title = BattleCache.Instance.UiBattleSequenceTitleOverlayView;
        switch (request.Type)
        {
            case UI_FADE_OUT: uiFade.FadeInToBlack(request.FadeTime, useFrame: true); break;
            case UI_FADE_IN: uiFade.FadeOutToBlack(request.FadeTime, useFrame: true); break;
            case BATTLE_TITLE_OUT: title?.Out(); break;
            case BATTLE_TITLE_IN: title?.Initialize(new() { type = TitleType.START }); break;
            case BATTLE_TITLE_IN_BOSS: title?.Initialize(new() { type = TitleType.BOSS }); break;
        }
    }
}
