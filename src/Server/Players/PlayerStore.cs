using System.Text.Json;

namespace Tarnel.Server.Players;

/// <summary>Names one operation of a client: sent again under the same message id it is the same operation.</summary>
/// <param name="Request">
/// Tells apart two operations whose ids meet by chance: ids start anew at each sign-in.
/// </param>
public sealed record Operation(long MessageId, byte[] Request);

/// <summary>Keeps the players' documents, and the answers of operations that changed them.</summary>
/// <param name="makeStandIn">Makes a made-up player that nothing has changed yet, and so isn't stored.</param>
public sealed class PlayerStore(Database database, Func<long, Player?>? makeStandIn = null)
{
    private const int KeptAnswers = 20, Newest = 30;

    private readonly Dictionary<long, (Player Player, byte[] Saved)> _loaded = [];

    /// <summary>The player of a platform account, made at the first sign-in.</summary>
    public long SignIn(long platformId, Func<long, Player> create)
    {
        lock (database.Gate)
        {
            if (Find(platformId) is { } known)
            {
                database.Execute("DELETE FROM answer WHERE user_id = $1", known);
                return known;
            }
            long id = 0;
            database.Transact(() =>
            {
                database.Execute("INSERT INTO player (platform_id, document) VALUES ($1, '')", platformId);
                id = Find(platformId)!.Value;
                database.Execute("UPDATE player SET document = $1 WHERE user_id = $2", Write(create(id)), id);
            });
            return id;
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
    public byte[] Run(long userId, Operation operation, Func<PlayerSession, byte[]> work)
    {
        lock (database.Gate)
        {
            return AnswerTo(userId, operation) ?? Keep(work, answer => Remember(userId, operation, answer));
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
        database.Execute("DELETE FROM player WHERE user_id = $1", userId);
    }

    private IEnumerable<long> NewestIds() => JsonSerializer.Deserialize<long[]>((string)database.Row(
        "SELECT json_group_array(user_id) FROM (SELECT user_id FROM player ORDER BY user_id DESC LIMIT $1)",
        Newest)![0])!;

    private void Remember(long userId, Operation operation, byte[] answer)
    {
        database.Execute(
            "INSERT OR REPLACE INTO answer (user_id, message_id, request, body) VALUES ($1, $2, $3, $4)",
            userId, operation.MessageId, operation.Request, answer);
        database.Execute(
            "DELETE FROM answer WHERE user_id = $1 AND message_id <= $2", userId, operation.MessageId - KeptAnswers);
    }

    private byte[]? AnswerTo(long userId, Operation operation) =>
        (byte[]?)database.Row(
            "SELECT body FROM answer WHERE user_id = $1 AND message_id = $2 AND request = $3",
            userId, operation.MessageId, operation.Request)?[0];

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
