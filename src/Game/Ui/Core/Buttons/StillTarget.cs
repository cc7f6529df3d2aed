namespace Tarnel;

/// <summary>
/// Keeps what a tutorial points at in its place: a drag or a turn of the wheel that begins on it would else move the
/// list or page that it lies in, while all around is covered. Held for long it is clicked like any other: what a long
/// tap opens would lead out of the lesson.
/// </summary>
public sealed class StillTarget : Component, IDrag, IScroll
{
    /// <summary>Whether a tutorial points at this part, or at what it belongs to.</summary>
    public static bool Holds(SceneObject? part)
    {
        while (part is not null && part.Get<StillTarget>() is not { Enabled: true }) part = part.Parent;
        return part is not null;
    }

    public bool StandsStill => true;

    public bool TakesDrag(PointerEvent e) => false;
    public void OnDrag(PointerEvent e) { }
    public void OnScroll(PointerEvent e) { }
}
