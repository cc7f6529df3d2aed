/*
 * Turns the engine's lasting controls into answers for immediate-mode calls. For the button,
 * slider and text field, Build hooks an event that only notes in a nullable field what the player
 * did. The next Show or TakeClick reads that note and clears it, so that it is answered once.
 * Their Show also sets the room they ask for, in multiples of the font size.
 */
using Tarnel.Engine.Text;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Overlays;

internal sealed class GuiLabel : GuiElement
{
    private TextLabel _label = null!;

    public void Show(string text, Color color)
    {
        Write(_label, text);
        _label.Color = color;
    }

    protected override void Build() => _label = AddText(Object, GuiColors.Text);
}

internal sealed class GuiButton : GuiElement
{
    private Button _button = null!;
    private RoundedBox _face = null!;
    private TextLabel _label = null!;
    private (string Sign, string Text) _shown;
    private string _caption = "";
    private string? _clicked;

    public bool IsHeld => _button.State == ControlState.Pressed;

    public GuiButton Show(string text, bool isMarked, string sign = "")
    {
        // Joined only when sign or text changed, so that an unchanged button makes no new string
        // each frame.
        if (_shown != (sign, text)) (_shown, _caption) = ((sign, text), sign + text);
        Write(_label, _caption);
        // Comes after Write, for the width depends on the text and size just set. At font size 22
        // the height is 22 * 1.6 = 35.2.
        Needs.Minimum = Needs.Preferred = new Vector2(_label.PreferredWidth + FontSize, FontSize * 1.6f);
        _face.Color =
            isMarked ? GuiColors.Marked : _button.State == ControlState.Over ? GuiColors.Over : GuiColors.Control;
        return this;
    }

    /// <summary>
    /// A click counts for the caption that it was made on, not for one that has taken its place since.
    /// </summary>
    public bool TakeClick()
    {
        var clicked = _clicked;
        _clicked = null;
        // Null, for no click, equals no text that Show has set. The sign is left out, so a toggle
        // whose mark changed still keeps its click.
        return clicked == _shown.Text;
    }

    protected override void Build()
    {
        _face = AddBox(Object, GuiColors.Control);
        _button = Object.Add<Button>();
        _button.Clicked += () => _clicked = _shown.Text;
        _label = AddText(AddPart("caption", Object), GuiColors.Text);
        (_label.Horizontal, _label.Wrap) = (HorizontalAlign.Center, TextWrap.None);
    }
}

internal sealed class GuiSlider : GuiElement
{
    private Slider _slider = null!;
    /// <summary>
    /// Null means not moved; a 0 is a value like others and wins over the caller's.
    /// </summary>
    private float? _moved;

    public float Show(float value, float minimum, float maximum)
    {
        (value, _moved) = (_moved ?? value, null);
        _slider.SetSilently(value, minimum, maximum);
        (Needs.Minimum, Needs.Flexible) = (new Vector2(FontSize * 6, FontSize), Vector2.UnitX);
        // A moved value is answered once: the caller has to pass it in next time, or the slider
        // goes back to the old one.
        return value;
    }

    protected override void Build()
    {
        AddBox(Object, GuiColors.Control);
        var fill = AddPart("fill", Object);
        AddBox(fill, GuiColors.Marked);
        _slider = Object.Add<Slider>(slider => slider.Fill = fill.Rect);
        _slider.Changed += value => _moved = value;
    }
}

internal sealed class GuiTextField : GuiElement
{
    private TextField _field = null!;
    private TextLabel _hint = null!;
    /// <summary>
    /// An empty string counts as typed; only null leaves the caller's text standing.
    /// </summary>
    private string? _typed;

    public string Show(string hint, string text)
    {
        (text, _typed) = (_typed ?? text, null);
        if (_field.Text != text) _field.SetSilently(text);
        Write(_field.Label!, text);
        Write(_hint, hint);
        (Needs.Minimum, Needs.Flexible) = (new Vector2(FontSize * 8, FontSize * 1.6f), Vector2.UnitX);
        return text;
    }

    protected override void Build()
    {
        AddBox(Object, GuiColors.Control);
        var view = AddPart("view", Object);
        view.Rect.Fill(new Vector4(8, 0, 8, 0));
        view.Add<RectMask>();
        var label = AddText(AddPart("text", view), GuiColors.Text);
        _hint = AddText(AddPart("hint", view), GuiColors.Faint);
        _field = Object.Add<TextField>(field =>
            (field.Label, field.Placeholder, field.CaretColor) = (label, _hint.Object, GuiColors.Accent));
        _field.Changed += text => _typed = text;
    }
}
