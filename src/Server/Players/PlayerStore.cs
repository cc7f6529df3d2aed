using System.Text.Json;

namespace Tarnel.Server.Players;

/// <summary>
/// Names one operation of a client: sent again under the same message id it is the same operation. The ids begin anew at
/// each sign-in and rise from there.
/// </summary>
/// <param name="Request">Tells apart two operations of one id, of which only the first is honest.</param>
/// <param name="SignedAt">Unix seconds, as the client knows them from the server.</param>
public sealed record Operation(long MessageId, byte[] Request, long SignedAt);

/// <summary>Keeps the players' documents, and the answers of operations that changed them.</summary>
/// <param name="makeStandIn">Makes a made-up player that nothing has changed yet, and so isn't stored.</param>
public sealed class PlayerStore(Database database, Func<long, Player?>? makeStandIn = null)
{
    /// <summary>Seconds by which a client's clock may be wrong, such as one in another time zone.</summary>
    public const int ClocksDiffer = 24 * 60 * 60;

    private const int KeptAnswers = 20, Newest = 30;

    private readonly Dictionary<long, (Player Player, byte[] Saved)> _loaded = [];

    /// <summary>The player of a platform account, made at the first sign-in.</summary>
    /// <param name="messageId">The client's further ids follow this one.</param>
    /// <param name="isAhead">Whether a new player is made before the database is locked, so that nobody waits for it.</param>
    public long SignIn(long platformId, long messageId, long now, Func<long, Player> create, bool isAhead = false)
    {
        var made = isAhead && Find(platformId) is null ? create(NextId()) : null;
        lock (database.Gate)
        {
            var id = Find(platformId);
            database.Transact(() =>
            {
                // Somebody else may have come meanwhile.
                id ??= Create(platformId, next => made?.userId == next ? made : create(next));
                database.Execute("DELETE FROM answer WHERE user_id = $1", id);
                database.Execute("REPLACE INTO sign_in VALUES ($1, $2, $3)", id, messageId, now);
            });
            return id!.Value;
        }
    }

    public long? PlatformIdOf(long userId)
    {
        lock (database.Gate)
        {
            return (long?)database.Row("SELECT platform_id FROM player WHERE user_id = $1", userId)?[0];
        }
    }

    /// <summary>Of all real players.</summary>
    public long[] UserIds()
    {
        lock (database.Gate)
        {
            var ids = database.Row("SELECT json_group_array(user_id) FROM player")![0];
            return JsonSerializer.Deserialize<long[]>((string)ids)!;
        }
    }

    /// <summary>Runs an operation and keeps all that it changed, or nothing after an exception. An operation that has
    /// already changed something is not run again: its answer comes from the store.</summary>
    /// <param name="operation">Null for a device that only looks, and counts on for another player.</param>
    public byte[] Run(long userId, Operation? operation, Func<PlayerSession, byte[]> work)
    {
        lock (database.Gate)
        {
            return operation is null
                ? Keep(work, _ => { })
                : AnswerTo(userId, operation) ?? Keep(work, answer => Remember(userId, operation, answer));
        }
    }

    /// <summary>The same for work that can be repeated without harm.</summary>
    public T Change<T>(long userId, Func<Player, T> work)
    {
        lock (database.Gate) return Keep(session => work(session.Find(userId)!), _ => { });
    }

    /// <summary>The player of a platform account, once it has signed in.</summary>
    public long? Find(long platformId)
    {
        lock (database.Gate)
        {
            return (long?)database.Row("SELECT user_id FROM player WHERE platform_id = $1", platformId)?[0];
        }
    }

    private long NextId()
    {
        lock (database.Gate) return (long)database.Row("SELECT seq + 1 FROM sqlite_sequence WHERE name = 'player'")![0];
    }

    private long Create(long platformId, Func<long, Player> create)
    {
        database.Execute("INSERT INTO player (platform_id, document) VALUES ($1, '')", platformId);
        var id = Find(platformId)!.Value;
        database.Execute("UPDATE player SET document = $1 WHERE user_id = $2", Write(create(id)), id);
        return id;
    }

    private T Keep<T>(Func<PlayerSession, T> work, Action<T> saveBeside)
    {
        var session = new PlayerSession(Load, NewestIds);
        try
        {
            var result = work(session);
            Save(session, () => saveBeside(result));
            return result;
        }
        catch
        {
            foreach (var player in session.Players) _loaded.Remove(player.userId);
            throw;
        }
    }

    private void Save(PlayerSession session, Action saveBeside)
    {
        var changed = session.Players
            .Select(player => (Player: player, Saved: Write(player)))
            .Where(now => !now.Saved.AsSpan().SequenceEqual(_loaded[now.Player.userId].Saved))
            .ToList();
        if (changed.Count == 0 && session.DeletedId is null) return;
        database.Transact(() =>
        {
            foreach (var (player, document) in changed)
            {
                var statement = Routes.StandIn.IsOne(player.userId)
                    ? "INSERT OR REPLACE INTO stand_in (document, user_id) VALUES ($1, $2)"
                    : "UPDATE player SET document = $1 WHERE user_id = $2";
                database.Execute(statement, document, player.userId);
            }
            saveBeside();
            if (session.DeletedId is { } deleted) Delete(deleted);
        });
        foreach (var now in changed) _loaded[now.Player.userId] = now;
        if (session.DeletedId is { } gone) _loaded.Remove(gone);
    }

    /// <summary>His codes and social logins go too: they would lead to the device's next player.</summary>
    private void Delete(long userId)
    {
        database.Execute("DELETE FROM login WHERE platform_id = $1", PlatformIdOf(userId)!);
        database.Execute("DELETE FROM answer WHERE user_id = $1", userId);
        database.Execute("DELETE FROM sign_in WHERE user_id = $1", userId);
        database.Execute("DELETE FROM player WHERE user_id = $1", userId);
    }

    private IEnumerable<long> NewestIds() => JsonSerializer.Deserialize<long[]>((string)database.Row(
        "SELECT json_group_array(user_id) FROM (SELECT user_id FROM player ORDER BY user_id DESC LIMIT $1)",
        Newest)![0])!;

    private void Remember(long userId, Operation operation, byte[] answer)
    {
        database.Execute(
            "INSERT INTO answer (user_id, message_id, request, body) VALUES ($1, $2, $3, $4)",
            userId, operation.MessageId, operation.Request, answer);
        database.Execute(
            "DELETE FROM answer WHERE user_id = $1 AND message_id <= $2", userId, operation.MessageId - KeptAnswers);
    }

    /// <summary>Null where it is new. A client sends one after the other, and tries none again after many more.</summary>
    private byte[]? AnswerTo(long userId, Operation operation)
    {
        if (database.Row("SELECT message_id, signed_at FROM sign_in WHERE user_id = $1", userId)
            is [long first, long signedInAt])
        {
            if (operation.SignedAt < signedInAt - ClocksDiffer)
                throw new Refused(ErrorCode.ClientTimeBadRequest, "It was signed long before this sign-in");
            var last = database.Row("SELECT max(message_id) FROM answer WHERE user_id = $1", userId)![0] as long?;
            if (operation.MessageId <= Math.Max(first, (last ?? 0) - KeptAnswers))
                throw new Refused(ErrorCode.PlaysElsewhere, "Its number has been passed");
        }
        return database.Row(
            "SELECT request, body FROM answer WHERE user_id = $1 AND message_id = $2", userId, operation.MessageId)
            is not [byte[] request, byte[] body] ? null
            : request.AsSpan().SequenceEqual(operation.Request) ? body
            : throw new Refused(ErrorCode.PlaysElsewhere, "Its number is another operation's");
    }

    private Player? Load(long userId)
    {
        if (_loaded.TryGetValue(userId, out var known)) return known.Player;
        if (DocumentOf(userId) is not { } saved) return null;
        var player = ApiJson.Read<Player>(saved);
        _loaded[userId] = (player, saved);
        return player;
    }

    private byte[]? DocumentOf(long userId) => !Routes.StandIn.IsOne(userId)
        ? (byte[]?)database.Row("SELECT document FROM player WHERE user_id = $1", userId)?[0]
        : (byte[]?)database.Row("SELECT document FROM stand_in WHERE user_id = $1", userId)?[0]
            ?? (makeStandIn?.Invoke(userId) is { } made ? Write(made) : null);

    private static byte[] Write(Player player) => JsonSerializer.SerializeToUtf8Bytes(player, ApiJson.Sparse);
}
