using System.Globalization;
using Tarnel.Engine.Content;

namespace Tarnel.Engine;

/// <summary>
/// The lines of this run, from any thread. Those of the run before are kept beside it, or of a long run those before the
/// last ones. No log is a reason not to play: where its file can't be written there is none.
/// </summary>
public sealed class LogFile : IDisposable
{
    private const long MostBytes = 4 << 20;

    private readonly Lock _gate = new();
    private readonly string _path;
    private StreamWriter? _writer;
    private long _end;

    public LogFile(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        _path = path;
        Begin();
    }

    public void Write(string line)
    {
        var time = TimeProvider.System.GetLocalNow().ToString("HH:mm:ss.fff", CultureInfo.InvariantCulture);
        lock (_gate)
        {
            try
            {
                if (_writer?.BaseStream.Length >= _end)
                {
                    _writer.Dispose();
                    Begin();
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

    private void Begin()
    {
        try
        {
            if (File.Exists(_path)) File.Move(_path, Path.ChangeExtension(_path, ".previous.log"), overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Somebody has it open. It goes on below the lines of the run before.
        }
        try
        {
            _writer = HeldFile.Try(() => new StreamWriter(_path, append: true) { AutoFlush = true });
            _end = _writer.BaseStream.Length + MostBytes;
        }
        catch (IOException)
        {
            _writer = null;
        }
    }
}
