/*
 * Finds the gallery pages in the assembly of GamePage and plays each one on its own canvas, so a
 * new page becomes a test without a change here.
 */
using Tarnel.Engine.Gallery;

namespace Tarnel.Tests.DevTools;

/// <summary>Every page of the gallery is a test: its steps are played here without a window.</summary>
public sealed class GalleryTests
{
    private static readonly IReadOnlyList<PageEntry> Entries = PageCatalog.Find(typeof(GamePage).Assembly);

    public static TheoryData<string> Pages => [.. Entries.Select(page => page.Name)];

    [Theory(SkipTestWithoutData = true)]
    [MemberData(nameof(Pages))]
    public void All_steps_of_a_page_hold(string name)
    {
        var entry = Entries.Single(page => page.Name == name);
        using var game = new TestGame(withServer: entry.Type.IsDefined(typeof(NeedsServerAttribute), inherit: true));
        using var log = Log.Capture();
        game.Await(game.Container.Resolve<LanguageSwitch>().RestoreAsync());
        using var host = PageHost.OnOwnCanvas(GamePage.SourceFor(game.Container));

        game.Await(host.Play(entry), mostFrames: 20_000);

        // The mark for provoked errors counts only on the page itself, while the need for a server
        // is also inherited from a base page.
        if (!entry.Type.IsDefined(typeof(ProvokesErrorsAttribute), inherit: false)) Assert.Empty(log.Errors);
    }
}
