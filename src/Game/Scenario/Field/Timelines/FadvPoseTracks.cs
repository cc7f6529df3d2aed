namespace Tarnel.Fadv;

/// <summary>Turns somebody to one side, with three quarters of their face to the camera.</summary>
public sealed class FadvCharacterDirectionTrack : FadvCharacterTrack<FadvCharacterDirectionClip>
{
    protected override void Enter(FadvCharacterHolder holder, FadvCharacterDirectionClip? clip)
    {
        if (clip is not null) holder.Facing = (int)clip.direction;
    }
}

public sealed class FadvCharacterDirectionClip : TrackClip
{
    public enum Side { Right = 125, Left = 235, Front = 180, Back = 0 }

    [Field] public Side direction { get; set; } = Side.Left;
}

/// <summary>Rolls somebody about a point above their feet, by an angle in each step.</summary>
public sealed class FadvCharacterRotationTrack : FadvCharacterTrack<FadvCharacterRotationClip>
{
    private float _angle;

    protected override void Enter(FadvCharacterHolder holder, FadvCharacterRotationClip? clip)
    {
        _angle = clip?.StartAngle ?? 0;
        Roll(holder, 0, 0);
    }

    protected override void Step(FadvCharacterHolder holder, FadvCharacterRotationClip? clip, double time)
    {
        if (clip is null) return;
        Roll(holder, _angle, clip.OffsetY);
        _angle += clip.AnglePerFrame;
    }

    private static void Roll(FadvCharacterHolder holder, float degrees, float height)
    {
        var (roll, pivot) = (Angles.ToRotation(new Vector3(0, 0, degrees)), Vector3.UnitY * height);
        holder.Transform.LocalRotation = roll;
        holder.Turntable.Transform.LocalPosition =
            Vector3.Transform(pivot, Quaternion.Inverse(roll)) - pivot;
    }
}

public sealed class FadvCharacterRotationClip : TrackClip
{
    [Field] public float OffsetY { get; set; }
    [Field] public float StartAngle { get; set; }
    [Field] public float AnglePerFrame { get; set; }
}

/// <summary>
/// Gives one part of somebody's face an expression for the length of each clip. Its name begins with that part: "Mouth_Pell"
/// changes the mouth of whatever face there is, "Face_Pell" all that has no track of its own.
/// </summary>
public sealed class FadvExpressionTrack : FadvCharacterTrack<FadvExpressionClip>
{
    protected override void Enter(FadvCharacterHolder holder, FadvExpressionClip? clip)
    {
        var expression = clip?.expressionName;
        var blinks = LuaScriptManager.Instance.LuaDictionary?
            .IsCloseEyeExpression(holder.Label, expression ?? AdvCharacterAnimator.Neutral) ?? true;
        if (!Enum.TryParse<FacePart>(Name.Split('_')[0], out var part)
            || holder.Actor!.Face?.ChangePart(part, expression, blinks) == false)
            Log.Error($"{this}: a face has no such part, or no \"{expression}\" for it");
    }
}

public sealed class FadvExpressionClip : TrackClip
{
    [Field] public string expressionName { get; set; } = "";
}

/// <summary>Has somebody do what a fighter does, and carries them along the path of their cart.</summary>
public sealed class FadvCommandTrack : FadvCharacterTrack<FadvCommandClip>
{
    private StateCommand? _command;

    // One serves for all frames of a clip.
    protected override void Enter(FadvCharacterHolder holder, FadvCommandClip? clip) =>
        _command = clip is null || holder.Unit is not { Controller: var unit } ? null
            : new StateCommand(clip.unitState, clip.boolValue, clip.intValue,
                clip is { unitState: UnitState.Move, floatValue: 0 } ? clip.boolValue ? unit.RunSpeed : unit.WalkSpeed
                    : clip.floatValue,
                clip.vectorValue.Normalized());

    // A path is followed by at most one of its units in a clip.
    protected override void Step(FadvCharacterHolder holder, FadvCommandClip? clip, double time)
    {
        if (_command is not null) holder.Unit!.Command(_command);
        if (clip is { dollyFrom: >= 0, dollyTo: >= 0 })
            holder.Get<TarnelDollyCart>()?.Position =
                Math.Min(clip.dollyFrom + (float)((time - clip.Start) / clip.Duration), clip.dollyTo);
    }
}

public sealed class FadvCommandClip : TrackClip
{
    /// <summary>What is asked of the fighter in them, in every frame of the clip.</summary>
    [Field] public UnitState unitState { get; set; }

    /// <summary>What these mean, <see cref="StateCommand"/> tells. A move without a speed has the unit's own.</summary>
    [Field] public bool boolValue { get; set; }
    [Field] public int intValue { get; set; }
    [Field] public float floatValue { get; set; }
    [Field] public Vector3 vectorValue { get; set; }

    [Field] public float dollyFrom { get; set; }
    [Field] public float dollyTo { get; set; }
}
