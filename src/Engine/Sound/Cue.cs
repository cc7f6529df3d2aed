namespace Tarnel.Engine.Sound;

/// <summary>A sound that is called by name, and how it is played.</summary>
/// <param name="Names">It answers to each of them.</param>
/// <param name="Takes">Its recordings, as sound files. No two playings in a row are the same one.</param>
/// <param name="LoopStart">The frame that follows its last one; without it, it is heard once.</param>
/// <param name="Vary">Half tones that it may be higher or lower each time, so that a row of blows is no machine.</param>
public sealed record Cue(string[] Names, string Category, byte[][] Takes, int? LoopStart = null, float Vary = 0)
{
    private readonly SoundClip?[] _clips = new SoundClip?[Takes.Length];
    private int _take;

    public IEnumerable<SoundClip> Clips => Enumerable.Range(0, Takes.Length).Select(ClipOf);

    public Voice Play(SoundPlayer player)
    {
        var chance = World.Current.Chance;
        if (Takes.Length > 1) _take = (_take + chance.Next(1, Takes.Length)) % Takes.Length;
        var voice = player.Play(ClipOf(_take), Category, loop: LoopStart is not null);
        voice.Pitch = float.Exp2(Vary * (2 * chance.NextSingle() - 1) / 12);
        return voice;
    }

    private SoundClip ClipOf(int take) => _clips[take] ??= Load(Takes[take]);

    private SoundClip Load(byte[] file)
    {
        var clip = SoundClip.Load(file);
        if (LoopStart is { } start) clip.SetLoop(start, clip.Frames);
        return clip;
    }
}
