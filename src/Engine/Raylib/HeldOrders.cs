namespace Tarnel.Engine.Raylib;

/// <summary>
/// Keeps Mesa's driver that draws in software from crashing. Each order that it has drawn is freed at once, at times while
/// the driver's own thread still unlocks it, which then writes into memory that has become something else. A fence behind an
/// order holds it until that thread is long done.
/// </summary>
internal sealed unsafe class HeldOrders
{
    private const uint WhenDrawn = 0x9117;

    private readonly nint[] _fences = new nint[1000];
    private readonly delegate* unmanaged<uint, uint, nint> _create =
        (delegate* unmanaged<uint, uint, nint>)GraphicsDriver.Find("glFenceSync");
    private readonly delegate* unmanaged<nint, void> _delete =
        (delegate* unmanaged<nint, void>)GraphicsDriver.Find("glDeleteSync");

    private int _next;

    /// <summary>To be called before the driver is given an order, which is all that was drawn since the last one.</summary>
    public void HoldNext()
    {
        ref var oldest = ref _fences[_next];
        if (oldest != 0) _delete(oldest);
        oldest = _create(WhenDrawn, 0);
        _next = (_next + 1) % _fences.Length;
    }
}
