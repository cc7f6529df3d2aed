/*
 * Lets an animation place and turn its unit and switch its gravity, armour, movement and shown
 * parts. Receivers built on DeferredReceiver only queue their Exec, so they work with the
 * position, target and direction that the unit has in its next step. SwitchPartsReceiver and
 * ClearHitReceiver act within the timeline's frame instead. The switches are plain assignments
 * that nothing here takes back, so a second marker with the other value is the way to undo one.
 */
namespace Tarnel.Battle;

/// <summary>Puts the unit beside its target, its place at the stage's start, or where it is.</summary>
public sealed class WarpSignal : FrameSignal<WarpReceiver>
{
    /// <summary>x is ahead of the one that it goes by: the target, or else the unit.</summary>
    [Field] public Vector3 OffsetPosition { get; set; }
    [Field] public bool UseTarget { get; set; }
    [Field] public bool AutoDirection { get; set; }
    /// <summary>
    /// Ignored when UseTarget is set.
    /// </summary>
    [Field] public bool IsStageBeginPos { get; set; }
    [Field] public bool KeepPositionY { get; set; }
    [Field] public Vector3 SearchLength { get; set; }
    /// <summary>
    /// Counts only together with UseTarget.
    /// </summary>
    [Field] public bool IgnoreTargetYPosition { get; set; }
}

public sealed class WarpReceiver : DeferredReceiver<WarpSignal>
{
    protected override void Exec(WarpSignal signal, UnitController unit)
    {
        // Without a target, or without a known starting place below, the unit stays where it is.
        if ((signal.UseTarget ? unit.TargetController : unit) is not { } by) return;
        if ((!signal.UseTarget && signal.IsStageBeginPos ? StartOf(unit) : by.Position) is not { } point) return;
        // Clears the height before the offset is added, so OffsetPosition.Y still counts. The
        // point is a copy, so the target itself isn't moved.
        if (signal is { UseTarget: true, IgnoreTargetYPosition: true }) point.Y = 0;
        // The offset is added after the clamp, so SearchLength doesn't limit it. It is turned by
        // the direction of the one gone by, which with UseTarget is the target and not the unit
        // that warps.
        point = SearchLength.Clamp(unit.Position, point, signal.SearchLength)
            + signal.OffsetPosition.Facing(by.Direction);
        // KeepPositionY comes last and overrides the heights of both point and offset: a unit at
        // height 2 stays at 2, though its target is at 3 and the offset adds 1.
        unit.SetPositionOnSafe(signal.KeepPositionY ? point with { Y = unit.Position.Y } : point);
        // Only after the move, so that the unit turns from its new place.
        if (signal.AutoDirection) unit.AutoDirection(force: true);
    }

    /// <summary>
    /// Null when there is no battle or it doesn't know the unit; Exec then leaves the unit alone.
    /// </summary>
    private static Vector3? StartOf(UnitController unit) => unit.IsEnemy
        ? BattleManager.Instance?.FindBattleEnemyData(unit.Object)?.SpawnPosition
        : BattleManager.Instance?.FindBattleCharacterData(unit.Object)?.SpawnPosition;
}

/// <summary>One step, in thousandths of a metre.</summary>
public sealed class MoveSignal : FrameSignal<MoveReceiver>
{
    [Field] public int Forward { get; set; }
    [Field] public int Up { get; set; }
}

public sealed class MoveReceiver : DeferredReceiver<MoveSignal>
{
    /// <summary>
    /// A Forward of 500 is half a metre ahead.
    /// </summary>
    protected override void Exec(MoveSignal signal, UnitController unit) =>
        unit.MoveForTimeline(signal.Forward, signal.Up, 0);
}

/// <summary>Puts the unit at a height.</summary>
public sealed class LandSignal : FrameSignal<LandReceiver>
{
    [Field] public float OffsetY { get; set; }
}

public sealed class LandReceiver : DeferredReceiver<LandSignal>
{
    /// <summary>
    /// The height is absolute, unlike the step of MoveSignal.Up; x and z are kept.
    /// </summary>
    protected override void Exec(LandSignal signal, UnitController unit) =>
        unit.SetPositionOnSafe(unit.Position with { Y = signal.OffsetY });
}

public sealed class GravitySignal : FrameSignal<GravityReceiver>
{
    [Field] public bool UseGravity { get; set; }
}

public sealed class GravityReceiver : DeferredReceiver<GravitySignal>
{
    protected override void Exec(GravitySignal signal, UnitController unit) => unit.UseGravity = signal.UseGravity;
}

/// <summary>In a step, it begins the recovery, which the next command may cut short.</summary>
public sealed class DisableMoveSignal : FrameSignal<DisableMoveReceiver>
{
    /// <summary>
    /// True unless set, so giving movement back takes a marker with false.
    /// </summary>
    [Field] public bool DisableMove { get; set; } = true;
}

public sealed class DisableMoveReceiver : DeferredReceiver<DisableMoveSignal>
{
    protected override void Exec(DisableMoveSignal signal, UnitController unit) =>
        unit.DisableMove = signal.DisableMove;
}

public sealed class SuperArmorSignal : FrameSignal<SuperArmorReceiver>
{
    [Field] public bool IsSuperArmor { get; set; }
}

public sealed class SuperArmorReceiver : DeferredReceiver<SuperArmorSignal>
{
    protected override void Exec(SuperArmorSignal signal, UnitController unit) => unit.SuperArmor = signal.IsSuperArmor;
}

/// <summary>The unit takes as much again before it staggers.</summary>
public sealed class KnockBackStaySignal : FrameSignal<KnockBackStayReceiver>;

public sealed class KnockBackStayReceiver : DeferredReceiver<KnockBackStaySignal>
{
    protected override void Exec(KnockBackStaySignal signal, UnitController unit) => unit.ResetKnockBackDurability();
}

public sealed class AutoDirectionSignal : FrameSignal<AutoDirectionReceiver>;

public sealed class AutoDirectionReceiver : DeferredReceiver<AutoDirectionSignal>
{
    /// <summary>
    /// Not forced, unlike the turn after a warp.
    /// </summary>
    protected override void Exec(AutoDirectionSignal signal, UnitController unit) => unit.AutoDirection(force: false);
}

/// <summary>Turns the unit round; its figure follows with the next animation.</summary>
public sealed class SwitchDirectionSignal : FrameSignal<SwitchDirectionReceiver>;

public sealed class SwitchDirectionReceiver : DeferredReceiver<SwitchDirectionSignal>
{
    protected override void Exec(SwitchDirectionSignal signal, UnitController unit) => unit.SwitchDirection();
}

public sealed class SwitchPartsSignal : FrameSignal<SwitchPartsReceiver>
{
    [Field] public int ShowPartsId { get; set; }
    [Field] public bool ShowAllParts { get; set; }
}

public sealed class SwitchPartsReceiver : FrameReceiver<SwitchPartsSignal>
{
    protected override void Receive(SwitchPartsSignal signal)
    {
        // ShowAllParts wins; ShowPartsId is then ignored.
        if (signal.ShowAllParts) Unit?.ShowAllParts();
        else Unit?.SwitchParts(signal.ShowPartsId);
    }
}

/// <summary>The running attack may hit the same units again.</summary>
public sealed class ClearHitSignal : FrameSignal<ClearHitReceiver>;

public sealed class ClearHitReceiver : FrameReceiver<ClearHitSignal>
{
    protected override void Receive(ClearHitSignal signal) => Unit?.ClearHit();
}
