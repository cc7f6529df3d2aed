/*
 * Plays a short scripted dialogue to show timeline markers and talk lines taking turns.
 * OnLoadAsync builds the talk window, a hand-driven timeline and the tester, which calls back here
 * for its next line and to move time on. The steps read the queue's length to tell how far the
 * talk has come.
 */
using Tarnel.Fadv;
using static Tarnel.FadvTester.LuaData.CmdType;

namespace Tarnel;

[Page("Interface", "Talk on a timeline", "A timeline's markers pull lines of talk, and a click goes on.",
    Frame = PageFrame.Screen)]
public sealed class FadvTesterPage : GamePage
{
    /// <summary>
    /// The counts in Steps rest on this order: of seven entries, 5 are left once Maud has spoken, 4
    /// after the next line and 1 after her second.
    /// </summary>
    private readonly Queue<FadvTester.LuaData> _lines = new(
    [
        new(ConnectTimeline), new(Talk, "Maud@@The lamps want oil."), new(Talk, "Nobody answers."),
        new(ConnectTimeline), new(ConnectTimeline), new(Talk, "Maud@@Then I shall go myself."), new(ConnectTimeline),
    ]);

    private FadvTester _tester = null!;

    public override IEnumerable<PageStep> Steps =>
    [
        Check("The first marker holds the timeline", () => _tester.IsPaused && _lines.Count == 5),
        Step("A line without a speaker", "pause 0.3", "tap 960 500"),
        Check("It is shown", () => _tester.IsPaused && _lines.Count == 4),
        Step("On to the next marker", "pause 0.3", "tap 960 500"),
        Check("It holds again", () => _tester.IsPaused && _lines.Count == 1),
    ];

    protected override async Task OnLoadAsync()
    {
        var window = await CreateAsync("views/UIAdvTalkWindow", Object);
        var player = Object.Add<TimelinePlayer>();
        player.IsManual = true;
        player.Source = new Timeline { Length = 2 }
            .Add(new Track { Name = "talk" }.Add(new WaitMarker { Time = 0.5 }).Add(new FadvTalkSignal { Time = 1.5 }));
        player.Bind("talk", Object);
        _tester = Object.Add<FadvTester>();
        _tester.UIAdvTalkWindow = window.Get<UIAdvTalkWindow>();
        _tester.MarkerAction = () => _lines.TryDequeue(out var line) ? line : null;
        _tester.UpdateAction = () =>
        {
            // The old time is kept first, because the second argument below already sets the new
            // one before the call.
            var from = player.Time;
            player.SendMarkers(from, player.Time = from + World.FrameTime);
        };
    }
}
