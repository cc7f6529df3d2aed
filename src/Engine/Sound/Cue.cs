namespace Tarnel.Engine.Sound;

/// <summary>A sound that is called by name, and how it is played.</summary>
/// <param name="Names">It answers to each of them.</param>
/// <param name="File">Its samples, as a sound file.</param>
/// <param name="LoopStart">The frame that follows its last one; without it, it is heard once.</param>
/// <param name="Vary">Half tones that it may be higher or lower each time, so that a row of blows is no machine.</param>
public sealed record Cue(string[] Names, string Category, byte[] File, int? LoopStart = null, float Vary = 0)
{
    public SoundClip Clip => field ??= Load();

    public Voice Play(SoundPlayer player)
    {
        var voice = player.Play(Clip, Category, loop: LoopStart is not null);
        voice.Pitch = float.Exp2(Vary * (2 * World.Current.Chance.NextSingle() - 1) / 12);
        return voice;
    }

    private SoundClip Load()
    {
        var clip = SoundClip.Load(File);
        if (LoopStart is { } start) clip.SetLoop(start, clip.Frames);
        return clip;
    }
}
