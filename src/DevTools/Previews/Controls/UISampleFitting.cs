/*
 * Tries out controls that size themselves to their contents: a name row, a price, a row, a grid
 * and a scrolling letter. CreateEntity supplies the texts, and OnSet runs the layouts on the view.
 * The script shortens the letter, lengthens the name and deactivates one row entry, then calls Set
 * to lay things out anew before it checks positions and sizes.
 */
namespace VkoUI;

public sealed partial class UISampleFitting : UIClassBase
{
    [Part] public readonly XIUIScreenTitle screenTitle;
    [Part] public readonly XIUIText person, rank;
    [Part] public readonly XIUITextExtends letter;
    [Field] public readonly UITextFitter nameRow;
    [Field] public readonly UIIconLabelLayout price;
    [Field] public readonly UIHorizontalSizeFitter row;
    [Field] public readonly UIGridLayout grid;
    [Field] public readonly ScrollArea scroll;

    public override void OnSet()
    {
        nameRow.SetLayout();
        price.SetSize();
        row.UpdateLayout();
        // The children are read afresh at each call, so the grid lays out what its object holds at
        // that moment.
        grid.SetLayout(grid.Object.Children.Select(child => child.Rect));
    }
}

public sealed class UISampleFittingTestController : ControlPreview<UISampleFitting, UISampleFitting.Entity>
{
    private const string Paragraph = "The ferry lamp has gone out again. Bring oil, and a dry wick if you find one.\n";

    protected override string About => "Rows, grids and texts laid out on demand, and what follows the window.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Check("The long letter scrolls", () => view.scroll.Vertical),
        Step("A short letter and a long name", () => (entity.letter, entity.person) = ("Done.", "Ysmay of the Reeds")),
        Step("Hide the middle of the row", () => view.row.items[1].Object.ActiveSelf = false),
        Step("Lay out again", Set),
        Check("The letter stands still", () => !view.scroll.Vertical),
        Check("The rank follows the name",
            () => view.rank.Object.Rect.AnchoredPosition.X > view.person.Label!.PreferredWidth),
        Check("The row has closed its gap", () => view.row.Object.Rect.Size.X == 216),
    ];

    /// <summary>
    /// Six copies of the paragraph, each ending in a line break, make the letter long enough to
    /// scroll, as the first check expects.
    /// </summary>
    protected override UISampleFitting.Entity CreateEntity() => new()
    {
        screenTitle = UIScreenConstant.Screen.CharacterCollection,
        person = "Corin",
        rank = "Lamplighter",
        letter = string.Concat(Enumerable.Repeat(Paragraph, 6)),
    };
}
