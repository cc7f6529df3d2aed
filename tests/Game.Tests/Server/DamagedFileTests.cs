/*
 * Damages, deletes or blocks the server database and the device vault inside a temporary folder,
 * then starts again on that folder to see what survives. Play mends the vault, runs and closes a
 * whole game, and returns the signed-in XUID, so equal results of two calls mean that the same
 * player came back. Damage returns the bytes it wrote, for comparison with what is found later.
 * The full disk and the first edition are tested on a Database that is opened directly, without a
 * game.
 */
using Tarnel.Engine.Preferences;
using Tarnel.Server;
using Tarnel.Server.Players;
using Tarnel.StandIns;

namespace Tarnel.Tests.Server;

public sealed class DamagedFileTests : IDisposable
{
    private const string DatabaseFile = "server/server.db", VaultFile = "device/vault.json";

    private readonly TemporaryFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData(DatabaseFile, 0, 300)]
    [InlineData(DatabaseFile, 4096, 20_000)]
    [InlineData(DatabaseFile, 0, 0)]
    [InlineData(VaultFile, 0, 300)]
    [InlineData(VaultFile, 0, 0)]
    public void The_player_comes_back_from_the_last_good_copy(string file, int at, int bytes)
    {
        // The first run has to end before the damage: it creates the files and the copies from
        // which the second run restores.
        var player = Play(out var wasRestored);
        Assert.False(wasRestored);
        var damaged = Damage(file, at, bytes);

        Assert.Equal(player, Play(out wasRestored));
        Assert.True(wasRestored);
        Assert.Equal(damaged, File.ReadAllBytes(In(file) + ".damaged1"));
    }

    [Fact]
    public void A_copy_that_can_not_be_renewed_forbids_neither_a_start_nor_a_proper_end()
    {
        // A directory with a child stands where the copy belongs, so a file can neither be written
        // nor moved to that path.
        foreach (var file in new[] { DatabaseFile, VaultFile })
            Directory.CreateDirectory(Path.Combine(GoodCopy.Of(In(file)), "in the way"));

        var player = Play(out _);
        Assert.Equal(player, Play(out var wasRestored));
        Assert.False(wasRestored);
        Assert.Empty(Directory.GetFiles(_folder.Path, "*.new", SearchOption.AllDirectories));
    }

    [Fact]
    public void Each_start_tells_of_a_mended_file_until_the_player_has_read_it()
    {
        Play(out _);
        Damage(VaultFile, 0, 0);
        // Nothing calls IsTold on this first result, so the second Mend has to report the same
        // event although the vault is whole again by then.
        var mended = DeviceVault.Mend(_folder.Path);

        var next = DeviceVault.Mend(_folder.Path);
        Assert.Equal(mended, next);
        next!.IsTold();
        Assert.Null(DeviceVault.Mend(_folder.Path));
    }

    [Fact]
    public void What_a_killed_server_left_beside_a_lost_database_does_not_get_into_its_copy()
    {
        var player = Play(out _);
        byte[] copy, left;
        using (var database = new Database(In(DatabaseFile)))
        {
            // The copy is read before the stray table exists, and the -wal file while the database
            // is still open, because SQLite normally removes that file when the last connection
            // closes.
            copy = File.ReadAllBytes(GoodCopy.Of(In(DatabaseFile)));
            database.Execute("CREATE TABLE stray (id)");
            left = File.ReadAllBytes(In(DatabaseFile) + "-wal");
        }
        // Whatever closing did to the copy and the log, both now stand as they were in mid-run,
        // and only the database is missing.
        File.WriteAllBytes(GoodCopy.Of(In(DatabaseFile)), copy);
        File.WriteAllBytes(In(DatabaseFile) + "-wal", left);
        File.Delete(In(DatabaseFile));

        Assert.Equal(player, Play(out var wasRestored));
        Assert.True(wasRestored);

        // It would fail if the table were there.
        using var restored = new Database(In(DatabaseFile));
        restored.Execute("CREATE TABLE stray (id)");
    }

    [Theory]
    [InlineData(DatabaseFile)]
    [InlineData(VaultFile)]
    public void Without_a_good_copy_the_start_is_refused_and_the_file_stays(string file)
    {
        Play(out _);
        var damaged = Damage(file, 0, 300);
        // Damage adds the folder itself, so the copy's path is derived from the relative name.
        Damage(GoodCopy.Of(file), 0, 300);

        // One expression serves both cases: a damaged vault throws in Mend, while an intact one
        // yields null and lets the right side open the database.
        Assert.Throws<DamagedFileException>(
            () => DeviceVault.Mend(_folder.Path) ?? new Database(In(file)).RestoredFrom);
        Assert.Equal(damaged, File.ReadAllBytes(In(file)));
    }

    [Fact]
    public void A_full_disk_is_told_loses_nothing_and_the_same_operation_is_done_once_there_is_room()
    {
        using var database = new Database(In("full.db"));
        var players = new PlayerStore(database);
        var id = players.SignIn(1, messageId: 1, now: 1, id => new Player { userId = id });
        // SQLite does not set the limit below the present size, so the file merely can not grow
        // any more.
        database.Execute("PRAGMA max_page_count = 1");
        var operation = new Operation(2, [1], SignedAt: 1);

        var refused = Assert.Throws<Refused>(() => players.Run(id, operation, Grow));
        Assert.Equal(ErrorCode.CanNotSave, refused.Code);
        Assert.Throws<Refused>(() => database.Execute("INSERT INTO login VALUES ('', 1, '', 1, zeroblob(100000), 0, 0)"));
        // The region is still empty, so the refused Grow left no trace in the player either.
        Assert.Empty(players.Change(id, player => player.region));

        database.Execute("PRAGMA max_page_count = 100000");
        // Both calls answer [7], but the length of 100,000 instead of 200,000 shows that Grow took
        // effect once for the same operation.
        for (var i = 0; i < 2; i++) Assert.Equal([7], players.Run(id, operation, Grow));
        Assert.Equal(100_000, players.Change(id, player => player.region.Length));

        byte[] Grow(PlayerSession session)
        {
            session.Find(id)!.region += new string('a', 100_000);
            return [7];
        }
    }

    [Fact]
    public void A_database_of_the_first_edition_opens_with_its_player()
    {
        // Without pooling the connection really closes here and does not hold the file when
        // Database opens it.
        using (var old = new Microsoft.Data.Sqlite.SqliteConnection($"Data Source={In("old.db")};Pooling=false"))
        {
            using var script = new StreamReader(GetType().Assembly.GetManifestResourceStream("FirstEdition.sql")!);
            old.Open();
            using var command = old.CreateCommand();
            command.CommandText = script.ReadToEnd();
            command.ExecuteNonQuery();
        }
        using var database = new Database(In("old.db"));

        var player = new PlayerStore(database).Change(100000001, player => player);

        Assert.Equal(("Corin", 300, 10_000), (player.status.name, player.gem.freeAmount, player.points[0].quantity));
        Assert.Equal((6, 2, 10), (player.characters.Count, player.gifts.Count, player.parties.Count));
        Assert.All(player.parties[0].slots!, slot =>
            Assert.Contains(player.characters, character => character.characterId == slot.mainCharacterId));
    }

    private string In(string file) => Path.Combine(_folder.Path, file);

    private string? Play(out bool wasRestored)
    {
        var key = DeviceVault.Mend(_folder.Path);
        using var game = new TestGame(withServer: true, directory: _folder.Path);
        game.SignIn();
        // The vault's result comes first and the database's second, so the flag is true if either
        // was restored.
        wasRestored = (key ?? game.Server!.RestoredFrom) is not null;
        return SignatureProvider.Instance!.XUID();
    }

    /// <summary>No bytes empty the file.</summary>
    private byte[] Damage(string file, int at, int count)
    {
        var bytes = count == 0 ? [] : File.ReadAllBytes(In(file));
        // The fixed seed makes each run write the same bytes. The count is cut at the end of the
        // file: 20,000 from 4096 in a file of 10,000 bytes changes 5904. The start must not lie
        // beyond the end.
        new Random(1).NextBytes(bytes.AsSpan(at, Math.Min(count, bytes.Length - at)));
        File.WriteAllBytes(In(file), bytes);
        return bytes;
    }
}
