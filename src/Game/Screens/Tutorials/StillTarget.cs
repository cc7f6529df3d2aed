namespace Tarnel;

/// <summary>
/// Keeps what a tutorial points at in its place: a drag or a turn of the wheel that begins on it would else move the
/// list or page that it lies in, while all around is covered.
/// </summary>
public sealed class StillTarget : Component, IDrag, IScroll
{
    public void OnDrag(PointerEvent e) { }
    public void OnScroll(PointerEvent e) { }
}
