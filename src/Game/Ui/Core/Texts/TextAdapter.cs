/*
 * Puts a text or numbers into the translated format and writes the outcome to the label. Both
 * setters share one cached result, which is reused only while format, kind and value stay the
 * same. A new formatText shows only with the next value written, so it has to be set first.
 */
namespace VkoUI;

/// <summary>Formats values into a label. Writing the same again puts nothing together anew.</summary>
internal sealed class TextAdapter(TextLabel label, TextAdapterGetModule module) : ITextAdapter
{
    private string? _format;
    private string? _value;
    private int[] _numbers = [];
    private bool _isOfNumbers;
    private string? _result;

    public string? formatText { get; set; }

    public string? text
    {
        get => label.Text;
        set
        {
            // HasSameFormat comes first because it also renews _format; after a true operand it
            // would be skipped and the old format used.
            if (!HasSameFormat() || _isOfNumbers || _value != value)
            {
                (_value, _isOfNumbers) = (value, false);
                _result = TextFormatUtil.FormatIgnoreErrorFormat(_format, value);
            }
            label.Text = _result!;
        }
    }

    public int[] numList
    {
        get => _numbers;
        set
        {
            if (!HasSameFormat() || !_isOfNumbers || !value.AsSpan().SequenceEqual(_numbers))
            {
                // A copy, for callers change their arrays.
                (_numbers, _isOfNumbers) = ([.. value], true);
                _result = TextFormatUtil.FormatNumList(_format, value);
            }
            label.Text = _result!;
        }
    }

    public RectTransform rectTransform => label.Object.Rect;
    public float preferredWidth => label.PreferredWidth;
    public float preferredHeight => label.PreferredHeight(rectTransform.Size.X);

    /// <summary>
    /// Compares formats after translation, so a change of language also counts; false until a first
    /// result exists.
    /// </summary>
    private bool HasSameFormat()
    {
        var last = _format;
        _format = module.Translate(formatText);
        return _result is not null && _format == last;
    }
}
