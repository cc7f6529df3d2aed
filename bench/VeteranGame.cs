using HTTPComm;
using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Engine.Injection;
using Tarnel.Models;
using Tarnel.Server.Players;

namespace Tarnel.Bench;

/// <summary>A game in a world of its own, at the home screen of a player who has everything.</summary>
internal sealed class VeteranGame : IDisposable
{
    private readonly TemporaryFolder _data = new();
    private readonly LocalGame _game;
    private readonly IDisposable _thread;

    /// <inheritdoc cref="LocalGame(string, IRoomRoad)"/>
    public VeteranGame(string? directory = null, IRoomRoad? road = null)
    {
        _thread = World.OwnThread();
        _game = new LocalGame(directory ?? _data.Path, road);
        Await(Container.Create<QuickStart>().RunAsync(PlayerStart.Veteran));
    }

    public World World { get; } = new();
    public Container Container => _game.Container;

    /// <summary>Makes a veteran's account in a directory, and changes it while no game runs.</summary>
    public static void Prepare(string directory, Action<Player> change)
    {
        long playerId;
        using (new VeteranGame(directory)) playerId = LocalGame.PlayerId;
        LocalGame.Change(directory, playerId, change);
    }

    /// <summary>The best of three ways from an entry of the home screen to a view.</summary>
    public double SecondsFromHome(string entry, string view) => Enumerable.Range(0, 3).Min(_ =>
    {
        World.Messages.Publish(new OutGameTransition(UIIndex.Home));
        Drive("wait UIHomeView 30", "pause 1");
        return Timing.BestOf(1, () => Drive($"click UIHomeView/{entry}/button", $"wait {view} 30")) / 1000;
    });

    public T Get<T>() where T : class => Container.Resolve<T>();
    public T? Find<T>() where T : Component => World.Scenes.All<T>().FirstOrDefault();
    public void Await(Task work) => World.StepThrough(work, 20_000);
    public void Drive(params string[] steps) => LocalGame.Drive(steps);

    public void Dispose()
    {
        World.Dispose();
        _game.Dispose();
        _thread.Dispose();
        _data.Dispose();
    }
}
