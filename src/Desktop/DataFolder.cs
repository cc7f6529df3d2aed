using HTTPComm;
using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Engine.Preferences;

namespace Tarnel.Desktop;

/// <summary>Where player and settings are kept. One program at a time has it.</summary>
internal sealed class DataFolder : IDisposable
{
    private const string LockFile = "running.lock";

    private readonly bool _isTemporary;
    private readonly FileStream _lock;

    /// <param name="forGallery">Its pages play with a player of their own, unless a folder is named.</param>
    /// <param name="host">On another's server one is another player, who has a folder for each.</param>
    public DataFolder(string? path, bool fresh, bool forGallery, HostCode? host = null)
    {
        // Starting afresh must not cost anybody the player they have: without a folder of its own it leaves nothing
        // behind.
        _isTemporary = fresh && path is null;
        var usual = Path.Combine(PreferenceStore.UserFolder("Tarnel"), forGallery ? "gallery" : "");
        Root = Path.GetFullPath(path ?? (fresh ? Directory.CreateTempSubdirectory("tarnel-").FullName : usual));
        if (host is not null && !_isTemporary)
        {
            if (!fresh) Home = Location;
            Root = Path.Combine(Root, "guest", host.Fingerprint);
        }
        _lock = Using(() => Lock(Directory.CreateDirectory(Root)));
        if (fresh && Directory.Exists(Location)) Using(() => Delete(Location));
        Using(() => Directory.CreateDirectory(Location));
    }

    /// <summary>
    /// Holds all files of the game. The folder that was named may hold other things, which are never touched.
    /// </summary>
    public string Location => Path.Combine(Root, "tarnel-data");

    /// <summary>Where a guest's player at home is, if he brings one.</summary>
    public string? Home { get; }
    public string Server => ServerIn(Location);
    public string Preferences => PreferencesIn(Location);

    private string Root { get; }

    public static string ServerIn(string location) => Path.Combine(location, "server");
    public static string PreferencesIn(string location) => Path.Combine(location, "preferences.json");

    /// <summary>Keeps all of a damaged player under another name, so that the next start is a first one.</summary>
    public static void SetAside(string location)
    {
        var aside = Enumerable.Range(1, int.MaxValue).Select(n => $"{location}-damaged{n}").First(p => !Path.Exists(p));
        Using(location, () => HeldFile.Try(() => Directory.Move(location, aside)));
    }

    public LogFile OpenLog(string name) => Using(() => new LogFile(Path.Combine(Location, "logs", name + ".log")));

    /// <summary>For work on the folder without which the game can't start.</summary>
    public T Using<T>(Func<T> work) => Using(Location, work);

    /// <inheritdoc cref="Using{T}(Func{T})"/>
    public static T Using<T>(string location, Func<T> work)
    {
        try
        {
            return work();
        }
        catch (Exception e) when (DataFolderException.Covers(e))
        {
            throw DataFolderException.Of(e, location);
        }
    }

    public void Dispose()
    {
        _lock.Dispose();
        if (!_isTemporary) return;
        try
        {
            Delete(Root);
        }
        catch (IOException e)
        {
            Log.Warning($"{Root} is left behind: {e.Message}");
        }
    }

    private static bool Delete(string folder) => HeldFile.Try(() => Directory.Delete(folder, recursive: true));

    /// <summary>A folder that can't be written to lets its files be read, another program's lock doesn't.</summary>
    private static bool IsHeld(string file)
    {
        try
        {
            File.OpenRead(file).Dispose();
            return false;
        }
        catch (UnauthorizedAccessException)
        {
            return false;
        }
        catch (IOException)
        {
            return File.Exists(file);
        }
    }

    // The system lets go of it however the program ends, so a file that is left over means nothing.
    private FileStream Lock(DirectoryInfo root)
    {
        var file = Path.Combine(root.FullName, LockFile);
        try
        {
            return HeldFile.Try(
                () => new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException) when (IsHeld(file))
        {
            throw new DataFolderException(
                $"The game is already running on {Root}. Close it, or give this one a folder with --data.",
                "Error.AlreadyRunning", Location);
        }
    }
}
