namespace VkoUI;

/// <summary>
/// Reveals its text a few characters at a time, when it is played. The label holds the whole text from the start, so
/// no word ever jumps to another line; a reading appears with the last character under it.
/// </summary>
public class NormalTypewriterText : TextEffectorBase, IAnimationPlayer
{
    [Field] private string? _text;

    private bool _isOfNumbers;
    private Routine? _routine;

    /// <summary>How many characters show; none before it has been played.</summary>
    private int? _revealed;

    /// <summary>Seconds before each step; with 0 all is there at once.</summary>
    [Field] public float waitTimeByFrame { get; set; } = 0.02f;

    /// <summary>Characters to a step; with 0 it holds still.</summary>
    [Field] public int numWordByFrame { get; set; } = 1;

    /// <summary>Whether its object takes the size of the text and <see cref="sizeOffset"/>.</summary>
    [Field] public bool fitTextSize { get; set; } = true;

    [Field] public Vector2 sizeOffset { get; set; }
    [Field] public bool playOnAwake { get; set; }
    [Field] public string animTag { get; set; } = "";

    /// <summary>A mark that follows what is revealed as long as more is to come.</summary>
    [Field] public string endWord { get; set; } = "";

    public Action? onComplete { get; set; }
    public double Numerator { get; set; }
    public double Denominator { get; set; }

    public bool IsPlaying => _routine is { HasEnded: false };

    public override string? text
    {
        get => _text;
        set => (_text, _isOfNumbers) = (value, false);
    }

    public override int[] numList
    {
        get => base.numList;
        set => (base.numList, _isOfNumbers) = (value, true);
    }

    public TextLabel label => textAdapterGetModule.Label ?? throw new InvalidOperationException($"{this} has no label");

    public override float preferredWidth => label.WidthOf(Formatted);

    private string Formatted => (_isOfNumbers
        ? TextFormatUtil.FormatNumList(formatText, numList)
        : TextFormatUtil.FormatIgnoreErrorFormat(formatText, _text)) ?? "";

    public void Play(string? text)
    {
        this.text = text;
        Play();
    }

    /// <summary>On a hidden object it shows the end at once, so that nobody waits for it in vain.</summary>
    public void Play()
    {
        First();
        if (fitTextSize) FitWindow();
        if (IsRunning && waitTimeByFrame > 0 && label.Layout.Characters.Length > 0) _routine = StartRoutine(Reveal());
        else Finish();
    }

    public void First() => Jump(0);

    public void Last() => Jump(int.MaxValue);

    public override void Refresh()
    {
        if (_revealed is { } count) Show(Formatted, count);
    }

    protected override void OnCreate()
    {
        XIUIAnimationKicker.BindParentKicker(this);
        if (_revealed is null) label.Text = "";
    }

    /// <summary>A text that was hidden while it was being typed comes back finished.</summary>
    protected override void OnEnable()
    {
        if (_routine is { HasEnded: true }) Finish();
    }

    protected override void OnStart()
    {
        if (playOnAwake && _revealed is null) Play();
    }

    /// <summary>All before this place of the text shows now.</summary>
    protected virtual void OnRevealed(int source) { }

    private void Jump(int count)
    {
        _routine?.End();
        _routine = null;
        Show(Formatted, count);
    }

    private void Finish()
    {
        Last();
        OnRevealed(int.MaxValue);
        onComplete?.Invoke();
    }

    private void FitWindow() =>
        Object.Rect.Size = sizeOffset + new Vector2(label.PreferredWidth, label.PreferredHeight(float.MaxValue));

    private IEnumerator<Yield> Reveal()
    {
        var whole = Formatted;
        var stops = FindStops();
        for (var step = 0; step < stops.Count;)
        {
            yield return Yield.Seconds(waitTimeByFrame);
            step += Math.Max(0, numWordByFrame);
            if (step > 0 && step < stops.Count) ShowUpTo(whole, stops[step]);
        }
        _routine = null;
        Finish();
    }

    /// <summary>The characters that count, each with where it begins in the text.</summary>
    private List<(int Character, int Source)> FindStops()
    {
        var stops = new List<(int, int)>();
        var characters = label.Layout.Characters;
        for (var i = 0; i < characters.Length; i++)
        {
            var isReading = characters[i].Raise > 0 && characters[i].Size < label.FontSize;
            if (!isReading) stops.Add((i, characters[i].Source));
        }
        return stops;
    }

    private void ShowUpTo(string whole, (int Character, int Source) stop)
    {
        Show(whole, stop.Character);
        OnRevealed(stop.Source);
        if (endWord.Length == 0) return;
        var before = label.Layout.Characters.Length;
        Show(whole.Insert(stop.Source, endWord), stop.Character);
        label.MaxVisibleCharacters += label.Layout.Characters.Length - before;
    }

    private void Show(string shown, int count)
    {
        Label!.text = shown;
        _revealed = label.MaxVisibleCharacters = count;
    }
}
