using System.Buffers;
using System.Globalization;
using System.Text.Json;
using Tarnel.Engine.Content;

namespace Tarnel.Engine.Preferences;

/// <summary>
/// Reads and writes the values as one flat JSON object, so that no failure leaves half a file behind. The file before the
/// last change is kept as its good copy.
/// </summary>
internal sealed class PreferenceFile(string path)
{
    private static readonly JsonWriterOptions Indented = new() { Indented = true };

    /// <summary>
    /// The stored values, or where the file is missing or can't be read those of its copy; null where it can't be read
    /// and stays in its place.
    /// </summary>
    public Dictionary<string, object>? Read()
    {
        try
        {
            return File.Exists(path) ? Parse(File.ReadAllBytes(path)) : ReadCopy();
        }
        catch (Exception e) when (IsUnreadable(e))
        {
            return SetAside(e) ? ReadCopy() : null;
        }
    }

    public Dictionary<string, object> ReadCopy()
    {
        var copy = GoodCopy.Of(path);
        try
        {
            if (!File.Exists(copy)) return [];
            var values = Parse(File.ReadAllBytes(copy));
            Log.Warning($"The preferences are taken from {copy}");
            return values;
        }
        catch (Exception e) when (IsUnreadable(e))
        {
            return [];
        }
    }

    public bool Write(Dictionary<string, object> values)
    {
        var json = new ArrayBufferWriter<byte>();
        using (var writer = new Utf8JsonWriter(json, Indented)) Write(values, writer);
        try
        {
            WholeFile.Write(path, json.WrittenSpan, isPrecious: true, keepOldAs: GoodCopy.Of(path));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences can't be written to {path}: {e.Message}");
            return false;
        }
    }

    /// <summary>By what is in it, or by the disk.</summary>
    private static bool IsUnreadable(Exception e) =>
        e is JsonException or InvalidOperationException or FormatException or ArgumentException
            or IOException or UnauthorizedAccessException;

    private bool SetAside(Exception damage)
    {
        var aside = path + ".damaged";
        try
        {
            File.Move(path, aside, overwrite: true);
            Log.Warning($"The preferences in {path} can't be read, the file is kept as {aside}: {damage.Message}");
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences in {path} can be neither read nor set aside: {e.Message}");
            return false;
        }
    }

    private static Dictionary<string, object> Parse(byte[] json)
    {
        using var document = JsonDocument.Parse(json);
        return document.RootElement.EnumerateObject().ToDictionary(entry => entry.Name, entry => Value(entry.Value));
    }

    private static object Value(JsonElement element)
    {
        if (element.ValueKind == JsonValueKind.String) return element.GetString()!;
        var isWhole = !element.GetRawText().AsSpan().ContainsAny('.', 'e', 'E');
        return isWhole ? (object)element.GetInt32() : element.GetSingle();
    }

    private static void Write(Dictionary<string, object> values, Utf8JsonWriter writer)
    {
        writer.WriteStartObject();
        foreach (var (key, value) in values.OrderBy(entry => entry.Key, StringComparer.Ordinal))
        {
            writer.WritePropertyName(key);
            if (value is string text) writer.WriteStringValue(text);
            else writer.WriteRawValue(Number(value));
        }
        writer.WriteEndObject();
    }

    /// <summary>A float keeps its point, which is how it is told from a whole number when read.</summary>
    private static string Number(object value)
    {
        var text = ((IFormattable)value).ToString(null, CultureInfo.InvariantCulture);
        return value is float && !text.AsSpan().ContainsAny('.', 'E') ? text + ".0" : text;
    }
}
