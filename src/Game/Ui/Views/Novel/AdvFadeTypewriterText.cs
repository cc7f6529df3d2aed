namespace VkoUI;

/// <summary>Fades its characters in one after the other. A reading comes with the character before it.</summary>
public sealed class AdvFadeTypewriterText : TextEffectorBase, IUpdate
{
    private const int StepFrames = 2;
    private const float FadeTime = 1 / 6f;

    private float? _elapsed;
    private int _steps;

    [Field] public override string? text { get; set; }

    /// <summary>How much faster than usual they come.</summary>
    public int SpeedRatio { get; set; } = 1;

    [Spare] public bool IsPlaying => _elapsed is not null;

    /// <summary>How long the text takes that it plays.</summary>
    public float Seconds => _steps * StepTime + FadeTime;

    // In whole frames, so that characters that would come faster than one a frame all come at once.
    private float StepTime => StepFrames / SpeedRatio * World.FrameTime;

    public void Play()
    {
        Label!.text = TextFormatUtil.FormatIgnoreErrorFormat(formatText, text);
        Show(0);
    }

    /// <summary>Shows the rest at once.</summary>
    public void Last() => Show(Seconds);

    public void Update()
    {
        if (_elapsed is { } elapsed) Show(elapsed + Object.Clock.Delta);
    }

    private void Show(float elapsed)
    {
        var label = textAdapterGetModule.Label!;
        var characters = label.Layout.Characters;
        var (step, alpha) = (-1, 1f);
        for (var i = 0; i < characters.Length; i++)
        {
            var isReading = characters[i].Raise > 0 && characters[i].Size < label.FontSize;
            if (!isReading && characters[i].Code is not (' ' or '\n')) step++;
            alpha = Math.Clamp((elapsed - Math.Max(step, 0) * StepTime) / FadeTime, 0, 1);
            label.SetMotion(i, new CharacterMotion { Alpha = alpha });
        }
        (_elapsed, _steps) = (alpha < 1 ? elapsed : null, Math.Max(step, 0));
    }
}
