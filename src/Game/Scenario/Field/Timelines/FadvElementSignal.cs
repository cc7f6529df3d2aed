namespace Tarnel.Fadv;

/// <summary>Calls a spirit to somebody in the field who is a fighter, or lets it play its ending.</summary>
public sealed class FadvElementSignal : FadvSignal
{
    public enum ControlType { PLAY, STOP }

    [Field] public string targetFadvCharacter { get; set; } = "";
    [Field] public ControlType Type { get; set; }
    [Field] public AttributeType AttributeType { get; set; }
    [Field] public string AnimationName { get; set; } = "Battle_ActivateMagic";

    /// <summary>From somebody who looks to the right.</summary>
    [Field] public Vector3 Position { get; set; } = new(-1.02f, 0, 0);

    /// <summary>Makes the fighter in them, and the spirit.</summary>
    public async Task PrepareAsync()
    {
        if (FadvHolder.Instance is not { } field || field.GetFadvCharacterHolder(targetFadvCharacter) is not { } holder)
            return;
        await holder.GetUnitAsync();
        await field.LoadElementAsync(AttributeType);
    }

    public override void Act(FadvTimelineHolder timeline)
    {
        var holder = FadvHolder.Instance?.GetFadvCharacterHolder(targetFadvCharacter);
        if (holder?.Unit?.Controller is not { } unit) return;
        if (ElementManager.Instance is not { } elements) return;
        if (Type == ControlType.STOP)
        {
            var animator = elements.GetPlayingElementUnitController(AttributeType, unit)?.TimelineAnimator;
            if (animator?.CurrentAnimation?.GetLoopClip(0) is { Condition: true } loop) animator.SetStartTime(loop.End);
            return;
        }
        var side = new Vector3(MathF.Sin(float.DegreesToRadians(holder.Facing)) < 0 ? -1 : 1, 1, 1);
        unit.MagicSpecialElementUnitController = elements.PlayAnimation(AttributeType, AnimationName,
            unit.Position + Position * side, unit, unit.UnitState == UnitState.UseMagicSpecial ? 1 : 0);
    }
}
