using System.Security.Cryptography;
using System.Text.Json;

namespace Tarnel.StandIns;

/// <summary>What a phone keeps in its key store, here in a folder that only this user may open.</summary>
public sealed class DeviceVault(GameHost host) : IDisposable
{
    public const string FolderName = "device";

    private const string FileName = "vault.json";

    private DeviceKey? _key;

    private PreferenceStore Values => field ??= Open();

    /// <summary>Before the game starts: without its key a device has lost its player.</summary>
    /// <inheritdoc cref="GoodCopy.Mend"/>
    public static Mended? Mend(string dataDirectory) =>
        GoodCopy.Mend(Path.Combine(MakeFolder(dataDirectory), FileName), IsSound);

    /// <summary>The key that a folder keeps, without any change there; empty where it has none.</summary>
    public static string KeyIn(string dataDirectory) =>
        new PreferenceStore(Path.Combine(dataDirectory, FolderName, FileName)).GetString("key");

    /// <summary>
    /// Made when first asked for. It is on the disk before any server hears of it: else the next start would have
    /// another, and the server a player whom nobody finds again.
    /// </summary>
    /// <exception cref="IOException">It can't be stored now.</exception>
    public DeviceKey Key
    {
        get
        {
            if (_key is not null) return _key;
            var key = ReadKey() ?? CreateKey();
            Values.Save();
            return _key = key;
        }
    }

    public string this[string name]
    {
        get => Values.GetString(name);
        set => Set((name, value));
    }

    /// <summary>All at once, so that no end of the program leaves some of them behind.</summary>
    public void Set(params (string Name, string Value)[] values)
    {
        foreach (var (name, value) in values.Where(entry => entry.Value != this[entry.Name]))
            Values.SetString(name, value);
        Values.Flush();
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
            var values = JsonSerializer.Deserialize<Dictionary<string, string>>(WholeFile.Read(file));
            if (values?.GetValueOrDefault("key") is { Length: > 0 } key) DeviceKey.Import(key).Dispose();
            return values is not null;
        }
        catch (Exception e) when (e is JsonException or FormatException or CryptographicException)
        {
            return false;
        }
    }

    private PreferenceStore Open()
    {
        var path = Path.Combine(MakeFolder(host.DataDirectory), FileName);
        var values = new PreferenceStore(path);
        try
        {
            // The last change may not have got as far as the copy, and an older key would be of no use.
            if (File.Exists(path) && IsSound(path)) GoodCopy.Renew(path);
        }
        catch (IOException e)
        {
            Log.Warning($"The key of this device can't be copied: {e.Message}");
        }
        return values;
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
        // The first key is taken once: where a key was given up, a new one is made.
        var key = host.FirstKey is { } first && !Values.HasKey("key") ? DeviceKey.Import(first) : DeviceKey.Create();
        Values.SetString("key", key.Export());
        return key;
    }
}
