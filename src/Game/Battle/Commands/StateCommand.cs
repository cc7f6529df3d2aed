namespace Tarnel.Battle;

/// <summary>What the vector of a move command is.</summary>
public enum MoveParamType { Relative, Absolute, SyncRemote }

/// <summary>
/// Asks a unit for a state. What the values mean depends on it:
/// Move (run, <see cref="MoveParamType"/>, speed, direction or place); Step (is a whip's, -, -, direction or place);
/// Attack (-, number, what it gains by having been held back, first and last clip; a character's: a step in the depth);
/// KnockBack, Down and Dead (is suicide, push along, push up, direction);
/// Appeal (-, -, -, a step aside); UseSkill and UseItem (-, slot, team); Special (is a switch's); Guard (leave it).
/// </summary>
public sealed class StateCommand(
    UnitState state, bool boolValue = false, int intValue = 0, float floatValue = 0, Vector3 vectorValue = default)
{
    /// <summary>The vector of an attack that plays from its first clip to its last.</summary>
    public static readonly Vector3 AllClips = new(-1, -1, 0);

    public UnitState State => state;
    public bool BoolValue => boolValue;
    public int IntValue => intValue;
    public float FloatValue => floatValue;
    public Vector3 VectorValue { get => vectorValue; set => vectorValue = value; }

    /// <summary>It wins over all that lack this, and begins in states that would refuse it.</summary>
    public bool IsForceChange { get; set; }

    /// <summary>It stays the unit's command, whatever else is queued, until the action that gave it ends.</summary>
    public bool IsForceAction { get; set; }

    /// <summary>Called when the action that carries it out ends.</summary>
    public List<Action> CallBack => field ??= [];

    /// <summary>The copy has neither flag.</summary>
    public StateCommand Clone()
    {
        var copy = new StateCommand(state, boolValue, intValue, floatValue, vectorValue);
        copy.CallBack.AddRange(CallBack);
        return copy;
    }

    public string GetStateLog() =>
        $"{state}/{boolValue}/{intValue}/{floatValue}/x:{vectorValue.X}/y:{vectorValue.Y}/z:{vectorValue.Z}";

    /// <summary>For a command that is given again in every frame.</summary>
    internal void Set(bool flag, int number, float value, Vector3 vector) =>
        (boolValue, intValue, floatValue, vectorValue) = (flag, number, value, vector);
}
