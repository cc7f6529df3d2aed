using static Tarnel.Battle.VirtualCameraManager;

namespace Tarnel;

/// <summary>Holds a running battle to the sandbox's rules, for as long as the battle's scene lasts.</summary>
public sealed partial class TrainingMode : Component, IUpdate
{
    private const int ElementCharges = 3, ItemSlots = 3;

    [Inject] private readonly Masters _masters = null!;
    [Inject] private readonly AssetStore _assets = null!;

    /// <summary>They fall, whatever the rules say.</summary>
    private readonly HashSet<UnitController> _doomed = [];

    private TrainingModeConfiguration _config = null!;
    private string _path = "";
    private BattleManager _battle = null!;
    private GuiLayer _panel = null!;
    private float _seconds;

    private EnemyUnitController? Enemy => _battle.Enemies is [var first, ..] ? first.Ctrl : null;
    private bool IsTyping => _panel.Object.GetBelow<TextField>().Any(text => text.HasFocus);

    public void Initialize(TrainingModeConfiguration config, string path)
    {
        (_config, _path, _battle) = (config, path, BattleManager.Instance!);
        _enemyLevel = Enemy!.Level;
        _battle.IsLotteryTrialBattle = false;
        _battle.DisableBattleFinish = _battle.DisablePauseMenuOpen = _battle.IsTutorialTimeControl = true;
        _battle.IsUndead = unit =>
            unit.IsEnemy ? config.enemyUndead : config.playerUndead && !_doomed.Contains(unit);
        BattleCache.Instance.UiBattleCockpitView!.SetTrialMode(false);
        foreach (var item in _masters.BattleItem.DataList.Take(ItemSlots))
        {
            var count = item.BattleBringLimit;
            _battle.Items.Add(new()
            {
                SlotId = _battle.Items.Count + 1, ItemId = item.MasterBattleItemId, Limit = count, Count = count,
                DefaultCount = count,
            });
        }
        if (config.zoom is not (>= UserMinZoom and <= UserMaxZoom)) config.zoom = VirtualCameraManager.Instance!.Zoom;
        ApplySettings();
        _panel = GuiLayer.Create(this, Draw);
        _panel.Object.Add<SandboxPanel>().Object.Name = nameof(SandboxPanel);
        World.App.Quitting += Save;
        EventDispatcher.I.AddEventListener<BattleTimerEvent>(OnTimer);
    }

    public void AllChargePoint()
    {
        foreach (var team in _battle.Party)
            _battle.SetChargePoint(team.ActiveMember.Ctrl!.Object, _battle.BattleSettings.MaxChargePoint);
    }

    public void FlipEnemy() =>
        Enemy?.SetDirection(Enemy.Direction == Direction.Left ? Direction.Right : Direction.Left);

    public void ResetPosition()
    {
        foreach (var team in _battle.Party) team.ActiveMember.Ctrl!.SetPosition(PlaceOf(team));
        Enemy?.SetPosition(TrainingSandbox.EnemyPlace);
    }

    public void KillAllies()
    {
        foreach (var team in _battle.Party.Where(team => team.SlotId != 1 && !team.IsTeamDead))
        {
            var unit = team.ActiveMember.Ctrl!;
            _doomed.Add(unit);
            unit.AddDamage(new InstantDamage(unit.Parameters.MaxHp, unit.Position) { IgnoreInvincible = true });
        }
    }

    void IUpdate.Update()
    {
        if (_isReplacing || _battle.CurrentState != BattleManager.State.QUEST_START) return;
        _doomed.RemoveWhere(unit => unit.IsDead);
        BattleClocks.Root.Scale = _config.fixedBattleTime ? 1 : World.RealClock.Delta / World.FrameTime;
        var second = (int)_seconds;
        if ((int)(_seconds += BattleClocks.BattleDeltaTime) > second) ShowTime();
        Refill();
        ReleasePosed();
        var keys = World.Input.Actions;
        Action? wish = keys.WasPressed("SandboxCharge") ? AllChargePoint
            : keys.WasPressed("SandboxFlip") ? FlipEnemy
            : keys.WasPressed("SandboxReset") ? ResetPosition
            : null;
        if (wish is not null && !IsTyping) wish();
    }

    protected override void OnDestroy()
    {
        World.App.Quitting -= Save;
        World.Only<EventDispatcher>().RemoveEventListener<BattleTimerEvent>(OnTimer);
        Save();
        if (World.IsClosing) return;
        CutinManager.DisableCutinManager = false;
        KVFXSystem.IsLowSpecMode = DeviceSetting.CurrentGraphicsMode == DeviceSetting.GraphicsMode.Low;
    }

    private static System.Numerics.Vector3 PlaceOf(BattleTeamData team) => PlayerHolder.Instance!
        .StageCharacterSpawnPositions!.For(TrainingModeConfiguration.Teams, 0)[team.TeamId - 1].spawnPosition;

    private void Save() => _config.Save(_path);

    // The stage shows the battle's own time, which stands still here. The sandbox's takes its place again.
    private void OnTimer(BattleTimerEvent tick) => ShowTime();

    private void ShowTime()
    {
        var status = World.Scenes.All<UIBattleCockpitGameStatusView>().First();
        status.entity.timer.text = FormattableString.Invariant($"{(int)_seconds / 60:00}:{(int)_seconds % 60:00}");
        status.timer.Set(status.entity.timer);
    }

    private void ApplySettings()
    {
        var (ais, camera) = (AIManager.Instance!, VirtualCameraManager.Instance!);
        (ais.IsPauseCharacter, ais.IsPauseEnemy) = (!_config.playerAI, !_config.enemyAI);
        _battle.SetPlayerMode(
            _config.normalMode ? CharacterUnitController.Mode.Normal : CharacterUnitController.Mode.Battle);
        CutinManager.DisableCutinManager = !_config.cutin;
        var isShown = !_config.uiVisible;
        EventDispatcher.I.RaiseEvent(new BattleUIVisibleEvent { Visible = isShown, Interactive = false });
        KVFXSystem.IsLowSpecMode = _config.sgLowMode;
        foreach (var stage in World.Scenes.All<FieldVFXQualityChanger>()) stage.EnableLowSpecMode(_config.sgLowMode);
        camera.SetCameraMode(_config.freeCamera ? CameraMode.Free : CameraMode.Dynamic);
        camera.SetUserZoom(_config.zoom);
    }

    /// <summary>Gives back what is set to be endless: what an attack takes only once the attack is over.</summary>
    private void Refill()
    {
        if (_battle.CurrentPlayer is { UnitState: UnitState.Wait or UnitState.Move })
        {
            if (_config.chargeInfinite) AllChargePoint();
            if (_config.magicSpecialInfinite && _battle.ElementAttack.SpecialAttackDatas.Count < ElementCharges)
                _battle.ChargeElementAttack(slotId: 1, level: 1);
        }
        foreach (var team in _battle.Party)
        {
            var member = team.ActiveMember;
            if (_config.skillInfinite && !member.IsDead && member.CurrentMp < member.OriginMp)
                member.Ctrl!.Parameters.OnRecoverMp(member.OriginMp);
        }
        foreach (var slot in _battle.Items)
        {
            if (!_config.itemInfinite || slot.Count >= slot.DefaultCount) continue;
            slot.Count = slot.DefaultCount;
            EventDispatcher.I.RaiseEvent(new BattleChangeStatus());
        }
    }
}
