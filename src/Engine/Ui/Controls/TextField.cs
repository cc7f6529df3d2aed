using Tarnel.Engine.Input;
using Tarnel.Engine.Text;

namespace Tarnel.Engine.Ui;

/// <summary>A text that the player writes.</summary>
public class TextField : Control, IFocusable, IDrag, IUpdate
{
    private const float BlinkSeconds = 0.5f;

    private CaretGraphic? _caret;
    private Vector2 _labelHome;
    private float _sinceMove;
    private bool _isPassword;
    private TextLabel? _label;
    private SceneObject? _placeholder;

    /// <summary>Shows the text; a mask on its parent cuts off what is longer.</summary>
    [Field]
    public TextLabel? Label
    {
        get => _label;
        set
        {
            _label = value;
            ShowText();
        }
    }

    /// <summary>Shown while there is no text.</summary>
    [Field]
    public SceneObject? Placeholder
    {
        get => _placeholder;
        set
        {
            _placeholder = value;
            ShowText();
        }
    }

    [Field]
    public string Text
    {
        get => Editor.Text;
        set => Edit(value, static (e, text) => e.Text = text);
    }

    [Field] public int MaxLength { get => Editor.MaxLength; set => Editor.MaxLength = value; }
    [Field] public TextKind Kind { get => Editor.Kind; set => Editor.Kind = value; }
    [Field] public bool IsMultiLine { get => Editor.IsMultiLine; set => Editor.IsMultiLine = value; }

    /// <summary>Shows a dot for each character and lets nobody copy them.</summary>
    [Field]
    public bool IsPassword
    {
        get => _isPassword;
        set
        {
            _isPassword = value;
            ShowText();
        }
    }

    /// <summary>
    /// Whether Escape is the game's, as where it closes the window around this; otherwise it gives up the keyboard.
    /// </summary>
    [Field] public bool SharesEscape { get; set; }

    /// <summary>Picks out of a pasted text what belongs here.</summary>
    public Func<string, string> ReadPasted { get; set; } = static text => text;

    [Field] public Color CaretColor { get; set; } = Color.FromBytes(0x2F, 0x6F, 0xD0);

    public TextEditor Editor { get; } = new();
    public bool HasFocus { get; private set; }
    public bool DragsAtOnce => true;

    public event Action<string>? Changed;

    /// <summary>Enter was pressed in a text of one line.</summary>
    public event Action<string>? Submitted;

    /// <summary>The keyboard has gone elsewhere.</summary>
    public event Action<string>? Ended;

    public void SetSilently(string text)
    {
        Editor.Text = text;
        ShowText();
    }

    /// <summary>Gives it the keyboard.</summary>
    public void Begin() => World.Focus.MoveTo(Object);

    public void SelectAll()
    {
        Editor.SelectAll();
        ShowCaret();
    }

    public virtual void OnFocus(bool hasFocus)
    {
        HasFocus = Selected = hasFocus;
        if (hasFocus && !CanOperate)
        {
            World.Focus.MoveTo(null);
            return;
        }
        ShowCaret();
        if (!hasFocus) Ended?.Invoke(Text);
    }

    public void OnText(string text) => Edit(text, static (e, text) => e.Insert(text));

    public bool OnKey(Key key)
    {
        var input = World.Input;
        var selects = input.IsHeld(Key.LeftShift) || input.IsHeld(Key.RightShift);
        var withControl = input.IsHeld(Key.LeftControl) || input.IsHeld(Key.RightControl);
        var isCommand = withControl || input.IsCommandHeld;
        switch (key)
        {
            case Key.Left: Editor.MoveBack(selects, withControl); break;
            case Key.Right: Editor.MoveOn(selects, withControl); break;
            case Key.Up: MoveLine(1, selects); break;
            case Key.Down: MoveLine(-1, selects); break;
            case Key.Home: Editor.MoveTo(withControl ? 0 : LineEdge(-1), selects); break;
            case Key.End: Editor.MoveTo(withControl ? Text.Length : LineEdge(1), selects); break;
            case Key.Backspace: Edit(withControl, static (e, byWord) => e.DeleteBack(byWord)); break;
            case Key.Delete: Edit(withControl, static (e, byWord) => e.DeleteOn(byWord)); break;
            case Key.A when isCommand: Editor.SelectAll(); break;
            case Key.C or Key.X when isCommand: Copy(cuts: key == Key.X); break;
            case Key.V when isCommand: OnText(ReadPasted(input.Clipboard.Text)); break;
            case Key.Enter when IsMultiLine: OnText("\n"); break;
            case Key.Enter: Submitted?.Invoke(Text); break;
            case Key.Escape when SharesEscape: return false;
            case Key.Escape: World.Focus.MoveTo(null); break;
            case Key.Tab or (>= Key.F1 and <= Key.F12): return false;
        }
        ShowCaret();
        return true;
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!HasFocus || Label is null) return;
        var at = PositionAt(e);
        if (e.ClickCount % 2 == 0) Editor.SelectWord(at);
        else Editor.MoveTo(at);
        ShowCaret();
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (!HasFocus || Label is null) return;
        Editor.MoveTo(PositionAt(e), selects: true);
        ShowCaret();
    }

    public void Update()
    {
        if (!HasFocus) return;
        var before = IsBlinkedAway;
        _sinceMove += World.FrameTime;
        if (IsBlinkedAway != before) DrawCaret();
    }

    protected override void OnCreate() => ShowText();

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!HasFocus) return;
        // Nothing reaches a hidden element any more, so it ends this itself.
        World.Focus.MoveTo(null);
        OnFocus(false);
    }

    private bool IsBlinkedAway => _sinceMove % (2 * BlinkSeconds) >= BlinkSeconds;

    private void Edit<T>(T with, Action<TextEditor, T> change)
    {
        var before = Text;
        change(Editor, with);
        ShowText();
        if (Text != before) Changed?.Invoke(Text);
    }

    private void Copy(bool cuts)
    {
        if (!Editor.HasSelection || IsPassword) return;
        World.Input.Clipboard.Text = Editor.Selected;
        if (cuts) Edit(0, static (e, _) => e.DeleteSelection());
    }

    private void ShowText()
    {
        if (_placeholder.Exists()) _placeholder.ActiveSelf = Text.Length == 0;
        if (!Label.Exists()) return;
        // What players write is never read for markup.
        Label.IsPlain = true;
        Label.Wrap = IsMultiLine ? TextWrap.Words : TextWrap.None;
        Label.Text = IsPassword ? new string('●', CharacterOf(Text.Length)) : Text;
        if (HasFocus) ShowCaret();
    }

    private void ShowCaret()
    {
        _sinceMove = 0;
        if (!Label.Exists()) return;
        if (_caret is null) AddCaret(Label);
        _caret!.Object.ActiveSelf = HasFocus;
        if (HasFocus) KeepCaretInView(Label);
        else Label.Object.Rect.AnchoredPosition = _labelHome;
        DrawCaret();
    }

    /// <summary>Before a text is written, the caret stands where the one that is shown in its place begins.</summary>
    private void DrawCaret() => _caret?.Show(
        Text.Length == 0 && _placeholder?.Get<TextLabel>() is { Text.Length: > 0 } example ? example : Label!,
        CharacterOf(Editor.SelectionStart), CharacterOf(Editor.SelectionEnd), !IsBlinkedAway);

    private void AddCaret(TextLabel label)
    {
        _labelHome = label.Object.Rect.AnchoredPosition;
        var holder = SceneObject.CreateRect("Caret", label.Object);
        holder.Rect.Fill();
        _caret = holder.Add<CaretGraphic>(c => (c.Color, c.TakesTouches) = (CaretColor, false));
    }

    /// <summary>Moves the label by no more than it takes to see the caret.</summary>
    private void KeepCaretInView(TextLabel label)
    {
        var rect = label.Object.Rect;
        if (label.Object.Parent?.Transform is not RectTransform view) return;
        rect.AnchoredPosition = InRange(label, rect.AnchoredPosition);
        var caret = CaretPlaces.At(label, CharacterOf(Editor.Caret));
        var place = new Vector2(rect.LocalPosition.X, rect.LocalPosition.Y);
        var (min, max) = (caret.Min + place, caret.Max + place);
        var shown = view.LocalRect;
        var shift = Vector2.Max(shown.Min - min, Vector2.Zero) - Vector2.Max(max - shown.Max, Vector2.Zero);
        rect.AnchoredPosition += IsMultiLine ? new Vector2(0, shift.Y) : new Vector2(shift.X, 0);
    }

    /// <summary>Keeps a place of the label to those that show a part of the text.</summary>
    private Vector2 InRange(TextLabel label, Vector2 place)
    {
        var excess = Vector2.Max(label.Object.Rect.PreferredSize - label.Object.Rect.Size, Vector2.Zero);
        var (left, above) = (excess.X * (int)label.Horizontal * 0.5f, excess.Y * (int)label.Vertical * 0.5f);
        return Vector2.Clamp(
            place, _labelHome - new Vector2(excess.X - left, above), _labelHome + new Vector2(left, excess.Y - above));
    }

    private void MoveLine(int direction, bool selects)
    {
        if (!IsMultiLine || Label is null) return;
        var caret = CaretPlaces.At(Label, CharacterOf(Editor.Caret));
        var target = caret.Center + new Vector2(0, caret.Height * direction);
        Editor.MoveTo(PositionOf(CaretPlaces.Nearest(Label, target)), selects);
    }

    private int LineEdge(int direction)
    {
        if (!IsMultiLine || Label is null) return direction < 0 ? 0 : Text.Length;
        var caret = CaretPlaces.At(Label, CharacterOf(Editor.Caret));
        return PositionOf(CaretPlaces.Nearest(Label, caret.Center + new Vector2(1e6f * direction, 0)));
    }

    private int PositionAt(PointerEvent e) => PositionOf(CaretPlaces.Nearest(Label!, e.In(Label!.Object.Rect)));

    // A label counts whole characters, a text counts 16-bit units.
    private int CharacterOf(int position)
    {
        var count = 0;
        foreach (var _ in Text.AsSpan(0, position).EnumerateRunes()) count++;
        return count;
    }

    private int PositionOf(int character)
    {
        var position = 0;
        foreach (var rune in Text.EnumerateRunes())
        {
            if (character-- <= 0) break;
            position += rune.Utf16SequenceLength;
        }
        return position;
    }
}
