using Tarnel.Engine.Gallery;

namespace Tarnel.Engine.Tests.Gallery;

/// <summary>Every page of the gallery is a test: its steps are played here without a window.</summary>
public sealed class PageTests
{
    private static readonly IReadOnlyList<PageEntry> Entries = PageCatalog.Find(typeof(World).Assembly);

    public static TheoryData<string> Pages => [.. Entries.Select(page => page.Name)];

    [Theory]
    [MemberData(nameof(Pages))]
    public void All_steps_of_a_page_hold(string name)
    {
        using var world = new World();
        using var thread = world.OwnThread();
        using var log = Log.Capture();
        using var host = PageHost.OnOwnCanvas(PageSource.OfEngine());

        var played = host.Play(Entries.Single(page => page.Name == name));

        world.StepThrough(played, 20_000);
        Assert.Empty(log.Errors);
    }
}
