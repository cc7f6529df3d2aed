using Tarnel.Engine.Effects;

namespace Tarnel;

[Page(Chapter, "Effects", "Every effect, again and again, with its triggers.", Frame = PageFrame.Screen)]
public sealed class EffectPage : StudioPage
{
    private IReadOnlyList<string> _effects = [];
    private Effect _effect = null!;

    public override IEnumerable<PageStep> Steps =>
    [
        Step("Gather light", "click Effect/Fx_Charge", "see Triggers/Release", "pause 0.5"),
        Check("It goes on by itself", () => _effect.Time > 0.6),
        Step("Set it free", "click Triggers/Release"),
        Check("It ends, and begins again", () => _effect.Time < 0.3),
    ];

    protected override async Task OnOpenAsync()
    {
        _effects = Exhibits.Find("effects", nameof(Effect));
        Orbit = new Orbit(Vector3.UnitY, 0, 12, 8);
        await ShowAsync("Ground", Exhibits.Turntable);
        (await ShowAsync("Hero", Exhibits.Hero)).Transform.Rotation = Angles.ToRotation(new Vector3(0, 120, 0));
        await ShowEffectAsync(Exhibits.Resolve("Fx_Recover_Hp"));
    }

    protected override void DrawControls(Gui gui)
    {
        _effect.Speed = gui.Slider("Speed", _effect.Speed, 0, 1);
        _effect.Opacity = gui.Slider("Opacity", _effect.Opacity, 0, 1);
        if (Choose(gui, "Triggers", _effect.Triggers) is { } trigger) _effect.Trigger(trigger);
        if (Choose(gui, "Effect", _effects) is { } effect) ShowEffectAsync(effect).Forget();
    }

    private async Task ShowEffectAsync(string address)
    {
        _effect = (await ShowAsync("Effect", address)).Get<Effect>()!;
        (_effect.Loops, _effect.RemovesItself) = (true, false);
        _effect.Play();
    }
}
