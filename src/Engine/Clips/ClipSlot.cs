namespace Tarnel.Engine.Clips;

/// <summary>One property that clips of a player move, whichever of them and on however many layers.</summary>
internal sealed class ClipSlot(SceneObject part, string property, ClipTarget target)
{
    private Vector4? _settled;

    public SceneObject Part => part;
    public string Property => property;
    public ClipTarget Target => target;

    /// <summary>Its value before any clip moved it.</summary>
    public Vector4 Rest { get; private set; }

    /// <summary>How many layers hold it.</summary>
    public int Holders { get; private set; }

    /// <summary>The last step that wrote it.</summary>
    public long Step { get; set; }

    /// <summary>Whether the game has set it since the clip that moved it ended: then it is the game's again.</summary>
    public bool IsTaken => _settled is { } left && target.Read() != left;

    public void Hold()
    {
        if (Holders++ == 0) Rest = target.Read();
    }

    public void Release() => Holders--;

    public void Write(in Vector4 value)
    {
        _settled = null;
        target.Write(value);
    }

    /// <summary>Notes what the clips leave it at.</summary>
    public void Settle() => _settled = target.Read();
}

/// <summary>A clip's curve with the property that it moves on one player.</summary>
/// <param name="IsRelative">Whether its values count from the property's rest.</param>
internal readonly record struct BoundTrack(ClipCurve Curve, int Slot, bool IsRelative);
