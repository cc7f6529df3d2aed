namespace Tarnel;

// What the components of a battle opt in to, so that DebugDrawTriggers can show them.

public enum DebugVolumeKind { Attack, Damage, Collision, Efficacy }

/// <summary>A trigger whose collider is on the same object.</summary>
public interface IDebugVolume
{
    DebugVolumeKind Kind { get; }
}

public interface IDebugUnit
{
    Vector3 Position { get; }
    bool FacesRight { get; }

    /// <summary>Where the attacks that it announces at this moment will land, at the scale of its model.</summary>
    IEnumerable<PredictionArea> Predictions => [];

    /// <summary>
    /// This and the range are asked of every unit; only the character that the player controls has them.
    /// </summary>
    (Vector3 Position, bool IsLocked)? Target => null;

    /// <summary>How far its switch special searches, along x and z.</summary>
    Vector3? SearchLength => null;
}

/// <summary>
/// A rectangle on the ground that begins at an offset from a unit and reaches out the way that it faces.
/// </summary>
public readonly record struct PredictionArea(float OffsetX, float OffsetZ, float Width, float Depth);
