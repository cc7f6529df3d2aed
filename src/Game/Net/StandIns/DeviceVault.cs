using System.Security.Cryptography;

namespace Tarnel.StandIns;

/// <summary>What a phone keeps in its key store, here in a folder that only this user may open.</summary>
public sealed class DeviceVault : IDisposable
{
    public const string FolderName = "device";

    private readonly PreferenceStore _values;
    private DeviceKey? _key;

    public DeviceVault(GameHost host)
    {
        var folder = Path.Combine(host.DataDirectory, FolderName);
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(
            folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        _values = new PreferenceStore(Path.Combine(folder, "vault.json"));
    }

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
        var key = DeviceKey.Create();
        this["key"] = key.Export();
        return key;
    }
}
