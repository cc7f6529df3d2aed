/*
 * Wraps a JSON object and gives derived results typed ways to read it. The readers differ in how
 * they take a missing or mistyped value: the `OrNone` ones give null, the `readAs` ones an empty
 * text or 0, the `opt` ones the caller's default, and `RequiredBool` throws. The object itself is
 * kept, so `toJsonString` gives back fields that no reader knows.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace PelkKestLib;

/// <summary>
/// A result of the platform library: a JSON object, which travels back whole where it is handed in again.
/// </summary>
public abstract class PluginObjectBase(JsonObject? data)
{
    protected PluginObjectBase(string? json) : this(ParseObject(json)) { }

    protected JsonObject? mJsonData => data;

    /// <summary>Null for anything but a JSON object.</summary>
    public static JsonObject? ParseObject(string? json)
    {
        try
        {
            // A repeated key makes the parse fail, and so yields null, instead of leaving open
            // which value counts. A null text is parsed as "null", because `Parse` would throw
            // something other than `JsonException` on it.
            var strict = new JsonDocumentOptions { AllowDuplicateProperties = false };
            return JsonNode.Parse(json ?? "null", documentOptions: strict) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public static string? TextOrNone(JsonNode? value) =>
        value?.GetValueKind() == JsonValueKind.String ? (string?)value : null;

    /// <summary>
    /// Goes through the JSON text because a node made from an int can't be cast straight to double.
    /// </summary>
    public static double? NumberOrNone(JsonNode? value) =>
        value?.GetValueKind() == JsonValueKind.Number ? convertToDouble(value.ToJsonString()) : null;

    public string toJsonString() => data?.ToJsonString() ?? "null";

    protected static int convertToInt(string? text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : 0;

    protected static double convertToDouble(string? text) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : 0;

    /// <summary>For what a result can't do without.</summary>
    protected static bool RequiredBool(JsonObject data, string key) =>
        BoolOrNone(data[key]) ?? throw new FormatException($"\"{key}\" is neither true nor false");

    /// <summary>Null where there is no array.</summary>
    protected static T[]? ArrayOrNone<T>(JsonObject data, string key, Func<JsonObject, T> read) =>
        (data[key] as JsonArray)?.OfType<JsonObject>().Select(read).ToArray();

    protected bool Has(string key) => data?.ContainsKey(key) ?? false;
    protected string? TextOrNone(string key) => TextOrNone(data?[key]);
    protected string readAsString(string key) => TextOrNone(key) ?? "";
    /// <summary>
    /// A number is cut towards zero, 3.9 to 3; a text must be a whole number, so "42" gives 42 but
    /// "3.9" gives 0.
    /// </summary>
    protected int readAsInt(string key) => (int?)NumberOrNone(data?[key]) ?? convertToInt(TextOrNone(key));
    protected double readAsDouble(string key) => NumberOrNone(data?[key]) ?? convertToDouble(TextOrNone(key));
    protected bool optBool(string key, bool defaultValue) => BoolOrNone(data?[key]) ?? defaultValue;
    /// <summary>
    /// Doesn't accept a number written as text, unlike `readAsDouble`: "1.5" in quotes gives the
    /// default.
    /// </summary>
    protected double optDouble(string key, double defaultValue) => NumberOrNone(data?[key]) ?? defaultValue;

    private static bool? BoolOrNone(JsonNode? value) =>
        value?.GetValueKind() is JsonValueKind.True or JsonValueKind.False ? (bool)value : null;
}
