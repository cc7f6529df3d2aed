using System.Globalization;

namespace Tarnel.Engine;

/// <summary>
/// The lines of this run, from any thread. Those of the run before are kept beside it, or of a long run those before the
/// last ones.
/// </summary>
public sealed class LogFile : IDisposable
{
    private const long LargestSize = 4 << 20;

    private readonly Lock _gate = new();
    private readonly string _path;
    private StreamWriter? _writer;

    public LogFile(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        _writer = Begin(_path = path);
    }

    public void Write(string line)
    {
        var time = TimeProvider.System.GetLocalNow().ToString("HH:mm:ss.fff", CultureInfo.InvariantCulture);
        lock (_gate)
        {
            try
            {
                if (_writer?.BaseStream.Length >= LargestSize)
                {
                    _writer.Dispose();
                    _writer = Begin(_path);
                }
                _writer?.WriteLine($"{time} {line}");
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // A full disk ends the log, not the game.
                _writer = null;
            }
        }
    }

    public void Dispose()
    {
        lock (_gate)
        {
            _writer?.Dispose();
            _writer = null;
        }
    }

    private static StreamWriter Begin(string path)
    {
        if (File.Exists(path)) File.Move(path, Path.ChangeExtension(path, ".previous.log"), overwrite: true);
        return new StreamWriter(path) { AutoFlush = true };
    }
}
