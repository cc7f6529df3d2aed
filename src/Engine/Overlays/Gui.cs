namespace Tarnel.Engine.Overlays;

/// <summary>
/// An immediate-mode layer for developers' tools: a method says each frame what there is to see, and learns from the
/// same calls what was done with it. Elements are known by their order, and named after their captions for drivers.
/// </summary>
public sealed class Gui
{
    private readonly Stack<GuiGroup> _open = [];
    private readonly GuiGroup _top;

    internal Gui(SceneObject root)
    {
        _top = GuiElement.Create<GuiGroup>(root);
        _top.Object.Rect.Fill();
        _top.Arrange(isRow: false, fills: false);
    }

    public GuiLayer Layer =>
        _top.Object.GetAbove<GuiLayer>()
            ?? throw new InvalidOperationException($"{_top.Object} is on no layer of its own");

    /// <summary>The size of the letters of what follows; the elements grow with it.</summary>
    public float FontSize { get; set; } = 22;

    public void Label(string text, Color? color = null) => Next<GuiLabel>("label").Show(text, color ?? GuiColors.Text);

    public void Heading(string text) => Label(text, GuiColors.Accent);

    /// <summary>A name at the left, what it is at the right.</summary>
    public void Value(string name, string value)
    {
        using var row = Row(name);
        Label(name, GuiColors.Faint);
        Space();
        Next<GuiLabel>("value").Show(value, GuiColors.Text);
    }

    /// <summary>Answers whether it was clicked since the last frame.</summary>
    public bool Button(string text, bool isMarked = false) => Next<GuiButton>(text).Show(text, isMarked).TakeClick();

    /// <summary>Answers whether it is held down.</summary>
    public bool RepeatButton(string text) => Next<GuiButton>(text).Show(text, isMarked: false).IsHeld;

    public bool Toggle(string text, bool isOn) =>
        Next<GuiButton>(text).Show(text, isOn, isOn ? "● " : "○ ").TakeClick() ? !isOn : isOn;

    public float Slider(string text, float value, float minimum, float maximum)
    {
        Value(text + ":", $"{value:0.##}");
        return Next<GuiSlider>(text).Show(value, minimum, maximum);
    }

    public string TextField(string hint, string text) => Next<GuiTextField>(hint).Show(hint, text);

    /// <summary>One button for each of some things; answers the one that is chosen.</summary>
    public T Choice<T>(string text, T chosen, IEnumerable<T> among, int perRow = 4)
    {
        using var column = Column(text);
        if (text.Length > 0) Label(text, GuiColors.Faint);
        var answer = chosen;
        foreach (var options in among.Chunk(perRow))
        {
            using var row = Row();
            foreach (var option in options)
            {
                if (Button($"{option}", Equals(option, chosen))) answer = option;
            }
        }
        return answer;
    }

    public T Choice<T>(string text, T chosen) where T : struct, Enum => Choice(text, chosen, Enum.GetValues<T>());

    /// <summary>Bars from left to right, with a line at a mark; those above it stand out.</summary>
    public void Graph(ReadOnlySpan<float> values, float most, float mark = float.PositiveInfinity) =>
        Next<GuiGraph>("graph").Show(values, most, mark);

    /// <summary>Takes what room is left, or with a size just that much.</summary>
    public void Space(float? size = null) => Next<GuiSpace>("space").Show(size);

    /// <summary>Lays what follows side by side, until it is disposed.</summary>
    public Scope Row(string name = "row") => Begin(Next<GuiGroup>(name).Arrange(isRow: true, fills: false));

    public Scope Column(string name = "column") => Begin(Next<GuiGroup>(name).Arrange(isRow: false, fills: false));

    /// <summary>A column on a dark ground.</summary>
    public Scope Box(string name = "box") => Begin(Next<GuiBox>(name).Arrange(isRow: false, fills: false));

    /// <summary>A column at a place of its own, counted from the top left of what it stands in.</summary>
    /// <param name="fills">Whether what stands in it is as wide as it is, and shares its height.</param>
    public Scope Area(Rect place, bool fills = false) =>
        Begin(Next<GuiArea>("area").At(place).Arrange(isRow: false, fills));

    /// <summary>A column that takes the height that is left, and scrolls.</summary>
    public Scope Scroll(string name = "scroll") => Begin(Next<GuiScroll>(name).Content);

    internal void Run(Action<Gui> draw)
    {
        _open.Clear();
        using var top = Begin(_top);
        draw(this);
    }

    private Scope Begin(GuiGroup group)
    {
        _open.Push(group);
        group.Begin();
        return new Scope(this);
    }

    private T Next<T>(string name) where T : GuiElement, new() => _open.Peek().Next<T>(name, FontSize);

    /// <summary>Ends a group.</summary>
    public readonly struct Scope(Gui gui) : IDisposable
    {
        public void Dispose() => gui._open.Pop().End();
    }
}
