/*
 * Wraps arrays in a record, so that the JSON has an object at its root.
 */
using System.Text.Json;

namespace Tarnel;

/// <summary>An array as a JSON object with the one member "Items".</summary>
public static class ArrayForJsonUtility
{
    /// <summary>
    /// System.Text.Json skips public fields unless told otherwise.
    /// </summary>
    private static readonly JsonSerializerOptions Compact = new() { IncludeFields = true };
    private static readonly JsonSerializerOptions Indented = new(Compact) { WriteIndented = true };

    public static string ToJson<T>(T[] array, bool prettyPrint = false) =>
        JsonSerializer.Serialize(new Wrapper<T>(array), prettyPrint ? Indented : Compact);

    /// <summary>
    /// A JSON null, or a missing or null "Items", gives an empty array; malformed text throws.
    /// </summary>
    public static T[] FromJson<T>(string json) => JsonSerializer.Deserialize<Wrapper<T>>(json, Compact)?.Items ?? [];

    private sealed record Wrapper<T>(T[]? Items);
}
