using Tarnel.Engine.Driving;
using Direction = VkoUI.XIUISwipeListener.XIUISiwpeDirectionType;

namespace VkoUI;

public sealed partial class UISampleButton : UIClassBase
{
    [Part] public readonly XIUIButton primary, secondary, quiet, round, row, less, more, details;
    [Part<int>] public readonly XIUIText amount;
    [Part] public readonly XIUISwipeListener swipe;
    [Field] private readonly RectTransform _arrow;

    public void PointTo(Direction direction)
    {
        var degrees = direction switch { Direction.Up => 90, Direction.Left => 180, Direction.Down => 270, _ => 0 };
        _arrow.LocalRotation = Angles.ToRotation(new Vector3(0, 0, degrees));
    }
}

public sealed class UISampleButtonTestController : SamplePreview<UISampleButton, UISampleButton.Entity>
{
    protected override string About => "Buttons in all their states, long taps, repeats and swipes.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Press the first", "click primary"),
        CheckLogged("primary.onClick"),
        Step("Lock all", () => ForAll(button => button.isLock = true)),
        Step("A locked one does nothing", "click secondary"),
        CheckLogged("primary.onClick"),
        Step("Let them only look so", () => ForAll(part => (part.isLock, part.button.IsTouchableLock) = (false, true))),
        Step("Press another", "click secondary"),
        CheckLogged("secondary.onClick"),
        Step("Unlock all", () => ForAll(button => (button.isLock, button.button.IsTouchableLock) = (false, false))),
        Step("Select all", () => ForAll(button => button.button.IsSelected = true)),
        Step("Select none", () => ForAll(button => button.button.IsSelected = false)),
        new("Hold the plus", driver => driver.Hold(PlaceOf(view.more))),
        Check("It has repeated", () => entity.amount > 10),
        new("Hold the other", driver => driver.Hold(PlaceOf(view.details))),
        CheckLogged("Let go"),
        Drag("Swipe to the left", () => view.swipe.Object.Rect, new Vector2(-240, 0)),
        CheckLogged("Left"),
    ];

    protected override UISampleButton.Entity CreateEntity() => new()
    {
        amount = 5,
        less = { onClick = () => Add(-1), onRepeat = () => Add(-1) },
        more = { onClick = () => Add(1), onRepeat = () => Add(1) },
        details = { onLongTap = () => Log("Held"), onLongTapEnd = () => Log("Let go") },
        swipe = { onSwipe = Swiped, onSwipeEnd = () => { } },
    };

    private Vector2 PlaceOf(Component part) => new ObjectStage(World).PlaceOf(part.Object);

    private void ForAll(Action<XIUIButton> change) => view.GetButtons().ForEach(change);

    private void Add(int step)
    {
        entity.amount = Math.Clamp(entity.amount + step, 0, 99);
        Set();
    }

    private void Swiped(Direction direction)
    {
        view.PointTo(direction);
        Log($"Swiped: {direction}");
    }
}
