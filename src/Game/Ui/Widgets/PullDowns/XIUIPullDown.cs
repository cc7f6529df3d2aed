/*
 * Puts the chosen option on a button and, on a tap, raises a popup with the list of options.
 * OnFirstSet wires the clicks and measures the panel's gap, and OnSet sizes the panel for the
 * current options. Open places the popup and hands over to Move, which flips isOpen at once and
 * tweens the panel; Close uses Move too and switches the popup off afterwards. Choose writes the
 * new index into the entity, closes and reports it.
 */
namespace VkoUI;

/// <summary>A button that shows the chosen option and opens the list of all of them.</summary>
public sealed partial class XIUIPullDown : XIUICustomBase, IBackKeyTarget
{
    private const float Seconds = 1 / 12f;
    private const float Drop = 10;

    [Part] public readonly XIUIPullDownOptionsVirtualScrollView options;
    [Field] private readonly TextLabel _selectedText;
    [Field] private readonly VkoUIButton _button;
    [Field] private readonly RectTransform _arrow;

    /// <summary>Holds cover and panel, and lies over all else of the view.</summary>
    [Field] private readonly Canvas _popup;
    [Field] private readonly VkoUIButton _cover;
    [Field] private readonly CanvasGroup _panel;

    /// <summary>How many options the panel grows to; more are scrolled.</summary>
    [Field] private int _maxRows = 6;
    private float _gap;
    /// <summary>
    /// From 0, closed, to 1, open, as last shown. A motion that is turned round midway starts from
    /// here.
    /// </summary>
    private float _openness;
    private Tween _motion;

    public bool isOpen { get; private set; }

    /// <summary>After each tap on its button, with whether it is open then.</summary>
    public Action<bool>? onClickCalback { get; set; }

    public override void OnSet()
    {
        var all = entity.options ?? [];
        if (all.ElementAtOrDefault(entity.focusedIndex) is { } focused) _selectedText.Text = focused.text;

        var (panel, list) = (_panel.Object.Rect, options.Object.Rect);
        var rows = Math.Clamp(all.Length, 1, _maxRows) * options.Item.rectTransform.Size.Y;
        // Changing the panel by the difference keeps its margins around the list: six rows of 40
        // in a list 100 high add 140. The list has to stretch with the panel, or each further set
        // would add the difference again.
        panel.Size += new Vector2(0, rows - list.Size.Y);
        options.Rebuild(all);
    }

    public void Open()
    {
        _popup.Order = (OrderedCanvas()?.Order ?? 0) + 1;
        _popup.Object.ActiveSelf = true;
        // Has to come before Move, whose Show reads the pivot to know which way the panel slides.
        OpenTowardsRoom();
        options.SetFocus(entity.focusedIndex);
        Move(opens: true);
    }

    public void Close() => Move(opens: false).Then(() => _popup.Object.ActiveSelf = false);

    public void ShowCover(bool isShow) => _cover.Object.ActiveSelf = isShow;

    bool IBackKeyTarget.TryPress()
    {
        if (!isOpen) return false;
        Close();
        return true;
    }

    protected override void OnFirstSet()
    {
        // Measured before Show first moves the panel, which must be laid out below the button: a Y
        // of -8 gives a gap of 8.
        _gap = -_panel.Object.Rect.AnchoredPosition.Y;
        _cover.onClick += Close;
        _button.onClick += Toggle;
        options.onUpdate += (entry, option) =>
        {
            // The option itself is captured and the text passed by the cell ignored, so options
            // with equal texts stay distinct.
            entry.item.SetOnClickCallback(_ => Choose(option));
            entry.item.SetSelected(option == entity.options?.ElementAtOrDefault(entity.focusedIndex));
        };
    }

    protected override void OnDisable()
    {
        if (isOpen && !World.IsClosing) Close();
    }

    /// <summary>The canvas whose order places it. That of a view has none of its own.</summary>
    private Canvas? OrderedCanvas()
    {
        var canvas = Object.GetAbove<Canvas>();
        while (canvas is { HasOwnOrder: false } && canvas.Object.Parent?.GetAbove<Canvas>() is { } outer)
            canvas = outer;
        return canvas;
    }

    /// <summary>Downwards, unless the panel would leave the screen and there is more room above.</summary>
    private void OpenTowardsRoom()
    {
        var (panel, own) = (_panel.Object.Rect, rectTransform.LocalRect);
        var below = own.Min.Y - rectTransform.FromPicture(Vector2.Zero).Y;
        var above = rectTransform.FromPicture(World.Screen.Size).Y - own.Max.Y;
        // With 150 below, 500 above, a panel of 240 and a gap of 8, 150 < 248 and 500 > 150, so
        // edge is 1: the panel hangs on the upper edge with its pivot at its bottom. Equal room
        // opens downwards.
        var edge = below < panel.Size.Y + _gap && above > below ? 1 : 0;
        (panel.AnchorMin, panel.AnchorMax) = (new Vector2(0, edge), new Vector2(1, edge));
        panel.Pivot = panel.Pivot with { Y = 1 - edge };
    }

    private void Toggle()
    {
        if (isOpen) Close();
        else Open();
        onClickCalback?.Invoke(isOpen);
    }

    private void Choose(XIUIPullDownOptionCell.Entity option)
    {
        _selectedText.Text = option.text;
        // Stored before Refresh, since the onUpdate handler marks the selected cell by this index.
        // An option that is no longer in the list counts as 0.
        entity.focusedIndex = Math.Max(0, Array.IndexOf(entity.options ?? [], option));
        options.Refresh();
        Close();
        entity.onValueChanged?.Invoke(entity.focusedIndex);
    }

    private Tween Move(bool opens)
    {
        isOpen = _panel.BlocksTouches = opens;
        _arrow.LocalScale = new Vector3(1, opens ? -1 : 1, 1);
        ShowCover(opens);
        Get<ClipPlayer>()?.Play(opens ? "Open" : "Close");
        _motion.End();
        // Applies the current openness again, because Open may just have changed the side and
        // pivot.
        Show(_openness);
        return _motion = World.Tweens.Run(this, _openness, opens ? 1 : 0, Seconds, static (p, share) => p.Show(share))
            .With(opens ? Ease.QuadOut : Ease.QuadIn);
    }

    private void Show(float openness)
    {
        var panel = _panel.Object.Rect;
        _panel.Alpha = _openness = openness;
        // With a gap of 8 the panel slides from -2 to 8 units away from the button while openness
        // goes from 0 to 1.
        var away = _gap - Drop * (1 - openness);
        panel.SetAnchoredPositionY(panel.Pivot.Y == 0 ? away : -away);
    }

    public partial class Entity
    {
        public Action<int>? onValueChanged;

        /// <summary>Follows what the player chooses.</summary>
        public int focusedIndex;
    }
}

public sealed class XIUIPullDownOptionsVirtualScrollView
    : XIUIVirtualScrollView<XIUIPullDownOptionCell.Entity, XIUIPullDownOptionCell>;
