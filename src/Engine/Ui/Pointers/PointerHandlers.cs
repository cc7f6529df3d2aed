namespace Tarnel.Engine.Ui;

// What a component opts in to. Each event goes to the nearest object, from the one under the pointer upwards, that
// handles its kind; entering and leaving concern all of them.

public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}

/// <summary>Called once for every press that an object took, wherever the pointer is by then.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}

/// <summary>Called after the release, when the pointer is still over the object that was pressed.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

/// <summary>
/// Marks what is read on by quick taps, such as the pages of a story: one that closes it also counts for the next of them.
/// </summary>
public interface IReadOn;

/// <summary>
/// What mustn't be pressed by somebody who only clicks on at one place, whatever comes up there. Once the pointer has
/// moved, it takes any click.
/// </summary>
public interface IHeeded
{
    Heed Heed { get; }

    /// <summary>Called for each press that it didn't take.</summary>
    void OnVainPress() { }
}

/// <summary>What shows that a click by a pointer that rests is meant.</summary>
public enum Heed
{
    None,

    /// <summary>
    /// For whoever has read on there: a pause since it came up, or since he clicked it in vain; or that it has long been
    /// there, however quickly he clicks on.
    /// </summary>
    Seen,

    /// <summary>The same for whoever has clicked there at all, as one does while the game waits.</summary>
    Unasked,

    /// <summary>The same, but however long it has been there, a pause: what it decides can't be undone.</summary>
    Decision,

    /// <summary>For whoever has read on there: a click in vain, and a pause after it. It costs something.</summary>
    Price,

    /// <summary>The same, but a long pause. It can't be undone.</summary>
    Final,
}

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent e);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent e);
}

/// <summary>Called at a press from which a drag may follow.</summary>
public interface IDragReady
{
    void OnDragReady(PointerEvent e);
}

public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent e);
}

/// <summary>Makes an object one that can be dragged.</summary>
public interface IDrag
{
    /// <summary>Whether a drag begins with the first movement, however small.</summary>
    bool DragsAtOnce => false;

    /// <summary>Whether it takes the drag that begins; else the next one above is asked.</summary>
    bool TakesDrag(PointerEvent e) => true;

    /// <summary>Whether a drag that it doesn't take moves nothing around it either, and so stays a press.</summary>
    bool StandsStill => false;

    /// <summary>Whether what is pressed still glides along with it, so that the press only stops it.</summary>
    bool IsGliding(PointerEvent e) => false;

    void OnDrag(PointerEvent e);
}

public interface IEndDrag
{
    void OnEndDrag(PointerEvent e);
}

/// <summary>Called when something is dropped on the object.</summary>
public interface IDrop
{
    void OnDrop(PointerEvent e);
}

public interface IScroll
{
    void OnScroll(PointerEvent e);
}
