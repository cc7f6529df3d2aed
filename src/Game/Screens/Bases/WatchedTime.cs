namespace Tarnel;

/// <summary>
/// The time of a show that runs by itself and is there to be watched: the game's clock stands while the window is
/// minimised. Not in a room, where others wait for its end.
/// </summary>
public sealed class WatchedTime : IDisposable
{
    private readonly World _world = World.Current;
    private readonly List<WatchedTime> _shows = World.Current.Only<List<WatchedTime>>();

    public WatchedTime()
    {
        _shows.Add(this);
        _world.App.PauseChanged += Hold;
        Hold(_world.App.IsPaused);
    }

    public void Dispose()
    {
        _shows.Remove(this);
        _world.App.PauseChanged -= Hold;
        Hold(_world.App.IsPaused);
    }

    private void Hold(bool isUnseen) => _world.Clock.Paused = isUnseen && _shows.Count > 0 && !Roomnet.InRoom;
}
