using System.Buffers;
using System.Globalization;
using System.Text.Json;
using Tarnel.Engine.Content;

namespace Tarnel.Engine.Preferences;

/// <summary>Reads and writes the values as one flat JSON object, and keeps a good copy of it.</summary>
internal sealed class PreferenceFile(string path)
{
    private static readonly JsonWriterOptions Indented = new() { Indented = true };

    private bool _isDamaged;

    /// <summary>
    /// The stored values, or those of the copy where the file is missing or damaged. Nothing changes on the disk.
    /// </summary>
    /// <exception cref="IOException">It can't be read now. It may be whole all the same.</exception>
    public Dictionary<string, object> Read()
    {
        var isThere = File.Exists(path);
        if (isThere && Parse(path) is { } values) return values;
        _isDamaged = isThere;
        var copy = GoodCopy.Of(path);
        if (!File.Exists(copy) || Parse(copy) is not { } copied) return [];
        Log.Warning($"The preferences are taken from {copy}");
        return copied;
    }

    /// <exception cref="IOException">What was stored before is still there.</exception>
    public void Write(Dictionary<string, object> values)
    {
        var json = new ArrayBufferWriter<byte>();
        using (var writer = new Utf8JsonWriter(json, Indented)) Write(values, writer);
        if (_isDamaged) SetAside();
        WholeFile.Write(path, json.WrittenSpan, isPrecious: true);
        try
        {
            WholeFile.Write(GoodCopy.Of(path), json.WrittenSpan);
        }
        catch (IOException e)
        {
            Log.Warning($"{path} has no new copy: {e.Message}");
        }
    }

    private void SetAside()
    {
        var aside = path + ".damaged";
        WholeFile.Replace(aside, by: path);
        _isDamaged = false;
        Log.Warning($"The preferences in {path} can't be read, the file is kept as {aside}");
    }

    /// <summary>Null for a damaged file.</summary>
    private static Dictionary<string, object>? Parse(string path)
    {
        var json = WholeFile.Read(path);
        try
        {
            return Parse(json);
        }
        catch (Exception e)
            when (e is JsonException or InvalidOperationException or FormatException or ArgumentException)
        {
            return null;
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
        if (isWhole) return element.GetInt32();
        // What is too large for a float is read as infinite, which can't be written.
        return element.GetSingle() is var number && float.IsFinite(number) ? number : throw new FormatException();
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
