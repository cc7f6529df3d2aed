/*
 * Runs several complete games in one process, joined by delayed roads, and measures how far their
 * pictures of one battle differ, what each sends, and how much damage the players do. Begin brings
 * the games into a room and a battle, then Fight and DamageByHand step them frame by frame. Work
 * on a game goes through In, which enters its world first, because statics such as
 * BattleManager.Instance are read there. Tasks move on only while the games are stepped, so Await
 * and Until step all of them while they wait.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Models;
using Tarnel.Repositories;
using Tarnel.Tests.Battle;

namespace Tarnel.Bench;

/// <summary>
/// Three games fight one battle, with 150 to 200 ms from one to the other. The first is the room's master.
/// </summary>
internal static class RoomBattles
{
    private const long Gloamwood = 210010001105;
    private const int Players = 3, Frames = 60 * 60, RestingFrames = 18;
    private const string Party = "pinfo";

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var (hub, roads, games) = (TwinRoad.CreateHub(), new CountingRoad[Players], new VeteranGame[Players]);
        // A message passes two roads, its sender's and its receiver's: 2 x 75 ms at least, 2 x 100
        // ms with full jitter.
        for (var i = 0; i < Players; i++)
            games[i] = new(road: roads[i] = new(new TwinRoad(hub) { Delay = 0.075, Jitter = 0.025 }));
        try
        {
            Begin(games);
            // Leaves out what joining the room and starting the battle have sent.
            Array.ForEach(roads, road => road.Sent = 0);
            var farthest = Fight(games, out var seconds);
            // Read before DamageByHand steps the same games again, which would add to the counts.
            var (sent, sentByGuests) = (roads[0].Sent, roads.Skip(1).Max(road => road.Sent));
            return
            [
                ("a fighter and its mirror, 0.3 s after both have come to rest, metres apart", farthest, 0.5),
                ("what the master of a room sends, KB a second", sent / seconds / 1000, 30),
                ("what a guest sends", sentByGuests / seconds / 1000, 30),
                ("damage of three good players, against that of one with companions", DamageByHand(games) / Alone(), 3),
            ];
        }
        finally
        {
            // Backwards, so that the room's master goes last.
            for (var i = Players - 1; i >= 0; i--) games[i].Dispose();
        }
    }

    /// <summary>Each with his party for rooms.</summary>
    public static void Begin(VeteranGame[] games, long chapterId = Gloamwood)
    {
        // One after another: the first game is inside before the second connects, so it creates
        // the room and the others join it. All games are stepped during each wait.
        foreach (var (i, game) in games.Index())
        {
            In(game, () => Roomnet.Client.Connect(new() { appId = $"{i}" }));
            Until(games, () => In(game, () => Roomnet.Client.State) == RoomClientState.Connected);
            In(game, () => Roomnet.Client.JoinOrCreateRoom("room", new() { MaxPlayers = games.Length }));
            Until(games, () => In(game, () => Roomnet.InRoom));
            var parties = game.Get<MultiPartyRepository>();
            Await(games, In(game, parties.LoadAsync));
            In(game, () => Roomnet.CurrentRoom!.SetLocalPlayerProperty(
                Party, MultiPartyInfo.CreateFrom(parties.GetCurrentParty()!).Pack()));
        }
        // A second of game time for the parties to reach the other players, whose games unpack
        // them at the start of the battle.
        for (var i = 0; i < 60; i++) Step(games);
        // The start is called in all games before any of them is awaited, as they begin together.
        Await(games, Task.WhenAll([.. games.Select(game => In(game, () =>
            game.Container.Create<QuickBattle>().StartTogetherAsync(
                chapterId, one => MultiPartyInfo.Unpack(one.Properties[Party] as byte[]), asksServer: false)))]));
        foreach (var game in games)
        {
            var quest = game.Get<UserInfo>().currentQuestInfo;
            quest.stories!.Clear();
            quest.AutoMode = BattleAutoMode.AUTO;
        }
        // Callers can rely on a running battle in each game from here on.
        Until(games, () => games.All(game =>
            In(game, () => BattleManager.Instance is { Paused: false, InQuest: true })));
    }

    /// <summary>Enemies that can't fall keep all of them busy.</summary>
    private static float Fight(VeteranGame[] games, out float seconds)
    {
        var farthest = 0f;
        var last = new Dictionary<UnitController, (Vector3 Place, int Frames)>();
        // Taken once, so the same units are followed throughout; with so much health none should
        // drop out.
        var fighters = games.Select(game => In(game, Fighters)).ToArray();
        foreach (var unit in fighters.SelectMany(all => all.Values))
            unit.Parameters.Origin.StatusData.Hp = unit.Parameters.Current.StatusData.Hp = 10_000_000;
        for (var frame = 0; frame < Frames; frame++)
        {
            Step(games);
            foreach (var unit in fighters.SelectMany(all => all.Values))
            {
                // Rest means exactly the same position as in the frame before. Any movement sets
                // the count back to 0.
                var hasRested = last.TryGetValue(unit, out var before) && before.Place == unit.Position;
                last[unit] = (unit.Position, hasRested ? before.Frames + 1 : 0);
            }
            // A second loop, because a pair can be compared only when the counts of both are up to
            // date.
            foreach (var (name, own) in fighters.SelectMany(all => all))
            {
                if (own.DisableParametersUpdate || !own.Object.IsActive) continue;
                // The smaller count passes 18 once per rest, so a pair is measured at that moment
                // and not again until one has moved. With counts of 40 and 18 it is measured; a
                // frame later, at 41 and 19, it isn't. 18 frames are 0.3 s.
                foreach (var mirror in fighters.Select(all => all[name]).Where(mirror => mirror != own))
                {
                    // The last of the two to come to rest has had its time.
                    if (Math.Min(last[own].Frames, last[mirror].Frames) != RestingFrames) continue;
                    farthest = Math.Max(farthest, Vector3.Distance(mirror.Position, own.Position));
                }
            }
        }
        // Game time, at 60 steps a second: 3,600 frames are 60 s, however long they took to
        // compute.
        seconds = Frames / 60f;
        return farthest;
    }

    /// <summary>
    /// The yardstick for the damage: the same chapter without a room, played by one player for as
    /// many frames.
    /// </summary>
    private static float Alone()
    {
        VeteranGame[] game = [new()];
        using var own = game[0];
        Await(game, In(own, () => own.Container.Create<QuickBattle>().StartAsync(Gloamwood, asksServer: false)));
        own.Get<UserInfo>().currentQuestInfo.stories!.Clear();
        Until(game, () => In(own, () => BattleManager.Instance is { Paused: false, InQuest: true }));
        return DamageByHand(game);
    }

    /// <summary>In a minute, on enemies that can't fall, by players who can't either.</summary>
    private static float DamageByHand(VeteranGame[] games)
    {
        // One player per game, kept for all frames.
        var players = games.Select(_ => new GoodPlayer()).ToArray();
        foreach (var game in games)
        {
            In(game, () => BattleManager.Instance!.AutoMode = BattleAutoMode.SEMI_AUTO);
            foreach (var unit in In(game, Fighters).Values)
                unit.Parameters.Origin.StatusData.Hp = unit.Parameters.Current.StatusData.Hp = 100_000_000;
        }
        var before = Health();
        for (var frame = 0; frame < Frames; frame++)
        {
            foreach (var (i, game) in games.Index()) In(game, () => players[i].Play(BattleManager.Instance!));
            Step(games);
        }
        // Summed as long, since 22 enemies with 100,000,000 each would already exceed an int.
        return before - Health();

        // Its room's master keeps it.
        long Health() => In(games[0], () => BattleManager.Instance!.Enemies.Sum(enemy => (long)enemy.CurrentHp));
    }

    /// <summary>By a name that is the same in all games.</summary>
    private static Dictionary<string, UnitController> Fighters()
    {
        // Has to be called inside In. A name that occurs twice makes ToDictionary throw, and Fight
        // needs each name in all games.
        var battle = BattleManager.Instance!;
        return battle.Party.Select(team => ($"team {team.TeamId}", (UnitController)team.ActiveMember.Ctrl!))
            .Concat(battle.Enemies.Select(enemy => (enemy.UniqueId, (UnitController)enemy.Ctrl!))).ToDictionary();
    }

    public static void Step(VeteranGame[] games)
    {
        foreach (var game in games) In(game, () => game.World.Step(draw: false));
    }

    /// <summary>
    /// Checks before it steps, so a condition that already holds costs no frame. The limit of 7,200
    /// frames is two minutes of game time.
    /// </summary>
    public static void Until(VeteranGame[] games, Func<bool> holds)
    {
        for (var frame = 0; !holds(); frame++)
        {
            if (frame == 60 * 120) throw new TimeoutException("The players don't get together");
            Step(games);
        }
    }

    private static void Await(VeteranGame[] games, Task work)
    {
        Until(games, () => work.IsCompleted);
        // A failed task counts as completed too; this throws its exception here.
        work.GetAwaiter().GetResult();
    }

    public static void In(VeteranGame game, Action work)
    {
        using (game.World.Enter()) work();
    }

    /// <summary>
    /// With a method that returns a task, the world is left as soon as the task is handed back, not
    /// when it ends.
    /// </summary>
    public static T In<T>(VeteranGame game, Func<T> work)
    {
        using (game.World.Enter()) return work();
    }

    /// <summary>Counts the bytes that its player sends.</summary>
    private sealed class CountingRoad(IRoomRoad road) : IRoomRoad
    {
        public long Sent { get; set; }

        public IRoomLink Open(ApiSchema.Struct.RoomnetConfig config) => new Link(this, road.Open(config));

        private sealed class Link(CountingRoad counter, IRoomLink link) : IRoomLink
        {
            public DisconnectCause End => link.End;

            public void Send(ReadOnlyMemory<byte> frame)
            {
                // Counts whole frames on their way out; received ones pass uncounted.
                counter.Sent += frame.Length;
                link.Send(frame);
            }

            public bool TryReceive(out ReadOnlyMemory<byte> frame) => link.TryReceive(out frame);
            public Task WhenReadyAsync() => link.WhenReadyAsync();
            public void Close() => link.Close();
        }
    }
}
