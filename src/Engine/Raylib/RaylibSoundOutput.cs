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

    // The device calls back a plain function, which has no object of its own.
    private static Mixer? _playing;
    private static long _lastAsked;

    private readonly Mixer _mixer = new(Rate);

    /// <summary>Held while the device is opened or closed.</summary>
    private readonly Lock _device = new();

    private AudioStream _stream;
    private Task _search = Task.CompletedTask;

    private RaylibSoundOutput()
    {
        _playing = _mixer;
        Play();
    }

    /// <summary>Opens the sound device; where there is none, all sounds are silent.</summary>
    public static ISoundOutput Open()
    {
        QuietenAlsa();
        InitAudioDevice();
        if (IsAudioDeviceReady()) return new RaylibSoundOutput();
        Log.Info("There is no sound device: the game is silent");
        return new SilentOutput();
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

    private void Play()
    {
        Volatile.Write(ref _lastAsked, Stopwatch.GetTimestamp());
        _stream = LoadAudioStream(Rate, 32, 2);
        SetAudioStreamCallback(_stream, &Fill);
        SetAudioStreamVolume(_stream, 1 / MiddleVolume);
        PlayAudioStream(_stream);
    }

    private void Close()
    {
        if (!IsAudioDeviceReady()) return;
        UnloadAudioStream(_stream);
        CloseAudioDevice();
    }

    /// <summary>
    /// Whoever begins a sound notices that the device is gone. Another thread finds the one that is there now.
    /// </summary>
    private RaylibSoundOutput FollowDevice()
    {
        if (!_search.IsCompleted || Stopwatch.GetElapsedTime(Volatile.Read(ref _lastAsked)) < Patience) return this;
        if (IsAudioDeviceReady()) Log.Info("The sound device is gone: looking for another");
        _search = Task.Run(() =>
        {
            lock (_device)
            {
                if (_playing != _mixer) return;
                Close();
                InitAudioDevice();
                Volatile.Write(ref _lastAsked, Stopwatch.GetTimestamp());
                if (IsAudioDeviceReady()) Play();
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
        Volatile.Write(ref _lastAsked, Stopwatch.GetTimestamp());
        _playing?.Mix(new Span<float>(buffer, (int)frames * 2));
    }
}
