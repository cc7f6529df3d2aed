/*
 * Counts what a player owns from two sides, the server's stored document and the game's loaded
 * repositories, and lists where two counts disagree. OfServer and OfClient write the same kind
 * names, such as "item 5" or "character 7, exp"; a name changed in one alone would show up as two
 * differences. DifferencesFrom compares everything, DisagreementsWith only the sorts that occur on
 * this side.
 */
using Tarnel.Master;
using Tarnel.Server;
using Owner = Tarnel.Server.Players.Player;

namespace Tarnel.Tests.Screens;

/// <summary>A kind of things of which there isn't as much as there should be.</summary>
sealed record Difference(string Kind, long Count, long Expected)
{
    public override string ToString() => $"{Kind}: {Count}, not {Expected}";
}

/// <summary>What a player owns, counted by kind, so that two counts can be held against each other.</summary>
sealed class Totals : SortedDictionary<string, long>
{
    /// <summary>What the server has stored in that data folder, whether it runs or not.</summary>
    public static Totals OfServer(string directory)
    {
        var (player, totals) = (Read(Path.Combine(directory, "server")), new Totals());
        // Without a stored player the count is empty, which reads as zero of everything.
        if (player is null) return totals;
        totals["gems"] = player.gem.freeAmount + player.gem.chargeAmount;
        foreach (var point in player.points) totals.Add($"wallet {point.masterPointId}", point.quantity, 0);
        foreach (var item in player.items) totals.Add($"item {item.masterItemId}", item.quantity, 0);
        totals["characters"] = player.characters.Count;
        foreach (var one in player.characters) totals.Add($"character {one.masterCharacterId}", 1, one.exp);
        foreach (var one in player.equipments) totals.Add($"piece {one.masterEquipmentId}", 1, one.exp);
        foreach (var one in player.memoryGems) totals.Add($"memory gem {one.masterMemoryGemId}", 1, one.exp);
        // Set instead of added: only that the person is known counts, not the level.
        foreach (var one in player.linkLevels) totals[$"person {one.masterIdentityId}"] = 1;
        foreach (var one in player.questChapters.Where(it => it.clearCount > 0))
            totals[$"chapter {one.masterQuestChapterId}"] = 1;
        return totals;
    }

    /// <summary>What the game shows; only what it has loaded.</summary>
    public static Totals OfClient(TestGame game)
    {
        var (totals, points) = (new Totals(), game.Get<PointRepository>());
        if (points.Initialized)
        {
            // Gems lie among the points too, so the loop below leaves them out; otherwise they
            // would count a second time as a wallet.
            totals["gems"] = points.GetGemSync()!.CurrentQuantity;
            foreach (var point in points.GetsSync(it => it != points.GetGemSync()))
                totals.Add($"wallet {point.MasterPointId}", point.CurrentQuantity, 0);
        }
        // Wallets are shown among the items too.
        if (game.Get<ItemRepository>() is { Initialized: true } items)
            foreach (var item in items.GetsSync(it => game.Get<Masters>().Point.Find(it.MasterId) is null))
                totals.Add($"item {item.MasterId}", item.Quantity, 0);
        if (game.Get<CharacterRepository>() is { Initialized: true } characters)
        {
            totals["characters"] = characters.GetsSync().Count;
            foreach (var one in characters.GetsSync())
                totals.Add($"character {one.MasterCharacterId}", 1, one.CurrentExp);
        }
        if (game.Get<EquipmentRepository>() is { Initialized: true } pieces)
            foreach (var one in pieces.GetsSync()) totals.Add($"piece {one.MasterEquipmentId}", 1, one.CurrentExp);
        if (game.Get<MemoryGemRepository>() is { Initialized: true } gems)
            foreach (var one in gems.GetsSync()) totals.Add($"memory gem {one.MasterMemoryGemId}", 1, one.CurrentExp);
        if (game.Get<UserLinkLevelRepository>() is { Initialized: true } people)
            foreach (var one in people.GetsSync()) totals[$"person {one.MasterIdentityId}"] = 1;
        return totals;
    }

    /// <summary>
    /// Takes the kinds of both sides, so one that is missing on either counts as 0 there: three of
    /// "item 5" here and none there give Count 3 and Expected 0.
    /// </summary>
    public Difference[] DifferencesFrom(Totals other) =>
        [.. Keys.Union(other.Keys).Select(kind => new Difference(kind, this[kind, 0], other[kind, 0]))
            .Where(difference => difference.Count != difference.Expected)];

    /// <summary>The same for the kinds of things of which there are any here, as the other may not know all.</summary>
    public Difference[] DisagreementsWith(Totals other)
    {
        // The sort is the first word: "item 5" gives "item" and "character 7, exp" gives
        // "character", but "characters" is a sort of its own. Chapters, which only OfServer
        // counts, thus drop out when a client's count is compared with a server's.
        var known = Keys.Select(Sort).ToHashSet();
        var same = new Totals();
        foreach (var (kind, count) in other.Where(it => known.Contains(Sort(it.Key)))) same[kind] = count;
        return DifferencesFrom(same);

        static string Sort(string kind) => kind.Split(' ')[0];
    }

    private long this[string kind, long none] => TryGetValue(kind, out var count) ? count : none;

    /// <summary>
    /// Sums up equal things: two of character 7 with 100 and 50 exp give "character 7" 2 and
    /// "character 7, exp" 150. Zeros get no entry.
    /// </summary>
    private void Add(string kind, long count, long exp)
    {
        if (count != 0) this[kind] = this[kind, 0] + count;
        if (exp != 0) this[kind + ", exp"] = this[kind + ", exp", 0] + exp;
    }

    // The server holds its file alone, so a copy is read.
    private static Owner? Read(string folder)
    {
        using var copy = new TemporaryFolder();
        // SQLite may still keep the latest writes in the -wal file, so it is copied along when
        // there is one.
        foreach (var file in (string[])["server.db", "server.db-wal"])
        {
            if (File.Exists(Path.Combine(folder, file)))
                File.Copy(Path.Combine(folder, file), Path.Combine(copy.Path, file));
        }
        // Declared after the folder and so disposed before it, which closes the file first.
        using var database = new Database(Path.Combine(copy.Path, "server.db"));
        return database.Row("SELECT document FROM player ORDER BY user_id DESC LIMIT 1") is [byte[] document]
            ? ApiJson.Read<Owner>(document)
            : null;
    }
}
