/*
 * Plays a voice or a sound effect on the receiver's unit when a frame signal arrives. Voices are
 * started and not tracked. A sound's handler is kept by cue name only when the unit is a bullet,
 * so that a repeat of the cue or the bullet's finish can dispose it.
 */
namespace Tarnel.Battle;

public sealed class VoiceSignal : FrameSignal<VoiceReceiver>
{
    [Refers(Referent.VoiceLabel)] public string Label { get; set; } = "";
    [Refers(Referent.Cue)] public string CueName { get; set; } = "";
    [Field] public bool IgnoreVolumeOffset { get; set; }
}

public sealed class VoiceReceiver : FrameReceiver<VoiceSignal>
{
    protected override void Receive(VoiceSignal signal)
    {
        // A label wins over CueName and is looked up for this unit; if the lookup yields nothing,
        // no voice plays, and CueName is not tried instead.
        var cue = signal.Label == "" ? signal.CueName : UnitLabels.Voice(Unit, signal.Label);
        if (string.IsNullOrEmpty(cue)) return;
        Unit?.PlayVoice(cue, signal.IgnoreVolumeOffset);
        SoundLogger.LogFormat("Play Voice! cueName:{0}", cue);
    }
}

public sealed class SoundSignal : FrameSignal<SoundReceiver>
{
    [Refers(Referent.Cue)] public string CueName { get; set; } = "";
    [Field] public bool IgnoreVolumeOffset { get; set; }
}

/// <summary>A bullet's sounds end with it, and each cue of it sounds only once at a time.</summary>
public sealed class SoundReceiver : FrameReceiver<SoundSignal>
{
    private readonly Dictionary<string, ISoundHandler?> _soundHandlers = [];

    public void Stop(string cueName) => _soundHandlers.GetValueOrDefault(cueName)?.Dispose();

    public void StopAll()
    {
        foreach (var handler in _soundHandlers.Values) handler?.Dispose();
        _soundHandlers.Clear();
    }

    protected override void OnCreate() => (Unit as BulletController)?.FinishCallback += StopAll;

    protected override void Receive(SoundSignal signal)
    {
        var handler = Unit?.PlaySe(signal.CueName, signal.IgnoreVolumeOffset);
        if (Unit is not { IsBullet: true }) return;
        // Must run before the new handler is stored, or it would dispose the sound that has just
        // begun.
        Stop(signal.CueName);
        _soundHandlers[signal.CueName] = handler;
    }
}
