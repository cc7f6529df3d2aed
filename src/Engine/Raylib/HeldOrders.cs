using Raylib_cs;

namespace Tarnel.Engine.Raylib;

/// <summary>
/// Keeps Mesa's driver that draws in software from crashing. It frees each order as soon as that is drawn, at times while its
/// own thread still unlocks it, which then writes into memory that has become something else. A fence behind an order holds
/// it until that thread is long done.
/// </summary>
internal sealed unsafe class HeldOrders
{
    private const uint WhenDrawn = 0x9117, Texture = 0x0DE1, FirstLevel = 0x813C, LastLevel = 0x813D;

    private readonly nint[] _fences = new nint[1000];
    private readonly delegate* unmanaged<uint, uint, nint> _create =
        (delegate* unmanaged<uint, uint, nint>)GraphicsDriver.Find("glFenceSync");
    private readonly delegate* unmanaged<nint, void> _delete =
        (delegate* unmanaged<nint, void>)GraphicsDriver.Find("glDeleteSync");

    private readonly delegate* unmanaged<uint, uint, int, void> _limit =
        (delegate* unmanaged<uint, uint, int, void>)GraphicsDriver.Find("glTexParameteri");

    private int _next;

    /// <summary>Gives the driver what was drawn since the last call as one order, and holds that.</summary>
    public void GiveAndHold()
    {
        ref var oldest = ref _fences[_next];
        if (oldest != 0) _delete(oldest);
        oldest = _create(WhenDrawn, 0);
        _next = (_next + 1) % _fences.Length;
    }

    /// <summary>Each smaller copy of a texture is an order of its own, so they are made one by one.</summary>
    public void HoldEach(uint texture, int copies, Action make)
    {
        GiveAndHold();
        for (var copy = 1; copy <= copies; copy++)
        {
            Limit(texture, copy - 1, copy);
            make();
            GiveAndHold();
        }
        Limit(texture, 0, copies);
    }

    private void Limit(uint texture, int first, int last)
    {
        Rlgl.EnableTexture(texture);
        _limit(Texture, FirstLevel, first);
        _limit(Texture, LastLevel, last);
    }
}
