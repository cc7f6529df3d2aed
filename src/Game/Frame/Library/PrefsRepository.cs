using System.Globalization;
using System.Text.Json;

namespace Tarnel.Repositories;

public interface IReadOnlyPrefsRepository
{
    /// <summary>
    /// Reads JSON. None for an empty text; one that can't be read is logged, and the default text is read.
    /// </summary>
    T? Get<T>(string key, string defaultValue = "");

    bool GetBool(string key, bool defaultValue = false);
    int GetInt(string key, int defaultValue = 0);
    long GetLong(string key, long defaultValue = 0);
    [Spare] float GetFloat(string key, float defaultValue = 0);
    string GetString(string key, string defaultValue = "");
    bool HasKey(string key);
}

/// <summary>What is written reaches the disk with the next flush, at the latest when the program ends.</summary>
public interface IPrefsRepository
{
    /// <summary>Writes public fields and properties as JSON.</summary>
    void Set<T>(string key, T value);

    void SetBool(string key, bool value);
    void SetInt(string key, int value);
    void SetLong(string key, long value);
    [Spare] void SetFloat(string key, float value);
    void SetString(string key, string value);
    void DeleteKey(string key);
}

/// <summary>
/// Typed access to the game's preference store, and the base of all that keep something on the device.
/// </summary>
public class PrefsRepository : IPrefsRepository, IReadOnlyPrefsRepository
{
    private static readonly JsonSerializerOptions Json =
        new() { IncludeFields = true, RespectNullableAnnotations = true };

    /// <summary>The store of the current world's game.</summary>
    public static PreferenceStore Store => GameServices.Get<PreferenceStore>();

    public T? Get<T>(string key, string defaultValue = "")
    {
        try
        {
            return Read<T>(GetString(key, defaultValue));
        }
        catch (JsonException e)
        {
            DefaultLogger.LogError($"The preference \"{key}\" can't be read and is taken as empty: {e.Message}");
            return Read<T>(defaultValue);
        }
    }

    public bool GetBool(string key, bool defaultValue = false) => GetInt(key, defaultValue ? 1 : 0) != 0;
    public int GetInt(string key, int defaultValue = 0) => Store.GetInt(key, defaultValue);
    [Spare] public float GetFloat(string key, float defaultValue = 0) => Store.GetFloat(key, defaultValue);
    public string GetString(string key, string defaultValue = "") => Store.GetString(key, defaultValue);
    public bool HasKey(string key) => Store.HasKey(key);

    /// <summary>Also reads what was written as a 32-bit number.</summary>
    public long GetLong(string key, long defaultValue = 0)
    {
        if (long.TryParse(GetString(key), CultureInfo.InvariantCulture, out var value)) return value;
        return HasKey(key) ? GetInt(key) : defaultValue;
    }

    public void Set<T>(string key, T value) => SetString(key, JsonSerializer.Serialize(value, Json));
    public void SetBool(string key, bool value) => SetInt(key, value ? 1 : 0);
    public void SetInt(string key, int value) => Store.SetInt(key, value);
    public void SetLong(string key, long value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));
    [Spare] public void SetFloat(string key, float value) => Store.SetFloat(key, value);
    public void SetString(string key, string value) => Store.SetString(key, value);
    public void DeleteKey(string key) => Store.DeleteKey(key);

    /// <summary>For marks that are good for one use: whether the key was there, which it no longer is.</summary>
    protected bool TakeKey(string key)
    {
        var wasThere = HasKey(key);
        DeleteKey(key);
        return wasThere;
    }

    private static T? Read<T>(string text) =>
        string.IsNullOrWhiteSpace(text) ? default : JsonSerializer.Deserialize<T>(text, Json);
}
