namespace Tarnel.Engine.Sound;

/// <summary>Opens an output on another thread: finding the device takes long.</summary>
internal sealed class AwaitedOutput(Func<ISoundOutput> open) : ISoundOutput
{
    private readonly Task<ISoundOutput> _opening = Task.Run(open);

    private ISoundOutput Output => _opening.GetAwaiter().GetResult();

    public IPlayingSound Start(SoundClip clip, bool loop, in SoundLevels levels, long from = 0) =>
        Output.Start(clip, loop, levels, from);

    public void Dispose() => Output.Dispose();
}
