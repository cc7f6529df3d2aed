using System.Globalization;

namespace VkoUI;

/// <summary>Beside a text part: the numbers that it is given are counted up to.</summary>
public class CounterNumText : TextEffectorBase, ICounted, IUpdate
{
    private int _from;
    private int _to;
    private int _current;
    private bool _showsNumber;

    [Field] public CounterAnimation animationModule { get; private set; } = new();

    /// <summary>Whether it begins to count when it is given a number.</summary>
    [Field] public bool autoRun { get; set; } = true;

    /// <summary>Whether it shows nothing until it counts.</summary>
    [Field] public bool firstEmptyText { get; set; } = true;

    [Field] public string animTag { get; set; } = "";

    public Action? onComplete { get; set; }
    public double Numerator { get; set => field = value == 0 ? 1 : value; } = 1;
    public double Denominator { get; set => field = value == 0 ? 1 : value; } = 1;

    /// <summary>A number written here waits for <see cref="Play"/>; any other text is shown as it is.</summary>
    public override string? text
    {
        get => _current.ToString(Wording.Culture);
        set
        {
            if (int.TryParse(value, NumberStyles.AllowThousands, Wording.Culture, out var number))
            {
                (_from, _to) = (_current, number);
                return;
            }
            _from = _to = _current = 0;
            ShowText(value);
            if (autoRun) Play();
        }
    }

    /// <summary>One number is counted to from what is shown; of two the first is the start.</summary>
    public override int[] numList
    {
        get => [_from, _to];
        set
        {
            if (value.Length == 0)
            {
                DefaultLogger.LogError("[CounterNumText]数字は2個だけに対応しています", this);
                return;
            }
            if (value.Length > 1) (_current, _showsNumber) = (value[0], false);
            (_from, _to) = (_current, value[value.Length > 1 ? 1 : 0]);
            if (!autoRun) First();
            else Play();
        }
    }

    public void First()
    {
        Halt(at: _from);
        if (firstEmptyText) ShowText("");
        else SetCurrent(_from);
    }

    /// <summary>A counter that is switched off shows its end at once.</summary>
    public void Play()
    {
        Halt(at: _to);
        if (Enabled) animationModule.Animation(this, _from, _to);
        else Last();
    }

    public void Last()
    {
        Halt(at: _to);
        SetCurrent(_to);
        onComplete?.Invoke();
    }

    [Spare] public void SetDuration(float seconds) => animationModule.Duration = seconds;

    public void SetCurrent(double value)
    {
        var number = (int)Math.Floor(Numerator == Denominator ? value : value / Denominator * Numerator);
        if (_showsNumber && number == _current) return;
        (_current, _showsNumber) = (number, true);
        Refresh();
    }

    public override void Refresh()
    {
        if (!_showsNumber || Label is not { } label) return;
        label.formatText = formatText is { Length: > 0 } format && !format.Contains("{1}") ? format : "{0}";
        label.numList = [_current];
    }

    public void Update() => animationModule.Step(this);

    void ICounted.ShowCount(double value) => SetCurrent(value);

    protected override void OnCreate() => XIUIAnimationKicker.BindParentKicker(this);

    private void Halt(int at)
    {
        animationModule.Stop();
        Numerator = Denominator = at;
    }

    private void ShowText(string? value)
    {
        _showsNumber = false;
        Label?.formatText = null;
        Label?.text = value;
    }
}
