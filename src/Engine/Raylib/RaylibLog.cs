using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tarnel.Engine.Raylib;

/// <summary>Brings what Raylib says into our log; its reports of each step only as details.</summary>
internal static unsafe class RaylibLog
{
    private const string RendererMark = "> Renderer:";

    /// <summary>The name of the graphics chip: Raylib tells it only in its log, as the window opens.</summary>
    public static string Renderer { get; private set; } = "";

    /// <summary>Whether there is no such chip, and the processor draws.</summary>
    public static bool DrawsInSoftware => Renderer.StartsWith("llvmpipe") || Renderer.StartsWith("softpipe");

    /// <summary>Whether this thread tries what may well fail, again and again.</summary>
    [field: ThreadStatic]
    public static bool IsMuted { get; set; }

    public static void Connect()
    {
        Raylib_cs.Raylib.SetTraceLogLevel(TraceLogLevel.Info);
        Raylib_cs.Raylib.SetTraceLogCallback(&Write);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Write(int level, sbyte* text, sbyte* arguments)
    {
        if (IsMuted) return;
        var line = "Raylib: " + Logging.GetLogMessage((IntPtr)text, (IntPtr)arguments);
        if (line.Split(RendererMark) is [_, var name]) Renderer = name.Trim();
        Log.Write(new LogLine((TraceLogLevel)level switch
        {
            TraceLogLevel.Warning => LogLevel.Warning,
            TraceLogLevel.Error or TraceLogLevel.Fatal => LogLevel.Error,
            _ => LogLevel.Debug,
        }, line));
    }
}
