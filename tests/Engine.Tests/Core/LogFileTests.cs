/*
 * Checks that a log file goes on when its old content cannot be moved away, and that a log which
 * cannot be opened drops its lines without throwing.
 */
using Tarnel.Engine.Content;

namespace Tarnel.Engine.Tests.Core;

public sealed class LogFileTests
{
    [Fact]
    public void A_log_that_is_open_elsewhere_is_gone_on_with_or_done_without()
    {
        using var folder = new TemporaryFolder();
        var path = Path.Combine(folder.Path, "game.log");
        File.WriteAllText(path, "before\n");
        // Nothing can be moved there, as from a held file on Windows.
        Directory.CreateDirectory(Path.Combine(folder.Path, "game.previous.log", "something"));

        using (var log = new LogFile(path)) log.Write("after");
        Assert.Collection(
            File.ReadLines(path), line => Assert.Equal("before", line), line => Assert.EndsWith("after", line));

        // FileShare.None keeps the log from opening the file, so it still has two lines
        // afterwards.
        using (File.Open(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        using (var log = new LogFile(path))
            log.Write("nowhere");
        Assert.Equal(2, File.ReadLines(path).Count());
    }
}
