namespace Tarnel;

/// <summary>
/// The time of a show that runs by itself and is there to be watched: the game's clock stands while the window is
/// minimised. Not in a room, where others wait for its end.
/// </summary>
public sealed class WatchedTime : IDisposable
{
    private readonly World _world = World.Current;

    public WatchedTime()
    {
        _world.App.PauseChanged += Hold;
        Hold(_world.App.IsPaused);
    }

    public void Dispose()
    {
        _world.App.PauseChanged -= Hold;
        Hold(isUnseen: false);
    }

    private void Hold(bool isUnseen) => _world.Clock.Paused = isUnseen && !Roomnet.InRoom;
}
