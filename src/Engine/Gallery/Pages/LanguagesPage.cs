/*
 * Shows texts that wrap anew as a slider changes the width of their common parent, _texts, and
 * that two switches set in bold or italic. Labels looks them up below _texts at each use, so a
 * label added there takes part in both the styles and the checks.
 */
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery.Pages;

[Page("Text", "Seven languages",
    "Lines break between words, or in Japanese and Chinese between characters, but never before a closing mark.")]
public sealed class LanguagesPage : GalleryPage
{
    private const string NeverFirst = "、。」っ，";

    [Field] private readonly Slider _room = null!;
    [Field] private readonly Toggle _bold = null!;
    [Field] private readonly Toggle _italic = null!;
    [Field] private readonly RectTransform _texts = null!;

    public override IEnumerable<PageStep> Steps =>
    [
        Drag("Make the lines shorter", () => _room.Handle!, new(-270, 0)),
        Check("Every text has wrapped", () => Labels.All(label => label.Layout.Lines.Length > 1)),
        Check("No line begins with a closing mark", () => !Labels.Any(HasBadLine)),
        Step("Set them in bold", "click bold"),
    ];

    private IEnumerable<TextLabel> Labels => _texts.Object.GetBelow<TextLabel>();

    protected override void OnCreate()
    {
        _room.Changed += width => _texts.SizeDelta = _texts.SizeDelta with { X = width };
        _bold.Changed += _ => SetStyle();
        _italic.Changed += _ => SetStyle();
    }

    /// <summary>
    /// A line's Start is an index into the label's whole text: a line that starts at 12 is judged
    /// by Text[12].
    /// </summary>
    private static bool HasBadLine(TextLabel label) =>
        label.Layout.Lines.ToArray().Any(line => NeverFirst.Contains(label.Text[line.Start]));

    private void SetStyle()
    {
        // Sets both styles from both switches, so that changing one keeps the other.
        foreach (var label in Labels) (label.Bold, label.Italic) = (_bold.IsOn, _italic.IsOn);
    }
}
