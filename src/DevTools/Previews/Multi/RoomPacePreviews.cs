/*
 * Shows who has arrived and who is still reading, first without a label for going on, then with
 * one, and at last sets an entity that holds only a sign.
 */
namespace VkoUI;

public sealed class UIRoomPaceViewTestController : VkoUITestControllerInOutBase<UIRoomPaceView, UIRoomPaceView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Six players, and long enough", () => view.Set(Waiting(6, "Go on without them"))),
        Step("The way on is offered", "see goOnButton"),
        Step("Somebody reads", () => view.Set(new() { sign = "<i>Aria is waiting for you" })),
        Step("He is told", "contains sign Aria"),
    ];

    protected override UIRoomPaceView.Entity CreateEntity() => Waiting(3, null);

    /// <summary>
    /// With two or more players, index 1 is the only one not there; a null goOn leaves the label
    /// unset.
    /// </summary>
    private static UIRoomPaceView.Entity Waiting(int count, string? goOn) => new()
    {
        players = [.. Enumerable.Range(0, count).Select(i => new XIUIRoomPaceCell.Entity
        {
            text = i == 1 ? "<i>Mira is still reading" : $"Player {i + 1} is here", isThere = i != 1,
        })],
        goOnLabel = goOn,
    };
}
