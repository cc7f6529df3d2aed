namespace Pelk.Animation;

/// <summary>Keeps one of the scenes below it active, and plays, holds and seeks its timeline.</summary>
public sealed class DirectorPlayerSwitcher : Component
{
    [Field] private readonly int _currentScene = -1;

    private TimelinePlayer? _current;

    public IReadOnlyList<SceneObject> Scenes => Object.Children;

    /// <summary>An index that there isn't hides them all.</summary>
    public void Switch(int index)
    {
        foreach (var (place, scene) in Scenes.Index()) scene.ActiveSelf = place == index;
        if (Scenes.ElementAtOrDefault(index) is { } chosen) _current = TimelineOf(chosen);
    }

    public void SwitchAndPlay(int index)
    {
        Switch(index);
        if (index >= 0 && index < Scenes.Count) Play();
    }

    /// <summary>From the beginning.</summary>
    public void Play()
    {
        _current?.Speed = 1;
        _current?.Play();
        SetTime(0);
    }

    /// <summary>Plays it beside those that are active already.</summary>
    public void ActiveScene(int index)
    {
        Scenes[index].ActiveSelf = true;
        _current = TimelineOf(Scenes[index]);
        Play();
    }

    public void NonActiveScene(int index) => Scenes[index].ActiveSelf = false;

    [Spare] public void PauseHead()
    {
        SetTime(0);
        Pause();
    }

    /// <summary>The timeline runs up to that time and waits there.</summary>
    public void Hold(double holdTime) => _current?.Duration = holdTime;

    // A timeline that is paused lets go of what it has posed.
    public void Pause() => _current?.Speed = 0;
    public void Resume() => _current?.Speed = 1;

    public void SetTime(double time)
    {
        _current?.Time = time;
        _current?.Evaluate();
    }

    protected override void OnCreate() => Switch(_currentScene);

    /// <summary>A scene may hold several, of which a pattern has switched on one.</summary>
    private static TimelinePlayer? TimelineOf(SceneObject scene) =>
        scene.GetBelow<TimelinePlayer>().FirstOrDefault(player => player.Object.ActiveSelf);
}
