/*
 * Writes pointer events down as lines of text on a page. Each PointerSpy turns an event on its own
 * object into a line that starts with the object's name, and hands it to the PointersPage above
 * it, which adds it to the journal and shows the result in one label. The steps search that label,
 * so they depend on the objects' names and on the wording of the lines.
 */
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery.Pages;

[Page("Interface", "Pointer events",
    "Every event of the mouse or a finger, and who gets it. The newest stands at the top.")]
public sealed class PointersPage : GalleryPage
{
    private readonly Journal _journal = new(22);

    [Field] private readonly TextLabel _events = null!;
    [Field] private readonly RectTransform _moth = null!;

    /// <summary>
    /// The order matters: the check for no click on the house has to run before the ivy is clicked,
    /// since that puts "house: click" into the journal.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        Step("Click the window", "click window", "contains events \"window: click\""),
        Check("The house got no click", () => !_events.Text.Contains("house: click")),
        Step("A click on the ivy goes to the house", "click ivy", "contains events \"house: click\""),
        Step("Turn the wheel", "scrollup window 1", "contains events \"window: scroll\""),
        Drag("Drag the moth", () => _moth, new(300, 0)),
        Check("It has followed", () => _moth.AnchoredPosition.X > 50 && _events.Text.Contains("moth: end drag")),
    ];

    internal void Note(string line) => _events.Text = _journal.Add(line);
}

/// <summary>Handles every pointer event, and tells its page.</summary>
internal sealed class PointerSpy : Component,
    IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick, IBeginDrag, IDrag, IEndDrag, IScroll
{
    [Field] public bool Moves { get; set; }

    public void OnPointerEnter(PointerEvent e) => Note("enter", e);
    public void OnPointerExit(PointerEvent e) => Note("exit", e);
    public void OnPointerDown(PointerEvent e) => Note("down", e);
    public void OnPointerUp(PointerEvent e) => Note("up", e);
    /// <summary>
    /// A double click reads "window: click × 2", which still contains the "window: click" that a
    /// step looks for.
    /// </summary>
    public void OnPointerClick(PointerEvent e) => Note(e.ClickCount > 1 ? $"click × {e.ClickCount}" : "click", e);
    public void OnBeginDrag(PointerEvent e) => Note("begin drag", e);
    public void OnEndDrag(PointerEvent e) => Note("end drag", e);
    public void OnScroll(PointerEvent e) => Note("scroll", e);

    /// <summary>
    /// Adds no line, so a drag shows only its beginning and its end.
    /// </summary>
    public void OnDrag(PointerEvent e)
    {
        // Counted from the middle of the parent: with its centre at (200, 100) and the pointer at
        // (350, 100) the position becomes (150, 0). Where on the object it was grabbed plays no
        // part.
        if (Moves) Object.Rect.AnchoredPosition = e.In(Object.Parent!.Rect) - Object.Parent.Rect.LocalRect.Center;
    }

    /// <summary>
    /// Relies on a PointersPage above the object; a spy placed elsewhere fails at its first event.
    /// </summary>
    private void Note(string what, PointerEvent e) =>
        Object.GetAbove<PointersPage>()!.Note($"{Object.Name}: {what} <color=#9AA6BD>(pointer {e.Id})</color>");
}
