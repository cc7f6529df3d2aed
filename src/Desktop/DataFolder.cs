using Tarnel.Engine.Preferences;

namespace Tarnel.Desktop;

/// <summary>Where player and settings are kept. One program at a time has it.</summary>
internal sealed class DataFolder : IDisposable
{
    private const string LockFile = "running.lock";

    private readonly bool _isTemporary;
    private readonly FileStream _lock;

    /// <param name="forGallery">Its pages play with a player of their own, unless a folder is named.</param>
    public DataFolder(string? path, bool fresh, bool forGallery)
    {
        // Starting afresh must not cost anybody the player they have: without a folder of its own it leaves nothing
        // behind.
        _isTemporary = fresh && path is null;
        var usual = Path.Combine(PreferenceStore.UserFolder("Tarnel"), forGallery ? "gallery" : "");
        Root = Path.GetFullPath(path ?? (fresh ? Directory.CreateTempSubdirectory("tarnel-").FullName : usual));
        Directory.CreateDirectory(Root);
        _lock = Lock();
        if (fresh && Directory.Exists(Location)) Directory.Delete(Location, recursive: true);
        Directory.CreateDirectory(Location);
    }

    /// <summary>
    /// Holds all files of the game. The folder that was named may hold other things, which are never touched.
    /// </summary>
    public string Location => Path.Combine(Root, "tarnel-data");
    public string Server => Path.Combine(Location, "server");
    public string Preferences => Path.Combine(Location, "preferences.json");

    private string Root { get; }

    public string Log(string name) => Path.Combine(Location, "logs", name + ".log");

    public void Dispose()
    {
        _lock.Dispose();
        if (_isTemporary) Directory.Delete(Root, recursive: true);
    }

    // The system lets go of it however the program ends, so a file that is left over means nothing.
    private FileStream Lock()
    {
        var file = Path.Combine(Root, LockFile);
        try
        {
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException) when (File.Exists(file))
        {
            throw new AlreadyRunningException(Root, Preferences);
        }
    }
}
