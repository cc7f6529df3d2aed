namespace Tarnel.Engine.Sound;

/// <summary>A sound that is called by name, and how it is played.</summary>
/// <param name="Names">It answers to each of them.</param>
/// <param name="File">Its samples, as a sound file.</param>
/// <param name="LoopStart">The frame that follows its last one; without it, it is heard once.</param>
public sealed record Cue(string[] Names, string Category, byte[] File, int? LoopStart = null)
{
    public SoundClip Clip => field ??= Load();

    public Voice Play(SoundPlayer player) => player.Play(Clip, Category, loop: LoopStart is not null);

    private SoundClip Load()
    {
        var clip = SoundClip.Load(File);
        if (LoopStart is { } start) clip.SetLoop(start, clip.Frames);
        return clip;
    }
}
