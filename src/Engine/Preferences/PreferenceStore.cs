namespace Tarnel.Engine.Preferences;

/// <summary>The player's small settings: whole numbers, numbers and texts by key, in one file that is written on
/// <see cref="Flush"/> and on exit. A value of another kind than the one asked for counts as absent.</summary>
public sealed class PreferenceStore : IDisposable
{
    private readonly PreferenceFile _file;
    private readonly Dictionary<string, object> _values;
    private readonly Dictionary<string, object?> _changes = [];
    private bool _clearFirst;

    /// <param name="path">The file; its folder is made when it is first written.</param>
    /// <exception cref="IOException">The file is there but can't be read now.</exception>
    public PreferenceStore(string path)
    {
        _file = new PreferenceFile(path);
        _values = _file.Read();
    }

    /// <summary>The folder that the platform gives to this user's files of a program. It may not be there yet.</summary>
    public static string UserFolder(string program) => Path.Combine(
        Environment.GetFolderPath(
            Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify), program);

    public int GetInt(string key, int defaultValue = 0) =>
        _values.GetValueOrDefault(key) is int value ? value : defaultValue;

    public float GetFloat(string key, float defaultValue = 0) =>
        _values.GetValueOrDefault(key) is float value ? value : defaultValue;

    public string GetString(string key, string defaultValue = "") =>
        _values.GetValueOrDefault(key) as string ?? defaultValue;

    public void SetInt(string key, int value) => Set(key, value);

    public void SetFloat(string key, float value)
    {
        if (!float.IsFinite(value))
            throw new ArgumentException($"The preference \"{key}\" can't be {value}.", nameof(value));
        Set(key, value);
    }

    public void SetString(string key, string value) => Set(key, value);

    public bool HasKey(string key) => _values.ContainsKey(key);

    public void DeleteKey(string key)
    {
        _values.Remove(key);
        _changes[key] = null;
    }

    public void DeleteAll()
    {
        _values.Clear();
        _changes.Clear();
        _clearFirst = true;
    }

    /// <summary>Takes those of another store over.</summary>
    public void Take(PreferenceStore other, Func<string, bool> isWanted)
    {
        foreach (var (key, value) in other._values)
        {
            if (isWanted(key)) Set(key, value);
        }
    }

    /// <summary>Stores what changed here. Where that fails it is logged, and the next time makes up for it.</summary>
    public void Flush()
    {
        try
        {
            Save();
        }
        catch (IOException e)
        {
            Log.Error($"The preferences can't be stored: {e.Message}");
        }
    }

    /// <summary>
    /// For what must be on the disk before one goes on. The file is read again first: another program may have written
    /// its own changes since, and they stay.
    /// </summary>
    /// <exception cref="IOException">Something of what changed isn't stored.</exception>
    public void Save()
    {
        if (_changes.Count == 0 && !_clearFirst) return;
        var stored = _file.Read();
        if (_clearFirst) stored.Clear();
        foreach (var (key, value) in _changes)
        {
            if (value == null) stored.Remove(key);
            else stored[key] = value;
        }
        _file.Write(stored);
        _changes.Clear();
        _clearFirst = false;
    }

    public void Dispose() => Flush();

    private void Set(string key, object value)
    {
        _values[key] = value;
        _changes[key] = value;
    }
}
