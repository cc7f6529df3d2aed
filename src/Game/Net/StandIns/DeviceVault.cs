using System.Security.Cryptography;
using System.Text.Json;

namespace Tarnel.StandIns;

/// <summary>What a phone keeps in its key store, here in a folder that only this user may open.</summary>
public sealed class DeviceVault : IDisposable
{
    public const string FolderName = "device";

    private const string FileName = "vault.json";

    private readonly string _path;
    private readonly PreferenceStore _values;
    private readonly string? _firstKey;
    private DeviceKey? _key;

    public DeviceVault(GameHost host)
    {
        _firstKey = host.FirstKey;
        _values = new PreferenceStore(_path = Path.Combine(MakeFolder(host.DataDirectory), FileName));
        KeepCopy();
    }

    /// <summary>Before the game starts: without its key a device has lost its player.</summary>
    /// <inheritdoc cref="GoodCopy.Mend"/>
    public static Mended? Mend(string dataDirectory) =>
        GoodCopy.Mend(Path.Combine(MakeFolder(dataDirectory), FileName), IsSound);

    /// <summary>The key that a folder keeps, without any change there; empty where it has none.</summary>
    public static string KeyIn(string dataDirectory) =>
        new PreferenceStore(Path.Combine(dataDirectory, FolderName, FileName)).GetString("key");

    /// <summary>Made when first asked for, and stored before any server hears of it.</summary>
    public DeviceKey Key => _key ??= ReadKey() ?? CreateKey();

    public string this[string name]
    {
        get => _values.GetString(name);
        set
        {
            if (value == this[name]) return;
            _values.SetString(name, value);
            _values.Flush();
            KeepCopy();
        }
    }

    public void ForgetKey()
    {
        this["key"] = "";
        Dispose();
    }

    public void Dispose()
    {
        _key?.Dispose();
        _key = null;
    }

    private static string MakeFolder(string dataDirectory)
    {
        var folder = Path.Combine(dataDirectory, FolderName);
        return OperatingSystem.IsWindows()
            ? Directory.CreateDirectory(folder).FullName
            : Directory.CreateDirectory(
                folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute).FullName;
    }

    private static bool IsSound(string file)
    {
        try
        {
            var values = JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(file));
            if (values?.GetValueOrDefault("key") is { Length: > 0 } key) DeviceKey.Import(key).Dispose();
            return values is not null;
        }
        catch (Exception e) when (e is JsonException or FormatException or CryptographicException)
        {
            return false;
        }
    }

    // After every change: an older key would be of no use.
    private void KeepCopy()
    {
        try
        {
            if (File.Exists(_path) && IsSound(_path)) GoodCopy.Renew(_path, copy => File.Copy(_path, copy));
        }
        catch (IOException e)
        {
            Log.Warning($"The key of this device can't be copied: {e.Message}");
        }
    }

    private DeviceKey? ReadKey()
    {
        try
        {
            return this["key"] == "" ? null : DeviceKey.Import(this["key"]);
        }
        catch (Exception e) when (e is FormatException or CryptographicException)
        {
            Log.Warning("The key of this device is damaged; it gets a new one");
            return null;
        }
    }

    private DeviceKey CreateKey()
    {
        // One that was given up is never taken again.
        var key = _firstKey is not null && !_values.HasKey("key") ? DeviceKey.Import(_firstKey) : DeviceKey.Create();
        this["key"] = key.Export();
        return key;
    }
}
