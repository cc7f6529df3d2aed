namespace Tarnel.Battle;

// Gestures become commands: a swipe runs, a flick steps, a tap locks on or attacks, a long press charges.
public sealed partial class CharacterUnitController
{
    private const float FarthestTap = 100;

    private readonly RayHit[] _rayHits = new RayHit[10];

    /// <summary>The last one. It says itself whether it is held: a release in a menu or a cut-in isn't told.</summary>
    private TarnelInput? _swipe;

    /// <summary>How much of each half of the screen, from its middle, a tap can lock on in.</summary>
    [Field] public float TapSelectLeftRangeRate { get; set; } = 0.6f;
    [Field] public float TapSelectRightRangeRate { get; set; } = 0.6f;
    [Field] public float TapSelectUpperRangeRate { get; set; } = 0.6f;
    [Field] public float TapSelectBottomRangeRate { get; set; } = 0.5f;

    /// <summary>Whether holding the attack does anything for it.</summary>
    public bool CanCharge => WeaponType is WeaponType.Whip or WeaponType.Axe;

    private static bool IsAutoRepeatPlay => BattleManager.Instance is { IsAutoRepeatPlay: true };
    private static bool IsSwipeMoveOnly => TutorialBattleManager.Instance is { IsSwipeMoveOnly: true };

    /// <summary>For the button that stands for a tap, and for a long press while it is held.</summary>
    public void OnTapAction(TarnelInput input)
    {
        if (PlayerInputClient.Enabled) PlayerInputClient.InvokeTapAction(input);
    }

    public void OnLongTapAction(TarnelInput input)
    {
        if (PlayerInputClient.Enabled) PlayerInputClient.InvokeLongPressAction(input);
    }

    /// <summary>Steps along the swipe that is held, or else back from its target.</summary>
    public void ButtonStep() => this.AddStateCommand(UnitState.Step, vectorValue:
        _swipe is { isPress: true } ? DirectionOf(_swipe)
        : TargetController is null ? -DirectionVector
        : -this.GetTargetDirection());

    public bool InSelectableSpace(Vector2 viewportPoint) => (viewportPoint - new Vector2(0.5f)) * 2 is var point
        && -TapSelectLeftRangeRate < point.X && point.X < TapSelectRightRangeRate
        && -TapSelectBottomRangeRate < point.Y && point.Y < TapSelectUpperRangeRate;

    /// <summary>Locks on to the unit under a pixel, or lets go of it.</summary>
    public bool SelectTapTarget(Vector2 position)
    {
        if (MainCamera is not { } camera || !InSelectableSpace(position / camera.PixelSize)) return false;
        var count = World.Colliders.Raycast(
            camera.ScreenToRay(position), _rayHits, FarthestTap, LayerMask.Of(Layers.Enemy, Layers.Gimmick));
        foreach (var hit in _rayHits.AsSpan(0, count))
        {
            if (hit.Collider.Get<DamageTrigger>()?.UnitController is not { } unit) continue;
            if (IsTargetLocked && unit == TargetController)
            {
                UnlockTargetObject(unit);
                SelectDirectionTarget();
            }
            else
            {
                LockTargetObject(unit);
            }
            return true;
        }
        return false;
    }

    private static Vector3 DirectionOf(TarnelInput swipe) =>
        PlayerInputClient.GetWorldDirection(swipe.Position - swipe.StartPosition);

    private void ListenToInput()
    {
        var client = PlayerInputClient;
        client.Initialize();
        client.SwipeActions.Add(OnSwipe);
        client.FlickActions.Add(OnFlick);
        client.TapActions.Add(OnTap);
        if (CanCharge) client.LongPressActions.Add(OnLongPress);
    }

    private void OnSwipe(TarnelInput input)
    {
        var length = Vector2.Distance(input.StartPosition, input.Position);
        if (IsAutoRepeatPlay || !PlayerInputClient.IsLongSwipeLength(length)) return;
        _swipe = input;
        this.AddMoveCommand(isRun: true, this.RunSpeed, DirectionOf(input));
    }

    private void OnFlick(TarnelInput input)
    {
        if (IsSwipeMoveOnly || IsAutoRepeatPlay || CurrentMode == Mode.Normal) return;
        UnitLogger.Log($"{World.Frame}:{Object.Name}:Flick");
        this.AddStateCommand(UnitState.Step, vectorValue: DirectionOf(input));
    }

    private void OnTap(TarnelInput input)
    {
        if (IsSwipeMoveOnly) return;
        if (input.isActive)
        {
            EventDispatcher.I.RaiseEvent(new BattleAutoRepeatPlayCancelEvent());
            if (IsAutoRepeatPlay) return;
        }
        if (CurrentMode == Mode.Normal || SelectTapTarget(input.Position) || MoveToClearGimmick()) return;
        if (input.IsButtonAction || BattleManager.Instance is not { AttackByTapScreen: false })
        {
            this.AddStateCommand(UnitState.Attack, true);
        }
    }

    private void OnLongPress(TarnelInput input)
    {
        if (!BufferedCommandController.HasSwitchSpecialCommand())
        {
            this.AddStateCommand(UnitState.Charge, floatValue: input.ElapseTime);
        }
    }
}
