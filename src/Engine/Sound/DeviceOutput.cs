using System.Diagnostics;

namespace Tarnel.Engine.Sound;

/// <summary>A device that plays a mix. All but <see cref="Silence"/> may take minutes: a sound server need not answer.</summary>
internal interface ISoundDevice
{
    /// <summary>How long it has asked for no samples.</summary>
    TimeSpan Silence { get; }

    /// <summary>Opens the one that is there now; false when there is none.</summary>
    bool Find();
    void Play(Mixer mix);
    void Close();
}

/// <summary>
/// Finds the sound device, and the next one when it is gone, on a thread of its own: the game never waits for sound.
/// </summary>
internal sealed class DeviceOutput : ISoundOutput
{
    private const int Rate = 48000;

    /// <summary>A device that has asked for nothing for so long is gone, as headphones go.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    /// <summary>Each search in vain doubles the time to the next, up to this: it may leave a little memory behind.</summary>
    private static readonly TimeSpan LongestPause = TimeSpan.FromSeconds(15);

    private static readonly TimeSpan Glance = TimeSpan.FromSeconds(0.25), Farewell = TimeSpan.FromSeconds(0.5);

    private readonly ISoundDevice _device;
    private readonly Mixer _mixer = new(Rate);
    private readonly ManualResetEventSlim _end = new();
    private readonly Thread _follower;

    /// <summary>Since the mix was last heard, or brought forward. It stands still while there is a device.</summary>
    private readonly Stopwatch _silence = Stopwatch.StartNew();

    public DeviceOutput(ISoundDevice device)
    {
        _device = device;
        _follower = new Thread(Follow) { IsBackground = true, Name = "Sound device" };
        _follower.Start();
    }

    public IPlayingSound Start(SoundClip clip, bool loop, in SoundLevels levels, long from = 0)
    {
        PassSilence();
        return _mixer.Start(clip, loop, levels, from);
    }

    /// <summary>A device that doesn't close in time is left to the end of the program.</summary>
    public void Dispose()
    {
        _end.Set();
        _follower.Join(Farewell);
        _mixer.Dispose();
    }

    private void Follow()
    {
        var pause = Patience;
        for (var isFirst = true; !_end.IsSet; isFirst = false)
        {
            if (_device.Find())
            {
                if (!isFirst) Log.Info("There is a sound device now");
                Play();
                _device.Close();
                pause = Patience;
            }
            else
            {
                if (isFirst) Log.Info("There is no sound device: the game is silent until there is one");
                _end.Wait(pause);
                pause = TimeSpan.FromTicks(Math.Min(2 * pause.Ticks, LongestPause.Ticks));
            }
        }
    }

    /// <summary>Ends when the device is gone, or the game is.</summary>
    private void Play()
    {
        lock (_silence)
        {
            PassSilence();
            _silence.Reset();
        }
        _device.Play(_mixer);
        while (!_end.Wait(Glance))
        {
            if (_device.Silence < Patience) continue;
            Log.Info("The sound device is gone: looking for another");
            break;
        }
        _mixer.Skip(_device.Silence.TotalSeconds);
        lock (_silence) _silence.Start();
    }

    /// <summary>Else all that nobody has heard meanwhile would be heard at once.</summary>
    private void PassSilence()
    {
        lock (_silence)
        {
            if (!_silence.IsRunning) return;
            _mixer.Skip(_silence.Elapsed.TotalSeconds);
            _silence.Restart();
        }
    }
}
