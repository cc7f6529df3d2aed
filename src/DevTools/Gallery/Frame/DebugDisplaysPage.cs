/*
 * Puts the debug displays over the game: version line, message log, information menu and permanent
 * buttons. OnCreate switches them on and fills them. They are reached through static members and
 * do not belong to the page, so OnDestroy has to take each of them down again.
 */
using Brelix;

namespace Tarnel;

[Page("Tools", "Displays over the game", "A menu of live values, a log, permanent buttons and the version line.",
    Frame = PageFrame.Window)]
public sealed class DebugDisplaysPage : GamePage
{
    /// <summary>
    /// Disposing this removes the bell alone; the last steps check that the other button stays.
    /// </summary>
    private IDisposable _ring = null!;
    private int _rings;

    public override IEnumerable<PageStep> Steps =>
    [
        Step("The version is shown", $"contains DebugAppVersionDisplayGui \"Orvane {Application.Version}({Application.BuildNumber})(\""),
        Step("Switch an entry on", "click 情報", "click Frames", "contains DebugScreenInformationGui/box Frame"),
        Step("Clearing keeps the menu open", "click 全消し", "gone DebugScreenInformationGui/box", "click Frames"),
        Step("The newest message is at the top", "click Bell", "click Bell",
            "expect DebugScreenLoggerGui \"Rung 2 times\""),
        Step("They go after their time", "expect DebugScreenLoggerGui \"This one stays.\""),
        Step("Take the bell away", () => _ring.Dispose()),
        Step("The other button stays", "gone DebugButtonObjectGui/Bell", "see DebugButtonObjectGui/Fast"),
    ];

    protected override void OnCreate()
    {
        DebugAppVersionDisplay.Instance!.Show();
        // Added with 0, this message is expected to remain after those of the bell have gone.
        DebugScreenLogger.CreateInstance().Add("This one stays.", 0);
        DebugScreenInformation.displayScreenInformation = true;
        // The page's name is the key under which OnDestroy removes the entry, so both places must
        // use the same one.
        DebugScreenInformation.AddInfomation(nameof(DebugDisplaysPage), "Frames", gui =>
        {
            using var box = gui.Box();
            gui.Label($"Frame {World.Frame}, at {World.Clock.Time:0.0} s");
        });
        var buttons = DebugButtonObject.Instance!.Buttons;
        _ring = buttons.AddButton(
            0, "Bell", () => DebugScreenLogger.Log($"Rung {++_rings} times", 2, new Color(1, 0.8f, 0.4f)));
        // The game runs four times as fast while the button is held and at normal speed once it is
        // let go.
        buttons.AddRepeatButton(1, "Fast", isHeld => World.Clock.Scale = isHeld ? 4 : 1);
    }

    protected override void OnDestroy()
    {
        DebugAppVersionDisplay.DestroyInstance();
        DebugButtonObject.DestroyInstance();
        DebugScreenLogger.Instance?.Object.Destroy();
        DebugScreenInformation.RemoveInfomation(nameof(DebugDisplaysPage));
        DebugScreenInformation.displayScreenInformation = false;
    }
}
