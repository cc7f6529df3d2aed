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

    // The device calls back a plain function, which has no object of its own.
    private static Mixer? _playing;

    private readonly Mixer _mixer = new(Rate);
    private readonly AudioStream _stream;

    private RaylibSoundOutput()
    {
        _playing = _mixer;
        _stream = LoadAudioStream(Rate, 32, 2);
        SetAudioStreamCallback(_stream, &Fill);
        SetAudioStreamVolume(_stream, 1 / MiddleVolume);
        PlayAudioStream(_stream);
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
        _mixer.Start(clip, loop, levels, from);

    public void Dispose()
    {
        UnloadAudioStream(_stream);
        CloseAudioDevice();
        _playing = null;
        _mixer.Dispose();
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
    private static void Fill(void* buffer, uint frames) => _playing?.Mix(new Span<float>(buffer, (int)frames * 2));
}
