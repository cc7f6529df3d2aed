using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Tarnel.Engine.Sound;
using static Raylib_cs.Raylib;

namespace Tarnel.Engine.Raylib;

/// <summary>Plays a mix on the sound device.</summary>
public sealed unsafe class RaylibSoundOutput : ISoundOutput
{
    private const int Rate = 48000;

    // The library lowers a stream that stands in the middle between left and right; the mix has its final volume.
    private const float MiddleVolume = 0.6875f;

    /// <summary>A device that has asked for nothing for so long is gone, as headphones go.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    /// <summary>Each search in vain doubles the time to the next, up to this.</summary>
    private static readonly TimeSpan LongestPause = TimeSpan.FromMinutes(1);

    // The device calls back a plain function, which has no object of its own.
    private static Mixer? _playing;
    private static long _lastAsked;

    private readonly Mixer _mixer = new(Rate);

    /// <summary>Held while the device is opened or closed.</summary>
    private readonly Lock _device = new();

    /// <summary>After so many tries a device that can't be closed is left alone for a while.</summary>
    private const int Tries = 20;
    private static readonly TimeSpan Moment = TimeSpan.FromSeconds(0.1);

    private AudioStream _stream;
    private Thread? _closing;
    private Task _search = Task.CompletedTask;
    private TimeSpan _pause = Patience;

    private RaylibSoundOutput()
    {
        _playing = _mixer;
        if (!FindDevice()) Log.Info("There is no sound device: the game is silent until there is one");
    }

    /// <summary>Opens the sound device; while there is none, all sounds are silent.</summary>
    public static ISoundOutput Open()
    {
        QuietenAlsa();
        return new RaylibSoundOutput();
    }

    public IPlayingSound Start(SoundClip clip, bool loop, in SoundLevels levels, long from = 0) =>
        FollowDevice()._mixer.Start(clip, loop, levels, from);

    public void Dispose()
    {
        lock (_device)
        {
            Close();
            _playing = null;
        }
        _mixer.Dispose();
    }

    private bool FindDevice()
    {
        RaylibLog.IsMuted = true;
        InitAudioDevice();
        RaylibLog.IsMuted = false;
        Volatile.Write(ref _lastAsked, Stopwatch.GetTimestamp());
        if (IsAudioDeviceReady()) Play();
        return IsAudioDeviceReady();
    }

    private void Play()
    {
        _stream = LoadAudioStream(Rate, 32, 2);
        SetAudioStreamCallback(_stream, &Fill);
        SetAudioStreamVolume(_stream, 1 / MiddleVolume);
        PlayAudioStream(_stream);
    }

    /// <summary>False when it isn't closed yet, as it happens while a sound server dies.</summary>
    private bool Close()
    {
        if (_closing is null)
        {
            if (!IsAudioDeviceReady()) return true;
            UnloadAudioStream(_stream);
            _closing = new Thread(CloseAudioDevice) { IsBackground = true, Name = "Closing the sound device" };
            _closing.Start();
        }
        for (var i = 0; !_closing.Join(Moment); i++)
        {
            if (i == Tries) return false;
            DeviceThread.Wake();
        }
        _closing = null;
        DeviceThread.Forget();
        return true;
    }

    /// <summary>
    /// Whoever begins a sound notices that the device is gone. Another thread finds the one that is there now.
    /// </summary>
    private RaylibSoundOutput FollowDevice()
    {
        if (!_search.IsCompleted) return this;
        var silence = Stopwatch.GetElapsedTime(Volatile.Read(ref _lastAsked));
        if (silence < _pause) return this;
        if (IsAudioDeviceReady()) Log.Info("The sound device is gone: looking for another");
        // Else all that nobody has heard meanwhile would be heard at once.
        _mixer.Skip(silence.TotalSeconds);
        _search = Task.Run(() =>
        {
            lock (_device)
            {
                if (_playing != _mixer || !Close()) return;
                var isFound = FindDevice();
                if (isFound) Log.Info("There is a sound device now");
                _pause = isFound ? Patience : TimeSpan.FromTicks(Math.Min(2 * _pause.Ticks, LongestPause.Ticks));
            }
        });
        return this;
    }

    /// <summary>It would write to the console about each device that it doesn't find, some forty lines.</summary>
    private static void QuietenAlsa()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out var alsa)) return;
        if (!NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var setHandler)) return;
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore() { }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames)
    {
        DeviceThread.Remember();
        Volatile.Write(ref _lastAsked, Stopwatch.GetTimestamp());
        _playing?.Mix(new Span<float>(buffer, (int)frames * 2));
    }
}
