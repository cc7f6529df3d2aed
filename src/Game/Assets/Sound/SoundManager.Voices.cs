namespace Tarnel;

// A person has one mouth, and doesn't say the same thing twice in a breath.
public sealed partial class SoundManager
{
    private const string Spoken = "VC_";

    /// <summary>Seconds before somebody repeats himself.</summary>
    private const float RepeatPause = 5;
    private const float FallSilentTime = 0.05f;

    private readonly Dictionary<string, ISoundHandler> _speakers = [];
    private readonly Dictionary<string, double> _said = [];

    /// <param name="cue">"VC_", an occasion, the speaker's number, and that of the phrase.</param>
    private ISoundHandler Speak(string cue, float volume)
    {
        var speaker = cue.Split('_') is [_, _, var number, ..] ? number : "";
        var now = _world.RealClock.Time;
        if (_speakers.TryGetValue(speaker, out var before))
        {
            if (_said.TryGetValue(cue, out var last) && now < last + RepeatPause) return before;
            if (before.isPlaying || before.isLoading) before.FadeTo(0, FallSilentTime, before.Dispose);
        }
        _said[cue] = now;
        return _speakers[speaker] = _module.Play(cue, volume);
    }
}
