using Tarnel.Engine.Driving;
using Tarnel.Server;

namespace Tarnel.Tests.Multi;

/// <summary>
/// Several whole games that meet in one hub, stepped in turn on one thread. Whatever touches a game's objects or starts
/// work in it runs inside <see cref="In"/>.
/// </summary>
sealed class Together : IDisposable
{
    private readonly TestGame[] _games;
    private readonly TwinRoad[] _roads;
    private readonly bool _overNetwork;

    /// <param name="withServer">They share the first one's server, and its rooms ask for that server's tickets.</param>
    /// <param name="overNetwork">They reach those rooms by web sockets, which takes real time.</param>
    public Together(int players = 3, bool withServer = false, bool overNetwork = false)
    {
        withServer |= _overNetwork = overNetwork;
        _games = new TestGame[players];
        _roads = new TwinRoad[players];
        var hub = withServer ? null : TwinRoad.CreateHub();
        for (var i = 0; i < players; i++)
        {
            _games[i] = new TestGame(withServer && i == 0, host => host with
            {
                LocalServer = _games[0]?.Server?.Address ?? host.LocalServer,
                ServerControl = _games[0]?.Server ?? host.ServerControl,
                RoomRoad = overNetwork ? null : _roads[i] = new TwinRoad(hub ??= ServerOf(host).Rooms),
            });
        }

        LocalServer ServerOf(GameHost host) => _games[0]?.Server ?? (LocalServer)host.ServerControl!;
    }

    public TestGame this[int player] => _games[player];
    public int Count => _games.Length;

    /// <summary>This player's game stands still, as one does that has too much to do.</summary>
    public int? Stuck { get; set; }

    /// <summary>All players' lines to the hub: slow ones, or lost ones.</summary>
    public TwinRoad RoadOf(int player) => _roads[player];

    /// <summary>All in the same room, in which the first is the master.</summary>
    public void EnterRoom(string name = "room", int maxPlayers = 3)
    {
        for (var i = 0; i < Count; i++)
        {
            Connect(i, name);
            In(i, () => Roomnet.Client.JoinOrCreateRoom(name, new() { MaxPlayers = maxPlayers }));
            Until(i, () => Roomnet.InRoom);
        }
        for (var i = 0; i < Count; i++) Until(i, () => Roomnet.Players.Count == Count);
    }

    /// <summary>With a ticket for a room.</summary>
    public void Connect(int player, string room = "room")
    {
        var config = _games[0].Server?.RoomTickets.Issue(player + 1, room) ?? new() { appId = $"{player + 1}" };
        In(player, () => Roomnet.Client.Connect(config));
        Until(player, () => Roomnet.Client.State == RoomClientState.Connected);
    }

    public void In(int player, Action work)
    {
        using (_games[player].World.Enter()) work();
    }

    public T In<T>(int player, Func<T> work)
    {
        using (_games[player].World.Enter()) return work();
    }

    /// <summary>A frame of each, in their order.</summary>
    public void Step(int frames = 1)
    {
        for (; frames > 0; frames--)
        {
            for (var i = 0; i < Count; i++)
            {
                if (i != Stuck) In(i, () => _games[i].World.Step(draw: false));
            }
            if (_overNetwork) SpinWait.SpinUntil(() => false, millisecondsTimeout: 1);
        }
    }

    /// <summary>Steps all until it holds for that player's game.</summary>
    public void Until(int player, Func<bool> condition, int mostFrames = 600)
    {
        // What comes over the network takes its time, however many frames pass meanwhile.
        var latest = Environment.TickCount64 + (_overNetwork ? 60_000 : 0);
        for (var frames = 0; !In(player, condition); frames++)
        {
            Assert.True(frames < mostFrames || Environment.TickCount64 < latest,
                $"It doesn't come to that within {mostFrames} frames");
            Step();
        }
    }

    /// <summary>Steps all until a player's work has ended, and ends as it does.</summary>
    public void Await(int player, Func<Task> start, int mostFrames = 3600)
    {
        var work = In(player, start);
        Until(player, () => work.IsCompleted, mostFrames);
        work.GetAwaiter().GetResult();
    }

    /// <summary>Plays the steps of a drive in one of the games, while the others go on.</summary>
    public void Drive(int player, params string[] steps)
    {
        using var driver = In(player, () => new Driver(_games[player].World, new ObjectStage(_games[player].World)));
        Await(player, () => driver.Play(DriveScript.Parse(string.Join('\n', steps))), mostFrames: 20_000);
    }

    public void Dispose()
    {
        // Each is the outer world of the next.
        for (var i = Count - 1; i >= 0; i--) _games[i].Dispose();
    }
}
