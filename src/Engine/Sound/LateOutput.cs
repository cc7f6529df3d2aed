namespace Tarnel.Engine.Sound;

/// <summary>
/// Opens an output with the first sound: finding the device takes long, and no picture should wait for it.
/// </summary>
internal sealed class LateOutput(Func<ISoundOutput> open) : ISoundOutput
{
    private ISoundOutput? _output;

    public IPlayingSound Start(SoundClip clip, bool loop, in SoundLevels levels) =>
        (_output ??= open()).Start(clip, loop, levels);

    public void Dispose() => _output?.Dispose();
}
