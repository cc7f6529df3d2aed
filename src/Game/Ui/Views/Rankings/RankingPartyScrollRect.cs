using static VkoUI.UIRankingConfirmView;

namespace VkoUI;

/// <summary>Tells when the list is pulled past an end, its bar to one, or the wheel is turned against one.</summary>
public sealed class RankingPartyScrollRect : ScrollArea
{
    private const float Touching = 0.001f;

    public Action<ScrollBounce>? onBounced { get; set; }

    public override void OnEndDrag(PointerEvent e)
    {
        var wasDragged = IsDragging;
        base.OnEndDrag(e);
        if (wasDragged && NormalizedPosition.Y is < 0 or > 1)
            onBounced?.Invoke(NormalizedPosition.Y > 1 ? ScrollBounce.TOP : ScrollBounce.BOTTOM);
    }

    public override void OnBarReleased()
    {
        if (NormalizedPosition.Y > 1 - Touching) onBounced?.Invoke(ScrollBounce.TOP);
        else if (NormalizedPosition.Y < Touching) onBounced?.Invoke(ScrollBounce.BOTTOM);
    }

    public override void OnScroll(PointerEvent e)
    {
        base.OnScroll(e);
        if (e.Scroll.Y > 0 && NormalizedPosition.Y > 1 - Touching) onBounced?.Invoke(ScrollBounce.TOP);
        else if (e.Scroll.Y < 0 && NormalizedPosition.Y < Touching) onBounced?.Invoke(ScrollBounce.BOTTOM);
    }
}
