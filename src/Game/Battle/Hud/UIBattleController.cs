namespace Tarnel.Battle;

/// <summary>
/// What floats over the units: numbers, the gauges of enemies, the lock-on marker and the cursor. It outlasts the
/// stages of a run and hands its views from one unit to the next. A unit that was not set up gets nothing.
/// </summary>
[UpdateOrder(AfterCamera)]
public sealed partial class UIBattleController : StaticBehaviour<UIBattleController>, ILateUpdate
{
    public const int LimitDamageUICount = 7;

    /// <summary>What it places would lag a frame behind the picture if the camera moved later.</summary>
    private const int AfterCamera = 10000;

    /// <summary>
    /// About how many metres a number covers, also one with a word over it, and how many are piled up at most.
    /// </summary>
    private const float NumberWidth = 0.8f, NumberHeight = 0.45f, LabelledHeight = 0.65f, AsideHeight = 0.28f;
    private const int MostRows = 3;

    /// <summary>More than so many at once aren't read.</summary>
    private const int MostNumbers = 8;

    /// <summary>
    /// Where a boss's gauge hangs: from the top of the screen, above the message bar. Those of others follow below that.
    /// </summary>
    private const float BossGaugeTop = 4, NextGaugeTop = 144, BossGaugeStep = 90;

    /// <summary>
    /// Half the width of a boss's gauge, and how far it reaches below the top of the screen: no numbers stand there.
    /// </summary>
    private static readonly Vector2 GaugeSpace = new(360, 144);

    /// <summary>How much of the upper right corner the count of a combo takes, with half a number beside it.</summary>
    private static readonly Vector2 ComboCorner = new(450, 330);

    /// <summary>The colour in which the player's character shows through those who hide it.</summary>
    private static readonly Color PlayerColor = new(1, 0.7f, 0.18f);

    /// <summary>
    /// From the middle of a large enemy to where the player's character is hidden by its body, in its radius, and on to
    /// where its arms end.
    /// </summary>
    private const float Trunk = 0.8f, ArmLength = 1.6f;

    private readonly List<Unit> _unitList = [];
    private readonly PrimitiveAssetLoader<Template> _damageLoader = LoaderOf("views/UIBattleDamage");
    private readonly PrimitiveAssetLoader<Template> _enemyStatusLoader = LoaderOf("views/UIBattleEnemyStatus");
    private readonly PrimitiveAssetLoader<Template> _cursorLoader = LoaderOf("parts/Battle/PCCursor");
    private readonly PrimitiveAssetLoader<Template> _lockOnMarkerLoader = LoaderOf("parts/Battle/LockOnMarker");

    // From back to front.
    [Field] private readonly SceneObject _gauges = null!, _markers = null!, _numbers = null!;

    private BattlePCCursor? _currentCursor;
    private BattleLockOnMarker? _lockMarker;
    private Vector3? _lockPosition;
    private CharacterUnitController? _player;

    public bool IsReady { get; private set; }
    public bool HasBossGauge => CountBossGauges(before: null) > 0;

    public IEnumerable<RectTransform> BossGauges => _unitList.Where(unit => unit.HasBossGauge).SelectMany(
        unit => new[] { unit.Status!.bossName.Object.Rect, unit.Status.gauge.Object.Rect, unit.Status.specialDownGauge.Object.Rect });

    private PrimitiveAssetLoader<Template>[] Loaders =>
        [_damageLoader, _enemyStatusLoader, _cursorLoader, _lockOnMarkerLoader, _guestNameLoader];

    public Task LoadAsset() =>
        Task.WhenAll(Loaders.Where(loader => loader.asset is null).Select(loader => loader.UseAsync()));

    public void Initialize()
    {
        _currentCursor ??= _cursorLoader.asset!.Create(_markers).Get<BattlePCCursor>();
        _lockMarker ??= _lockOnMarkerLoader.asset!.Create(_markers).Get<BattleLockOnMarker>();
    }

    public void SetupStatus(SceneObject source)
    {
        if (source.Get<UnitController>() is not { } ctrl) return;
        var isEnemy = ctrl is EnemyUnitController;
        var unit = Find(source) ?? _unitList.Find(free => free.IsFree && free.HasStatus == isEnemy);
        if (unit is null) _unitList.Add(unit = new Unit(this, isEnemy));
        unit.Bind(ctrl);
    }

    public void PlayDamage(SceneObject source, UIBattleDamage.Entity entity, Vector3 position) =>
        Find(source)?.PlayDamage(entity, position);

    public void PlayWeakDamageAnimation(
        SceneObject source, AttributeType attribute, WeaponType weapon, bool isMagicAttack) =>
        Find(source)?.Status?.weaknessAttribute.ShowTargetEffect(
            GameUIUtils.ConvertToElementType(attribute), GameUIUtils.ConvertToWeaponType(weapon), isMagicAttack);

    public void StopDamage(SceneObject source) => Find(source)?.StopDamage();
    public void VisibleStatus(SceneObject source, bool visible) => Find(source)?.VisibleStatus(visible);
    public void PlayHpGaugeAnimation(SceneObject source, bool visible = true) => Find(source)?.PlayHpGaugeAnimation();
    public void SkipHpGaugeAnimation(SceneObject source) => Find(source)?.SkipHpGaugeAnimation();
    public void HideSpecialDownGauge(SceneObject source) => Find(source)?.Status?.HideSpecialDownGauge();

    public void ShowSpecialDownGauge(SceneObject source)
    {
        UpdateSpecialDownGauge(source, 1);
        Find(source)?.Status?.ShowSpecialDownGauge();
    }

    public void UpdateSpecialDownGauge(SceneObject source, float value) =>
        Find(source)?.Status?.entity.specialDownGauge.value = value;

    public void ShowTimeToBreak(SceneObject source, float left) => Find(source)?.Status?.ShowTimeToBreak(left);

    public void PauseAdditionalEffectsAllEnemy() => _unitList.ForEach(unit => unit.Status?.additionalEffect.Pause());
    public void ResumeAdditionalEffectsAllEnemy() => _unitList.ForEach(unit => unit.Status?.additionalEffect.Resume());

    /// <summary>The marker closes in where the target stands now; only the player's own lock shows it.</summary>
    public void LockTarget(SceneObject source, bool isLocked)
    {
        if (!isLocked || _lockMarker is null || source.Get<CharacterUnitController>()
                is not { IsPlayerCharacter: true, IsAlive: true, TargetController: { Object.IsActive: true } target })
            return;
        _lockPosition = target.GetCenter();
        _lockMarker.In();
    }

    /// <summary>At the end of a battle: all views are hidden, and free for the next.</summary>
    public void ReturnBattleUI()
    {
        _unitList.ForEach(unit => unit.Reset());
        _lockMarker?.Reset();
        MarkPlayer(null);
        _currentCursor?.Hide();
    }

    /// <summary>Whether someone who fights is seen behind that part of the screen.</summary>
    public bool IsUnitBehind(RectTransform area)
    {
        if (World.Cameras.Main is not { } camera) return false;
        foreach (var unit in _unitList)
        {
            if (unit.IsBehind(area, camera)) return true;
        }
        return false;
    }

    public void LateUpdate()
    {
        if (World.Cameras.Main is not { } camera) return;
        foreach (var unit in _unitList) unit.Update(World.Clock.Delta, camera);
        ShowGuestNames(camera);
        if (_lockPosition is { } locked) Place(_lockMarker!, locked, camera);
        var player = BattleManager.Instance is { Paused: false } battle && !battle.Enemies.Exists(IsFallingBoss)
            ? battle.CurrentPlayer
            : null;
        MarkPlayer(player is { IsInitialized: true, IsAlive: true, HasCheered: false } ? player : null);
        if (_player is null) _currentCursor?.Hide();
        else if (_currentCursor is not null)
        {
            Place(_currentCursor, _player.GetModelTopPos(), camera);
            _currentCursor.Show();
        }
    }

    protected override void OnCreate()
    {
        if (World.Scenes.All<UIBattleController>().Any(other => other.IsReady))
        {
            Object.Destroy();
            return;
        }
        base.OnCreate();
        IsReady = true;
        Object.SetParent(null);
        Object.MoveTo(World.Scenes.Lasting);
        Get<Canvas>()!.Camera = UICameraManager.GetCamera();
    }

    protected override void OnDestroy()
    {
        if (!IsReady) return;
        foreach (var loader in Loaders) loader.ForceUnload();
        base.OnDestroy();
    }

    /// <summary>Whether it is a boss who falls: nothing is drawn over that.</summary>
    private static bool IsFallingBoss(BattleEnemyData enemy) =>
        enemy.Ctrl is { IsBoss: true, IsAlive: false, Object.IsActive: true };

    private void MarkPlayer(CharacterUnitController? player)
    {
        if (player != _player && _player.Exists()) Mark(_player, isMarked: false, Color.Clear);
        if ((_player = player) is not null) Mark(_player, isMarked: true, IsBesideLarge(_player) ? Color.Clear : PlayerColor);

        static void Mark(CharacterUnitController unit, bool isMarked, Color color)
        {
            unit.MaterialController?.ShowThrough(color);
            unit.UnitGround?.PlayerRing?.ActiveSelf = isMarked;
        }
    }

    /// <summary>
    /// Whether only the arms of a large enemy hide the player's character, which would show through them in patches.
    /// </summary>
    private static bool IsBesideLarge(CharacterUnitController player)
    {
        foreach (var enemy in BattleManager.Instance?.Enemies ?? [])
        {
            if (enemy is not { CurrentHp: > 0, Ctrl: { } unit } || !CharacterUnitController.HidesFighters(unit)) continue;
            var off = MathF.Abs(unit.Position.X - player.Position.X);
            if (off > unit.UnitRadius * Trunk && off < unit.UnitRadius + ArmLength) return true;
        }
        return false;
    }

    private static PrimitiveAssetLoader<Template> LoaderOf(string address) =>
        PrimitiveAssetLoader<Template>.Instantiate(address);

    private void Place(Component view, Vector3 point, Camera camera) =>
        view.Object.Rect.AnchoredPosition = Object.Rect.FromPicture(camera.WorldToScreen(point).AsVector2());

    /// <summary>
    /// A number that would lie under the count of the combo stands beside it, and one over a boss's gauge below that.
    /// </summary>
    private void PlaceNumber(Component view, Vector3 point, Camera camera)
    {
        Place(view, point, camera);
        var number = view.Object.Rect;
        var highest = Object.Rect.Size.Y / 2 - GaugeSpace.Y;
        if (MathF.Abs(number.AnchoredPosition.X) < GaugeSpace.X && number.AnchoredPosition.Y > highest
            && HasBossGauge)
        {
            number.AnchoredPosition = number.AnchoredPosition with { Y = highest };
        }
        if (BattleManager.Instance is not { Combo.ComboCount: > 1 }) return;
        var (rect, corner) = (view.Object.Rect, Object.Rect.Size / 2 - ComboCorner);
        if (rect.AnchoredPosition is var place && place.X > corner.X && place.Y > corner.Y)
            rect.AnchoredPosition = place with { X = corner.X };
    }

    /// <summary>
    /// The newest number stands where its blow fell. Older ones make way upwards, and the topmost leave, as does what
    /// would come over a tall boss's face.
    /// </summary>
    private void MakeRoom(Vector3 place, float height, int rows)
    {
        foreach (var unit in _unitList)
        {
            while (unit.FindNumberAt(place, height) is { } older)
            {
                if (rows + 1 == MostRows || place.Y + height > older.Ceiling)
                {
                    older.Leave();
                    continue;
                }
                var above = older.Position with { Y = place.Y + height };
                older.RiseTo(float.MaxValue);
                MakeRoom(above, older.Height, rows + 1);
                older.RiseTo(above.Y);
            }
        }
    }

    /// <summary>Where the screen is full, the least of its numbers goes: others' before the player's, then the oldest.
    /// </summary>
    private void ThinOut()
    {
        var (shown, least) = (0, (Data?)null);
        foreach (var unit in _unitList) unit.CountNumbers(ref shown, ref least);
        if (shown >= MostNumbers) least!.End();
    }

    private float DepthOfGauge(Unit boss)
    {
        var count = CountBossGauges(boss);
        // The message bar is larger in small windows.
        return count == 0 ? BossGaugeTop
            : NextGaugeTop * (BattleCache.Instance.UiBattleCockpitView?.Get<Canvas>()?.Zoom ?? 1)
                + (count - 1) * BossGaugeStep;
    }

    /// <summary>Those before a unit's own, or all.</summary>
    private int CountBossGauges(Unit? before)
    {
        var count = 0;
        foreach (var unit in _unitList)
        {
            if (unit == before) break;
            if (unit.HasBossGauge) count++;
        }
        return count;
    }

    private Unit? Find(SceneObject source)
    {
        foreach (var unit in _unitList)
        {
            if (unit.IsMatch(source)) return unit;
        }
        return null;
    }
}
