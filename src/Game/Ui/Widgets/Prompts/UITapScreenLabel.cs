namespace VkoUI;

/// <summary>Asks for a tap: it fades in and then pulses.</summary>
public sealed class UITapScreenLabel : Component, INeedsParts
{
    [Field] private UICanvasRendererExtends _tapText = null!;

    public void ShowTapScreenText()
    {
        World.Tweens.EndOf(_tapText);
        _tapText.SetAlpha(0);
        World.Tweens.Run(_tapText, 0, 1, 1 / 6f, static (text, alpha) => text.SetAlpha(alpha))
            .With(Ease.QuadOut).Then(PlayLoop);
    }

    public void PlayLoop() => Get<ClipPlayer>()?.Play("Loop");
}
