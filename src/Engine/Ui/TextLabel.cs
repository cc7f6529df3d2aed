using System.Text;
using Tarnel.Engine.Text;

namespace Tarnel.Engine.Ui;

/// <summary>A text of the user interface, set in its rectangle.</summary>
public sealed class TextLabel : Graphic, IPreferredSize
{
    private static readonly CharacterMotion None = new();

    private string _text = "";
    private bool _isPlain;
    private TextFormat _format = new();
    private TextLook _look = TextLook.Plain;
    private int _maxVisible = int.MaxValue;
    private TextLayout? _layout;
    private TextLayout? _trial;
    private TextMesh? _mesh;
    private CharacterMotion[] _motions = [];

    /// <summary>What it says, with markup unless it is plain.</summary>
    [Field] public string Text { get => _text; set => SetText(ref _text, value ?? ""); }

    /// <summary>Shows tags as they are typed: for what players write.</summary>
    [Field] public bool IsPlain { get => _isPlain; set => SetText(ref _isPlain, value); }

    public TextFormat Format { get => _format; set => SetText(ref _format, value); }

    [Field] public float FontSize { get => _format.Size; set => Format = _format with { Size = value }; }

    /// <summary>When above 0, a text too large for its rectangle shrinks down to this size.</summary>
    [Field] public float MinFontSize { get => _format.MinSize; set => Format = _format with { MinSize = value }; }
    [Field] public bool Bold { get => _format.Bold; set => Format = _format with { Bold = value }; }
    [Field] public bool Italic { get => _format.Italic; set => Format = _format with { Italic = value }; }
    [Field]
    public HorizontalAlign Horizontal
    {
        get => _format.Horizontal;
        set => Format = _format with { Horizontal = value };
    }
    [Field]
    public VerticalAlign Vertical { get => _format.Vertical; set => Format = _format with { Vertical = value }; }
    [Field] public TextWrap Wrap { get => _format.Wrap; set => Format = _format with { Wrap = value }; }
    [Field] public TextOverflow Overflow { get => _format.Overflow; set => Format = _format with { Overflow = value }; }
    [Field]
    public float CharacterSpacing
    {
        get => _format.CharacterSpacing;
        set => Format = _format with { CharacterSpacing = value };
    }
    [Field]
    public float LineSpacing { get => _format.LineSpacing; set => Format = _format with { LineSpacing = value }; }

    /// <summary>Left, bottom, right, top.</summary>
    [Field] public Vector4 Margins { get => _format.Margins; set => Format = _format with { Margins = value }; }

    /// <summary>Outline, shadow, glow and run of colour.</summary>
    public TextLook Look { get => _look; set => Set(ref _look, value); }

    [Field] public float Outline { get => _look.Outline; set => Look = _look with { Outline = value }; }
    [Field] public Color OutlineColor { get => _look.OutlineColor; set => Look = _look with { OutlineColor = value }; }
    [Field] public Color ShadowColor { get => _look.ShadowColor; set => Look = _look with { ShadowColor = value }; }
    [Field]
    public Vector2 ShadowOffset { get => _look.ShadowOffset; set => Look = _look with { ShadowOffset = value }; }
    [Field] public float ShadowBlur { get => _look.ShadowBlur; set => Look = _look with { ShadowBlur = value }; }
    [Field] public Color LowerColor { get => _look.LowerColor; set => Look = _look with { LowerColor = value }; }

    /// <summary>Only this many characters show, as when a text is being typed; all keep their places.</summary>
    public int MaxVisibleCharacters { get => _maxVisible; set => Set(ref _maxVisible, value); }

    /// <summary>The text as it is set now: its characters, their places, its lines.</summary>
    public TextLayout Layout
    {
        get
        {
            var layout = Composed;
            layout.Arrange(Object.Rect.Size);
            return layout;
        }
    }

    /// <summary>Its characters without the markup.</summary>
    public string PlainText
    {
        get
        {
            var plain = new StringBuilder();
            foreach (ref readonly var character in Layout.Characters) plain.Append(new Rune(character.Code));
            return plain.ToString();
        }
    }

    public float PreferredWidth => Composed.Measure().X;

    private TextLayout Composed
    {
        get
        {
            _layout ??= new TextLayout(World.Texts.Engine);
            _layout.Set(_text, _format, _isPlain);
            return _layout;
        }
    }

    public float PreferredHeight(float width) => Composed.Measure(width).Y;

    /// <summary>How wide another text would be in its format, on one line.</summary>
    public float WidthOf(string text)
    {
        _trial ??= new TextLayout(World.Texts.Engine);
        _trial.Set(text, _format, _isPlain);
        return _trial.Measure().X;
    }

    /// <summary>The place of a character in the label's own space. Empty when it was cut off.</summary>
    public Rect RectOf(int character)
    {
        var corner = Object.Rect.LocalRect.Min;
        var rect = Layout.RectOf(character);
        return rect with { X = rect.X + corner.X, Y = rect.Y + corner.Y };
    }

    /// <summary>
    /// Moves, scales, fades or colours one character until <see cref="ClearMotions"/>, whatever the text.
    /// </summary>
    public void SetMotion(int character, in CharacterMotion motion)
    {
        if (character >= _motions.Length)
        {
            var first = _motions.Length;
            Array.Resize(ref _motions, Math.Max(character + 1, first * 2));
            Array.Fill(_motions, None, first, _motions.Length - first);
        }
        Set(ref _motions[character], motion);
    }

    public CharacterMotion GetMotion(int character) =>
        character < _motions.Length ? _motions[character] : None;

    public void ClearMotions()
    {
        _motions = [];
        MarkChanged();
    }

    /// <summary>A label is often much wider than its words.</summary>
    public override bool ShowsAt(Vector2 local) => Layout.HasTextAt(local - Object.Rect.LocalRect.Min);

    public override void Build(MeshBuilder mesh)
    {
        var layout = Layout;
        _mesh ??= new TextMesh(World.Texts.Engine);
        _mesh.Update(layout, _look, Canvas?.ScaleFactor ?? 1);
        var corner = PixelCorner();
        foreach (ref readonly var quad in _mesh.Quads) Add(mesh, quad, corner);
    }

    /// <summary>Takes up a change of the language's fonts.</summary>
    internal void OnFontsChanged()
    {
        Object.Rect.MarkLayout();
        MarkChanged();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        World.Texts.Add(this);
        // A change of language while it was hidden has passed it by.
        OnFontsChanged();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        World.Texts.Remove(this);
    }

    private void Add(MeshBuilder mesh, in TextQuad quad, Vector2 corner)
    {
        ref readonly var motion = ref quad.Character < _motions.Length ? ref _motions[quad.Character] : ref None;
        var color = quad.HasColor ? quad.Color.WithAlpha(quad.Color.A * Color.A) : quad.Color * Color;
        var lower = quad.HasColor || _look.LowerColor.A == 0 ? color : _look.LowerColor.WithAlpha(color.A);
        if (motion.Color is { } own && quad.Layer == TextLayer.Face) color = lower = own;
        // Hidden characters stay in the mesh, so that showing them changes no more than their colour.
        var alpha = quad.Character < _maxVisible ? motion.Alpha : 0;
        var (head, foot) = (color.WithAlpha(color.A * alpha).Packed, lower.WithAlpha(lower.A * alpha).Packed);

        Vector2 min = quad.Box.Min + corner, max = quad.Box.Max + corner;
        var uv = quad.Texture;
        var (a, b, c, d) = (min, new Vector2(min.X, max.Y), max, new Vector2(max.X, min.Y));
        if (motion != None)
        {
            var middle = _layout!.RectOf(quad.Character).Center + corner;
            (a, b, c, d) =
                (motion.Move(a, middle), motion.Move(b, middle), motion.Move(c, middle), motion.Move(d, middle));
        }
        mesh.Texture = World.Texts.PageTexture(quad.Page);
        Span<uint> colors = [foot, head, head, foot];
        if (motion.CornerColors is { } corners && quad.Layer == TextLayer.Face)
        {
            for (var i = 0; i < colors.Length; i++) colors[i] = corners[i].WithAlpha(corners[i].A * alpha).Packed;
        }
        mesh.AddQuad(new UiVertex(a, uv.Min, colors[0]), new UiVertex(b, new Vector2(uv.X, uv.Max.Y), colors[1]),
            new UiVertex(c, uv.Max, colors[2]), new UiVertex(d, new Vector2(uv.Max.X, uv.Y), colors[3]));
    }

    /// <summary>
    /// The lower left corner, moved to the next whole pixel where the text stands upright in the size that its letters
    /// were drawn for: there they are sharp.
    /// </summary>
    private Vector2 PixelCorner()
    {
        var corner = Object.Rect.LocalRect.Min;
        var scale = Canvas?.ScaleFactor ?? 1;
        var world = Transform.WorldMatrix;
        if (MathF.Abs(world.M11 - scale) > 0.001f || MathF.Abs(world.M22 - scale) > 0.001f || world.M12 != 0)
            return corner;
        var pixel = corner * scale + new Vector2(world.M41, world.M42);
        return corner + (new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y)) - pixel) / scale;
    }

    private void SetText<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (Object is null) return;
        Object.Rect.MarkLayout();
        MarkChanged();
    }
}
