namespace Tarnel.Engine.Sound;

/// <summary>Plays the sounds of a world. They follow real time: nothing in the game pauses them by accident.</summary>
public sealed class SoundPlayer : IDisposable
{
    /// <summary>What begins within so many seconds is heard as one.</summary>
    private const double Together = 0.03;

    private readonly World _world;
    private readonly ISoundOutput _output;
    private readonly IDisposable _step;
    private readonly List<Voice> _voices = [];
    private readonly Dictionary<string, SoundCategory> _categories = [];

    public SoundPlayer(World world, ISoundOutput output)
    {
        (_world, _output) = (world, output);
        // After the tweens, so that a fade is heard in the frame that makes it.
        _step = world.On(FramePhase.Streams, Step);
        world.Sound = this;
    }

    /// <summary>The sounds that have not ended.</summary>
    public IReadOnlyList<Voice> Voices => _voices;

    /// <summary>The category of that name, made on first use.</summary>
    public SoundCategory Category(string name)
    {
        if (!_categories.TryGetValue(name, out var category)) _categories[name] = category = new SoundCategory(name);
        return category;
    }

    public Voice Play(SoundClip clip, string category, float volume = 1, bool loop = false)
    {
        var voice = new Voice(_world, _output, clip, Category(category), volume, loop);
        _voices.Add(voice);
        return voice;
    }

    public void StopAll()
    {
        foreach (var voice in _voices.ToArray()) voice.Stop();
    }

    public void Dispose()
    {
        _step.Dispose();
        StopAll();
        if (_world.Sound == this) _world.Sound = null;
        _output.Dispose();
    }

    /// <summary>
    /// One blow that strikes five plays five equal sounds, which would add up to one five times as high. So they are as
    /// loud as five different ones.
    /// </summary>
    private float ShareOf(Voice added)
    {
        var power = 0f;
        foreach (var voice in _voices)
        {
            if (voice == added) break;
            if (voice.Clip == added.Clip && voice.Time < Together) power += voice.Volume * voice.Volume;
        }
        return power == 0 ? 1 : (MathF.Sqrt(power + added.Volume * added.Volume) - MathF.Sqrt(power)) / added.Volume;
    }

    private void Step()
    {
        var delta = _world.RealClock.Delta;
        foreach (var category in _categories.Values) category.Step(delta);
        // One that is started by another's end begins to count with the next frame.
        var count = _voices.Count;
        // All before any goes on: a slow frame is longer than what is heard as one.
        for (var i = 0; i < count; i++)
        {
            if (_voices[i] is { IsNew: true, Loops: false, Volume: > 0 } added) added.Share = ShareOf(added);
        }
        for (var i = 0; i < count; i++) _voices[i].Step(delta);
        _voices.RemoveAll(static voice => voice.HasEnded);
    }
}
