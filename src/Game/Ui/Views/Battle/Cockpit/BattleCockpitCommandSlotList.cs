namespace VkoUI;

/// <summary>Keeps the slots below it on a circle, and spins them out and in when the page changes.</summary>
public sealed class BattleCockpitCommandSlotList : Component
{
    public const float RADIUS = 242;

    private const float OutSeconds = 0.25f, InSeconds = 1 / 6f;

    private float[]? _degs;
    private double _isOutAt;

    /// <summary>From the last command to the first.</summary>
    public XIUIBattleCockpitCommandSlot[] slots => field ??= [.. Object.GetBelow<XIUIBattleCockpitCommandSlot>()];

    private float[] Degs => _degs ??=
    [
        .. slots.Select(slot => slot.rectTransform.AnchoredPosition)
            .Select(at => float.RadiansToDegrees(MathF.Atan2(at.Y, at.X))),
    ];

    public static void SetPosition(float deg, RectTransform target)
    {
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(deg));
        target.AnchoredPosition = new Vector2(cosine, sine) * RADIUS;
    }

    /// <summary>
    /// Calls back while no slot is seen, with whatever page is wanted by then: quick taps don't begin the turn anew.
    /// </summary>
    public void OnSwitchCommand(Action callback)
    {
        if (Object.Clock.Time < _isOutAt) return;
        _isOutAt = Object.Clock.Time + OutSeconds;
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_SLIDE);
        for (var i = 0; i < slots.Length; i++) Turn(i, 0, 160 - 30 * i, 0, OutSeconds, Ease.QuadIn);
        this.Stopped().Call(this, OutSeconds, () =>
        {
            UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_SLIDE);
            callback();
            In();
        });
    }

    public void In()
    {
        for (var i = 0; i < slots.Length; i++) Turn(i, -90, 0, 1, InSeconds, Ease.QuadOut);
    }

    public void Reset()
    {
        for (var i = 0; i < slots.Length; i++)
        {
            slots[i].Stopped();
            slots[i].canvasGroup.SetAlpha(1);
            SetPosition(Degs[i], slots[i].rectTransform);
        }
    }

    protected override void OnCreate() => Reset();

    private void Turn(int i, float from, float to, float alpha, float seconds, Ease ease)
    {
        var slot = slots[i];
        slot.canvasGroup.FadeTo(alpha, seconds, ease);
        slot.Stopped().Run(slot, Degs[i] + from, Degs[i] + to, seconds,
            static (own, deg) => SetPosition(deg, own.rectTransform)).With(ease);
    }
}
