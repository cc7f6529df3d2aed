using System.Text.Json;
using Tarnel.Master;
using Tarnel.Server;
using Tarnel.Server.Players;
using Tarnel.Server.Rooms;
using Tarnel.Server.Routes;
using Tarnel.Server.Rules;

namespace Tarnel.Tests.Server;

/// <summary>
/// The routes on the shipped content without a wire and a database, so that a request can be tried thousands of times
/// from the same state. Luck is the same in each.
/// </summary>
sealed class RouteBench : IDisposable
{
    private static readonly DateTimeOffset Noon = new(2030, 5, 6, 12, 0, 0, TimeSpan.Zero);

    private readonly BuiltInContent _content = new(ContentFolder.OfProgram());
    private readonly Dictionary<long, byte[]> _players = [];
    private readonly RankingBoards _rankings;
    private readonly RoomTickets _tickets = new(new ManualTime { Now = Noon });
    private readonly MultiRooms _rooms;

    public RouteBench()
    {
        Master = Masters.OpenedOnDemand(
            new TableReader(_content, TableSettings.Load(Path.Combine(AppContext.BaseDirectory, "settings"))));
        Documents = new(_content);
        _rankings = new(() => _players.Keys);
        _rooms = new(room => Inside.GetValueOrDefault(room, []), () => null);
    }

    /// <summary>Who is in which room of co-op play.</summary>
    public Dictionary<string, long[]> Inside { get; } = [];

    public long Now { get; } = Noon.ToUnixTimeSeconds();
    public Masters Master { get; }
    public Documents Documents { get; }

    public void AddVeteran(long userId) => Keep(StartingAccount.Create(
        userId, "EU", Now, Master, new Random(1), PlayerStart.Veteran));

    /// <summary>A copy: what is changed in it is kept only by <see cref="Keep"/>.</summary>
    public Player? Look(long userId) => _players.TryGetValue(userId, out var saved) ? ApiJson.Read<Player>(saved)
        : Documents.StandIns.FirstOrDefault(one => one.userId == userId) is not { } standIn ? null
        : Keep(standIn.Create(Master, Now));

    public Player Keep(Player player)
    {
        _players[player.userId] = JsonSerializer.SerializeToUtf8Bytes(player, ApiJson.Sparse);
        return player;
    }

    /// <summary>Forgets what the request has changed.</summary>
    public Outcome Try(long userId, string route, byte[] request)
    {
        var session = new PlayerSession(Look, () => _players.Keys);
        var call = new Call(session.Find(userId)!, Now, session, Master, new Random(1))
        {
            Documents = Documents, Rankings = _rankings, RoomTickets = _tickets, MultiRooms = _rooms,
        };
        try
        {
            var answer = Route.All[route.TrimStart('/')].Answer(request, call);
            return new(ErrorCode.None, null, answer, [.. session.Players]);
        }
        catch (Refused refused)
        {
            return new(refused.Code, refused.Message, [], []);
        }
        catch (Exception e)
        {
            return new(null, e.ToString(), [], []);
        }
    }

    public T Do<T>(long userId, string route, RequestPayload request) where T : ResponsePayload
    {
        var outcome = Try(userId, route, ApiJson.Write(request));
        Assert.True(outcome.Code == ErrorCode.None, $"{route}: {outcome.Code} {outcome.Why}");
        foreach (var player in outcome.Players) Keep(player);
        return ApiJson.Read<T>(outcome.Answer);
    }

    public void Dispose() => _content.Dispose();
}

/// <param name="Code">Null where the route has crashed.</param>
/// <param name="Players">All that an accepted request has looked at, as they are then.</param>
sealed record Outcome(ErrorCode? Code, string? Why, byte[] Answer, Player[] Players);
