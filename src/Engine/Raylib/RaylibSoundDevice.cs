using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;
using Raylib_cs;
using Tarnel.Engine.Sound;
using static Raylib_cs.Raylib;

namespace Tarnel.Engine.Raylib;

/// <summary>The system's sound device. Raylib has one for the whole program.</summary>
internal sealed unsafe class RaylibSoundDevice : ISoundDevice
{
    // The library lowers a stream that stands in the middle between left and right; the mix has its final volume.
    private const float MiddleVolume = 0.6875f;

    private static readonly TimeSpan Moment = TimeSpan.FromSeconds(0.1);

    // The device calls back a plain function, which has no object of its own.
    private static Mixer? _playing;
    private static long _lastAsked;

    private AudioStream _stream;

    public TimeSpan Silence => Stopwatch.GetElapsedTime(Volatile.Read(ref _lastAsked));

    public bool Find()
    {
        QuietenAlsa();
        RaylibLog.IsMuted = true;
        InitAudioDevice();
        RaylibLog.IsMuted = false;
        if (IsAudioDeviceReady()) return true;
        if (OperatingSystem.IsLinux()) CloseLeftovers();
        return false;
    }

    public void Play(Mixer mix)
    {
        _playing = mix;
        Volatile.Write(ref _lastAsked, Stopwatch.GetTimestamp());
        _stream = LoadAudioStream((uint)mix.Rate, 32, 2);
        SetAudioStreamCallback(_stream, &Fill);
        SetAudioStreamVolume(_stream, 1 / MiddleVolume);
        PlayAudioStream(_stream);
    }

    public void Close()
    {
        UnloadAudioStream(_stream);
        var closing = new Thread(CloseAudioDevice) { IsBackground = true, Name = "Closing the sound device" };
        closing.Start();
        while (!closing.Join(Moment)) DeviceThread.Wake();
        DeviceThread.Forget();
    }

    /// <summary>
    /// Each search that no sound server answers leaves a descriptor open, of memory for talking to one. They would run out
    /// in a long game.
    /// </summary>
    private static void CloseLeftovers()
    {
        foreach (var descriptor in new DirectoryInfo("/proc/self/fd").EnumerateFileSystemInfos())
        {
            if (descriptor.LinkTarget != "/memfd:pulseaudio (deleted)") continue;
            new SafeFileHandle(int.Parse(descriptor.Name, CultureInfo.InvariantCulture), ownsHandle: true).Dispose();
        }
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
