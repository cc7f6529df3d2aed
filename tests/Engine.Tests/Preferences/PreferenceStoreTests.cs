/*
 * Checks that preferences survive restarts, damage, held files and failed writes, using real files
 * in a temporary folder. Every store that Open makes works on the same path, so a second one plays
 * the program after a restart, or another program running beside it. The log is captured for the
 * length of a test, and many tests count its entries to see that a problem was reported once or
 * not at all.
 */
using Tarnel.Engine.Content;
using Tarnel.Engine.Preferences;

namespace Tarnel.Engine.Tests.Preferences;

public sealed class PreferenceStoreTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();
    private readonly Log.LogCapture _log = Log.Capture();

    /// <summary>
    /// Sorted, because the file system promises no order and the tests compare whole lists. It
    /// throws while the folder doesn't exist.
    /// </summary>
    private IEnumerable<string> Files =>
        Directory.GetFiles(Path.GetDirectoryName(File)!).Order(StringComparer.Ordinal);

    /// <summary>
    /// Nobody creates "new folder" beforehand, so the store has to do it when it first writes. The
    /// property hides the class of the same name, which is why that is written out as
    /// System.IO.File.
    /// </summary>
    private string File => Path.Combine(_folder.FullName, "new folder", "preferences.json");

    public void Dispose()
    {
        _log.Dispose();
        _folder.Delete(recursive: true);
    }

    private PreferenceStore Open() => new(File);

    [Fact]
    public void Values_come_back_after_a_restart_in_their_own_kind()
    {
        using (var store = Open())
        {
            store.SetInt("volume", -3);
            store.SetFloat("rate", 2);
            store.SetFloat("tiny", 1e-20f);
            store.SetString("name", "アリア \"quoted\"\n");
            store.SetString("gone", "x");
            store.DeleteKey("gone");
        }

        using var again = Open();
        Assert.Equal((-3, 2f, 1e-20f), (again.GetInt("volume"), again.GetFloat("rate"), again.GetFloat("tiny")));
        Assert.Equal("アリア \"quoted\"\n", again.GetString("name"));
        // A value is found only under the kind it was stored as. The float 2 must therefore not
        // turn into an integer in the file, and asking for it as one gives the fallback 7.
        Assert.Equal((7, "none"), (again.GetInt("rate", 7), again.GetString("volume", "none")));
        Assert.False(again.HasKey("gone"));
        Assert.Throws<ArgumentException>(() => again.SetFloat("rate", float.NaN));

        again.DeleteAll();
        again.SetInt("only", 1);
        // Needed because the next store reads the file while this one is still open.
        again.Flush();
        using var last = Open();
        Assert.Equal((false, 1), (last.HasKey("volume"), last.GetInt("only")));
        Assert.Empty(_log.Errors);
        // Only the file and its good copy remain, with no ".new" or ".damaged" beside them.
        Assert.Equal([File, GoodCopy.Of(File)], Files);
    }

    /// <summary>
    /// The cases are text that is empty or cut short, a list in place of an object, values of no
    /// stored kind, a name given twice, and numbers out of range: 99999999999 is above the largest
    /// int, 1e39 above the largest float of about 3.4e38.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"volume\": 3, ")]
    [InlineData("[1, 2]")]
    [InlineData("{\"volume\": null}")]
    [InlineData("{\"volume\": 99999999999}")]
    [InlineData("{\"volume\": 1e39}")]
    [InlineData("{\"volume\": true}")]
    [InlineData("{\"volume\": 3, \"volume\": 3}")]
    public void A_damaged_file_is_kept_aside_and_taken_as_empty(string content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(File)!);
        System.IO.File.WriteAllText(File, content);

        using (var store = Open())
        {
            // There is no good copy to fall back on here, so the fallback value 5 shows that the
            // store is empty.
            Assert.Equal(5, store.GetInt("volume", 5));
            store.SetInt("volume", 4);
        }
        using var again = Open();
        Assert.Equal(4, again.GetInt("volume"));
        Assert.Equal(content, System.IO.File.ReadAllText(File + ".damaged"));
        // One line for both openings: the second finds the sound file that the first store wrote.
        Assert.Contains("damaged", Assert.Single(_log.Lines).Text);
    }

    /// <summary>
    /// A single bad value spoils the whole file, as with 3.5e38 beside a sound volume. Null stands
    /// for a file that is gone.
    /// </summary>
    [Theory]
    [InlineData("{\"volume\": 3, ")]
    [InlineData("{\"volume\": 3, \"rate\": 3.5e38}")]
    [InlineData("")]
    [InlineData(null)]
    public void A_damaged_or_lost_file_costs_nothing(string? content)
    {
        StoreVolumesTo(3);
        if (content is null) System.IO.File.Delete(File);
        else System.IO.File.WriteAllText(File, content);

        using (var store = Open())
        {
            Assert.Equal(3, store.GetInt("volume"));
            store.SetInt("other", 1);
        }
        using var again = Open();
        Assert.Equal((3, 1), (again.GetInt("volume"), again.GetInt("other")));
    }

    [Fact]
    public void A_file_that_another_program_holds_is_not_taken_for_damaged()
    {
        StoreVolumesTo(3);
        // The copy is emptied so that it can be told apart: a store that fell back on it would
        // find no volume instead of 3.
        System.IO.File.WriteAllText(GoodCopy.Of(File), "{}");
        using (Hold(File)) Assert.Throws<IOException>(Open);

        using var store = Open();
        Assert.Equal(3, store.GetInt("volume"));
        Assert.Equal([File, GoodCopy.Of(File)], Files);
    }

    [Fact]
    public void What_a_held_file_keeps_from_being_written_is_written_later()
    {
        StoreVolumesTo(3);
        using var store = Open();
        store.SetInt("volume", 4);
        // New content goes to the ".new" file first, so holding that one makes the write fail and
        // leaves the old file whole, still with 3.
        using (Hold(File + ".new")) store.Flush();
        Assert.Single(_log.Errors);
        Assert.Equal(3, Open().GetInt("volume"));

        // As a program leaves it that ends while it writes.
        System.IO.File.WriteAllText(File + ".new", "{ \"volume\": 4, \"other");
        // Nothing was set since the failed attempt, so the store must still remember that 4 is
        // unwritten.
        store.Flush();
        Assert.Equal(4, Open().GetInt("volume"));
        Assert.Equal([File, GoodCopy.Of(File)], Files);
    }

    [Fact]
    public void Work_on_a_held_file_is_done_as_soon_as_it_is_free()
    {
        StoreVolumesTo(3);
        var held = Hold(File);
        var tries = 0;

        var bytes = HeldFile.Try(() =>
        {
            // Tries 0, 1 and 2 fail on the held file. The fourth lets go of it first and then
            // reads, so the count ends at 4.
            if (tries++ == 3) held.Dispose();
            return System.IO.File.ReadAllBytes(File);
        });

        Assert.Equal((4, System.IO.File.ReadAllBytes(File).Length), (tries, bytes.Length));
    }

    [Fact]
    public void Two_programs_on_one_file_keep_each_others_changes()
    {
        using (var first = Open())
        using (var second = Open())
        {
            first.SetInt("a", 1);
            second.SetInt("b", 2);
            // Both stores opened before there was a file, so each must add its own changes to what
            // the file holds by now. Writing out only what it knows itself would lose "a" or "b".
            // "c" isn't flushed and depends on Dispose.
            first.Flush();
            second.Flush();
            first.SetInt("c", 3);
        }
        using var store = Open();
        Assert.Equal((1, 2, 3), (store.GetInt("a"), store.GetInt("b"), store.GetInt("c")));
    }

    [Fact]
    public void A_failed_write_is_reported_and_made_up_for_later()
    {
        var blocked = Path.GetDirectoryName(File)!;
        // A file of that name keeps the folder from being created, so the flush fails until it is
        // deleted.
        System.IO.File.WriteAllText(blocked, "a file where the folder should be");
        var store = Open();
        store.SetInt("a", 1);
        store.Flush();
        Assert.Single(_log.Errors);

        System.IO.File.Delete(blocked);
        store.Flush();
        Assert.Equal(1, Open().GetInt("a"));
    }

    /// <summary>
    /// Until the stream is disposed, opening the file elsewhere fails with an IOException.
    /// OpenOrCreate allows holding a file that isn't there yet, such as the ".new" one.
    /// </summary>
    private static FileStream Hold(string path) =>
        new(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);

    private void StoreVolumesTo(int last)
    {
        using var store = Open();
        for (var volume = 1; volume <= last; volume++)
        {
            store.SetInt("volume", volume);
            store.Flush();
        }
    }
}
