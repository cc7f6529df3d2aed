using System.Globalization;

namespace VkoUI;

/// <summary>Shows a text, a number or several numbers through a format.</summary>
public class XIUIText : XIUIData, IPart<string?>, ITranslatedText
{
    public enum TextCategory { Text, Num, MultiNum }

    private readonly int[] _number = new int[1];
    private int[] _numbers = [];
    private string? _text;
    private string? _shown;
    private bool _isWritten;

    /// <summary>A format such as "Lv.{0}", or the label of a message that is one.</summary>
    [Field] public string FormatText { get; set; } = "{0}";

    /// <summary>Whether the text that the document gives the label is only a sample, never to be seen.</summary>
    [Field] public bool awakeTextReset { get; set; } = true;

    /// <summary>What was written last.</summary>
    public TextCategory category { get; private set; }

    /// <summary>Reads what is shown; writes through the format.</summary>
    public string? Text
    {
        get => textObject?.text;
        set
        {
            _text = null;
            WriteText(value);
        }
    }

    /// <summary>The number that was written, or else the one that is shown; 0 where that is none.</summary>
    public int Num
    {
        get => _isWritten && category == TextCategory.Num ? _number[0]
            : int.TryParse(Text, NumberStyles.AllowThousands, Wording.Culture, out var shown) ? shown
            : 0;
        set
        {
            _number[0] = value;
            Begin(TextCategory.Num)?.numList = _number;
        }
    }

    public int[] NumList
    {
        get => _numbers;
        set
        {
            _numbers = value;
            Begin(TextCategory.MultiNum)?.numList = value;
        }
    }

    public TextAdapterGetModule textAdapterGetModule => field ??= new TextAdapterGetModule(this);
    public ITextAdapter? textObject => textAdapterGetModule.textObject;
    public TextLabel? Label { get => textAdapterGetModule.Label; set => textAdapterGetModule.Label = value; }

    /// <summary>The counter or typewriter on its object.</summary>
    public IAnimationPlayer? textAnimator => Get<IAnimationPlayer>();

    bool ITranslatedText.hasTranslator => FormatText != "{0}";

    public virtual void Set(string? text)
    {
        _text = text;
        WriteText(text is not null && Get<ITextMarkup>() is { } markup ? markup.Convert(text) : text);
    }

    public virtual void Set(int num) => Num = num;

    public virtual void Set(int[]? numList)
    {
        if (numList is not null) NumList = numList;
    }

    /// <summary>Writes the last value anew, as after a change of language or of the format.</summary>
    public void Refresh()
    {
        textAdapterGetModule.ForgetTranslation();
        if (!_isWritten) return;
        if (category == TextCategory.Num) Num = _number[0];
        else if (category == TextCategory.MultiNum) NumList = _numbers;
        else if (_text is not null) Set(_text);
        else WriteText(_shown);
    }

    protected override void OnCreate()
    {
        if (!_isWritten && awakeTextReset) Label?.Text = "";
    }

    private void WriteText(string? value)
    {
        _shown = value;
        Begin(TextCategory.Text)?.text = value;
    }

    private ITextAdapter? Begin(TextCategory kind)
    {
        (category, _isWritten) = (kind, true);
        textObject?.formatText = FormatText;
        return textObject;
    }
}

/// <summary>On the object of a text part: rewrites what it is set to, as reading aids are turned into markup.</summary>
public interface ITextMarkup
{
    string Convert(string text);
}
