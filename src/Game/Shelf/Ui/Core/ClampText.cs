/*
 * Keeps the whole text in originText and hands the label below either that or a cut version, so
 * text reads back what is shown. Setting text, creation and a changed width lead to Refresh.
 */
namespace VkoUI;

/// <summary>Cuts a text that is wider than its label, and marks the cut.</summary>
public sealed class ClampText : TextEffectorBase, ILateUpdate
{
    private float _clampedFor;

    [Field] public string ellipsis { get; set; } = "…";

    /// <summary>The whole text.</summary>
    [Field] public string originText { get; set; } = "";

    public override string? text
    {
        get => Label?.text;
        set
        {
            originText = value ?? "";
            Refresh();
        }
    }

    public override void Refresh()
    {
        if (Label is not { } below || textAdapterGetModule.Label is not { } label) return;
        var whole = TextFormatUtil.FormatIgnoreErrorFormat(formatText, originText) ?? "";
        below.text = whole;
        _clampedFor = rectTransform.Size.X;

        var shown = whole;
        var characters = label.Layout.Characters;
        // The layout is that of the whole text, set above. Of 5 characters, the first cut keeps 4
        // and the ellipsis; at count 0 the ellipsis stands alone, even if too wide.
        for (var count = characters.Length - 1; count >= 0 && label.WidthOf(shown) > _clampedFor; count--)
            shown = whole[..characters[count].Source] + ellipsis;
        below.text = shown;
    }

    public void LateUpdate()
    {
        if (rectTransform.Size.X != _clampedFor) Refresh();
    }

    protected override void OnCreate() => Refresh();
}
