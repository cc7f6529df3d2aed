namespace Tarnel.Battle;

// What is seen and heard.
public sealed partial class BattleMainPrepareState
{
    private const string MiniMapAddress = "parts/Battle/MiniMap";

    [Inject] private readonly UserSettingsRepository _userSettingsRepository = null!;

    private async Task SetUpViewsAsync(CancellationToken visit)
    {
        Cache.CreateViews(Root.uiCanvas);
        SetUpCockpit();
        SetUpStatus();
        Cache.VisibleBattleUI(false);
        CutinManager.Instance?.Init(Root.uiCanvas.Camera);
        if (UIBattleController.Instance is not { } hud) return;
        await hud.LoadAsset().During(visit);
        hud.Initialize();
        Battle.Party.ForEach(Battle.SetupBattleUiForPlayer);
        foreach (var enemy in Battle.Enemies) Battle.SetupBattleUiForEnemy(enemy.Ctrl!.Object);
        await LoadPicturesAsync(visit);
    }

    /// <summary>Faces that come late are left to appear in the battle.</summary>
    private async Task LoadPicturesAsync(CancellationToken visit)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(visit);
        var pictures = Cockpit.WaitLoad(patience.Token);
        if (await Task.WhenAny(pictures, Wait.RealSeconds(1, patience.Token)).During(visit) != pictures)
            BattleLogger.Log("loading images time out");
        patience.Cancel();
    }

    private void SetUpCockpit()
    {
        var entity = new UIBattleCockpitView.Entity
        {
            gameMode = Quest.gameMode,
        };
        entity.multiPlayer.multiPlayType = (XIUIBattleCockpitMultiPlayer.MultiPlayType)Quest.multiPlayType;
        entity.Set(Battle.Party);
        entity.aumraField.Set(Battle.ElementAttack.SpecialAttackDatas, AttributeType.None);
        XIUIBattleCockpitPartyTeam.Entity[] panels = [entity.party.team1, entity.party.team2, entity.party.team3];
        foreach (var (i, panel) in panels.Index())
            panel.isBlank = Battle.FindBattleTeamData(i + 1) is not { MemberCount: > 0 };
        Cockpit.commandMenu.SetCommandType(Quest.BattleUIRingCmdType);
        Cockpit.Set(entity);
        Cockpit.commandMenu.Reset();
        if (Event is { IsRanking: true, IsRankingHalfParty: true })
            Cockpit.party.SetFormation(UIBattleConstant.PartyFormation.TRIO);
        Cockpit.messageBar.Out();
        Cockpit.StampMode(false);
    }

    private void SetUpStatus()
    {
        Status.Set(new() { gameMode = Quest.gameMode, dropItemAmount = "0", timer = { text = "00:00" } });
        Status.ShowDyingOverlay(UIBattleCockpitGameStatusView.DyingState.NONE);
        Status.HideGoSign();
        if (!Quest.questStarted) Status.rankingScore.Reset();
        if (Chapter.ChapterType != QuestChapterType.Exploration) return;
        var (chapter, stageIndex, obstacles) = (Chapter, Quest.currentStageIndex, Quest.obstacles);
        Status.SetMiniMap(MiniMapAddress, () => Status.minimap.displayObject?.Get<UIMiniMap>()
            ?.SetCurrentStage(chapter.MasterQuestChapterId, stageIndex, chapter.Difficulty, obstacles));
    }

    private void ApplyCameraSettings()
    {
        Battle.CurrentPlayer!.ApplyDefaultCameraSetting(false);
        _userSettingsRepository.Get().ApplyToBattle();
    }

    /// <summary>The same tune goes on from stage to stage; a new one begins with the title.</summary>
    private void ChooseMusic()
    {
        var (sound, tune) = (SoundManager.Instance, Quest.currentStage?.Bgm);
        if (string.IsNullOrEmpty(tune)) sound.StopBGM();
        else if (!sound.bgm.IsSameBGM(tune))
        {
            // Many a fight is over before the second part: each hears the first.
            sound.bgm.Forget(tune);
            (Main.BgmHandler = sound.PlayBGM(tune)).Pause();
        }
    }
}
