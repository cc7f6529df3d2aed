using Tarnel.Engine.Preferences;

namespace Tarnel.Desktop;

/// <summary>Where player and settings are kept.</summary>
internal sealed class DataFolder : IDisposable
{
    private readonly string _path;
    private readonly bool _isTemporary;

    public DataFolder(string? path, bool fresh)
    {
        // Starting afresh must not cost anybody the player they have: without a folder of its own it leaves nothing behind.
        _isTemporary = fresh && path is null;
        _path = path ?? (fresh ? Directory.CreateTempSubdirectory("tarnel-").FullName : PreferenceStore.UserFolder("Tarnel"));
        Directory.CreateDirectory(_path);
        if (!fresh) return;
        File.Delete(Preferences);
        if (Directory.Exists(Server)) Directory.Delete(Server, recursive: true);
    }

    public string Location => _path;
    public string Server => Path.Combine(_path, "server");
    public string Preferences => Path.Combine(_path, "preferences.json");

    public void Dispose()
    {
        if (_isTemporary) Directory.Delete(_path, recursive: true);
    }
}
