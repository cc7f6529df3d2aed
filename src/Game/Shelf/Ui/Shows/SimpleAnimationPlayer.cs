namespace Pelk.Animation;

/// <summary>Plays a clip of its object by name, for scripts and relayed events.</summary>
public sealed class SimpleAnimationPlayer : Component, IAnimationEventHandler
{
    [Field] private readonly string _playName = "";

    private ClipRun _run;

    [Field] public bool AutoPlay { get; set; }
    public bool IsPlaying => _run.IsPlaying;

    private ClipPlayer Player => Object.GetOrAdd<ClipPlayer>();

    public void Play() => Play(_playName);
    public void Play(string? name) => _run = Player.Play(string.IsNullOrEmpty(name) ? "Default" : name);
    public void Pause() => Player.Speed = 0;
    public void Resume() => Player.Speed = 1;

    void IAnimationEventHandler.Handle(string argument, SceneObject sender) => Play(argument);

    protected override void OnStart()
    {
        if (AutoPlay) Play();
    }
}
