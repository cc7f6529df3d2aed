using Tarnel.Error;
using Tarnel.Tests.Assets;

namespace Tarnel.Tests.Net;

/// <summary>
/// A game that reaches the real local server through a proxy, and whose dialogs are answered at once.
/// </summary>
public abstract class RoadTest : IDisposable
{
    private protected RoadTest()
    {
        Game = new TestGame(withServer: true, Proxy.Between);
        Dialogs = ShownErrors.Of(Game);
        Game.World.Messages.Subscribe<OutGameTransition>(_ => ReturnsToTitle++);
    }

    private protected DamagingProxy Proxy { get; } = new();
    private protected TestGame Game { get; }
    private protected ShownErrors Dialogs { get; }
    protected int ReturnsToTitle { get; private set; }
    protected static string Player => SignatureProvider.Instance!.XUID();

    public void Dispose()
    {
        Game.Dispose();
        Proxy.Dispose();
        GC.SuppressFinalize(this);
    }

    protected Task<Response.Home.Update> UpdateHome(CancellationToken cancellation = default) =>
        Game.Get<ServerRequest>().PostAsync(new Request.Home.Update(), cancellation);

    protected void AssertCancelled(Task work) => Assert.ThrowsAny<OperationCanceledException>(() => Game.Await(work));

    /// <summary>Exactly one dialog has been shown since the last call of this, and it held that text.</summary>
    protected void AssertShown(string label)
    {
        Assert.Contains(Game.Get<ErrorTexts>()[label], Assert.Single(Dialogs.Messages));
        Dialogs.Messages.Clear();
    }

    protected void AssertSignInFails(string label)
    {
        AssertCancelled(Game.Get<QuickSignIn>().RunAsync());
        AssertShown(label);
    }
}
