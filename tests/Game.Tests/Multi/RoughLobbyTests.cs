/*
 * Lets two or three games tap about in lobby and rooms at random, with roads cut or delayed and
 * programs paused. After each act the games step on a little, and an error in the log that is no
 * message to the player fails the test. When the acts are over the games get time to settle, those
 * in the same room must show the same seats, and each player in turn has to find home while
 * StepOthers keeps the rest going. A failure prints the last notes of each player's diary.
 */
using System.Text.RegularExpressions;
using Tarnel.Tests.Screens;

namespace Tarnel.Tests.Multi;

public sealed partial class RoughLobbyTests : IDisposable
{
    private const int Acts = 80;

    /// <summary>
    /// Tried by 18 acts in 100, ahead of a tap at random.
    /// </summary>
    private static readonly string[] Wanted =
    [
        "UIGenericModal/positiveButton", "readyButton/button", "UIMultiRoomListModal/rooms/cell0", "roomListButton",
    ];

    private static readonly string[] OutOfScenes =
        ["UIAdvSkipDialog/skipButton", "UIAdvMenuView/skipButton", "UIAdvMenuView/menuButton"];

    /// <summary>
    /// Filled by the test itself, since the seed decides how many games there are.
    /// </summary>
    private Together _games = null!;
    private Player[] _players = [];

    /// <summary>One by default; LOBBY_SEEDS=100-150 hunts with those.</summary>
    public static TheoryData<int> Seeds() =>
        Environment.GetEnvironmentVariable("LOBBY_SEEDS")?.Split('-').Select(int.Parse).ToArray() is [var from, var to]
            ? [.. Enumerable.Range(from, to - from + 1)]
            : [1];

    public void Dispose() => _games.Dispose();

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Whatever_they_do_in_a_room_all_see_the_same_and_find_home(int seed)
    {
        var random = new Random(seed);
        // Capturing begins before the games are made, so errors from their start count too.
        using var log = Log.Capture();
        _games = new Together(random.Next(2, 4), withServer: true);
        _games.Gather();
        _players = [.. Enumerable.Range(0, _games.Count).Select(i => _games.In(i, () => new Player(_games[i])))];
        try
        {
            for (var act = 0; act < Acts; act++)
            {
                var i = random.Next(_games.Count);
                _games.In(i, () => Act(i, random));
                // A third of the time 0 to 3 steps, otherwise 0 to 39, so acts also fall into the
                // middle of what the last one began.
                _games.Step(random.Next(random.Next(3) == 0 ? 4 : 40));
                Assert.Null(Surprises(log).FirstOrDefault());
            }
            // Messages still under way get these steps to arrive; before that the games may
            // rightly differ.
            _games.Step(600);
            AssertAllSeeTheSame();
            for (var i = 0; i < _games.Count; i++)
            {
                _games.In(i, () => _players[i].GoHome(() => StepOthers(i)));
                Assert.False(_games.In(i, () => Roomnet.InRoom), $"{i + 1} is still in a room");
            }
            Assert.Null(Surprises(log).FirstOrDefault());
        }
        catch (Exception e)
        {
            var diaries = _players.SelectMany(
                (player, i) => player.Diary.TakeLast(40).Select(note => $"{i + 1}: {note}"));
            Assert.Fail(string.Join('\n', [e.Message, .. Surprises(log), .. diaries]));
        }
    }

    private void Act(int i, Random random)
    {
        var (player, road) = (_players[i], _games.RoadOf(i));
        // An arm whose condition fails passes on to the next that fits. A 30 first tries a wanted
        // button, then goes to the lobby if the player is at home, and otherwise ends in the
        // random taps below. The condition with TapOneOf does the tapping itself.
        switch (random.Next(100))
        {
            case < 12: player.Escape(); return;
            case < 16: player.Pause(random.Next(120)); return;
            case < 18:
                player.Note("is cut off");
                road.Cut();
                return;
            case < 22:
                // The first draw is 0 or 1, so half the time the delay is taken away and otherwise
                // it is below 1.
                road.Delay = random.Next(2) * random.NextDouble();
                player.Note($"delay {road.Delay:0.00}");
                return;
            case < 40 when player.TapOneOf(Wanted): return;
            case < 60 when player.IsAtHome:
                player.Note("to the lobby");
                _games[i].World.Messages.Publish(new OutGameTransition(UIIndex.MultiTop));
                return;
        }
        var touchable = player.Touchable();
        // One time in four there are two taps without a step between. Both choose from the same
        // list, so the first may have destroyed what the second picks, hence the check before the
        // tap.
        for (var taps = random.Next(4) == 0 ? 2 : 1; taps > 0 && touchable.Count > 0; taps--)
        {
            var element = touchable[random.Next(touchable.Count)];
            if (!element.IsDestroyed) player.Tap(element);
        }
    }

    /// <summary>They let nobody wait for them in a scene.</summary>
    private bool StepOthers(int own)
    {
        for (var i = 0; i < _games.Count; i++)
        {
            if (i == own) continue;
            _games.In(i, () =>
            {
                // In a battle they tap the skip or menu buttons of a scene; where there is none,
                // or on another screen, they pause.
                if (_games[i].Screen != "Battle" || !_players[i].TapOneOf(OutOfScenes)) _players[i].Pause(10);
            });
        }
        return false;
    }

    private void AssertAllSeeTheSame()
    {
        // A player outside a room, or whose waiting room is not built yet, gives an empty pair.
        // These fall into one group with equal seats and so pass.
        var seen = Enumerable.Range(0, _games.Count).Select(i => _games.In(i, () => Roomnet.InRoom
            && _games[i].World.Scenes.All<UIMultiWaitingRoomView>().SingleOrDefault() is { HasEntity: true } view
                ? (_games[i].Get<UserInfo>().currentMultiInfo.room?.room.number,
                    Seats: string.Join(' ', view.entity.playes.Select(seat => seat.playerStatus)))
                : default));
        foreach (var room in seen.GroupBy(it => it.number)) Assert.Single(room.Select(it => it.Seats).Distinct());
    }

    /// <summary>
    /// Read from the log afresh at each call. A line starting like "[A1-2]" is what a player is
    /// told and does not count.
    /// </summary>
    private static IEnumerable<string> Surprises(Log.LogCapture log) => log.Lines
        .Where(line => line.Level == LogLevel.Error && !ToldError().IsMatch(line.Text)).Select(line => line.ToString());

    /// <summary>What the player is told.</summary>
    [GeneratedRegex(@"^\[(Server \w+|KestLib \w+|Client \w+|[A-Z]\d+-\d+)\]")]
    private static partial Regex ToldError();
}
