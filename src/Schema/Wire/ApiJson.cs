using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace HTTPComm;

/// <summary>The JSON form of every payload: public fields under their own names, enumerations as numbers.</summary>
/// <remarks>Reflection, not generated code: for some 250 types of which a run uses a few dozen it starts faster.</remarks>
public static class ApiJson
{
    /// <summary>Writes every member, null and zero too; reads names without regard to case.</summary>
    public static readonly JsonSerializerOptions Options = Create(JsonIgnoreCondition.Never);

    /// <summary>Leaves out what is null, zero or false: readers give such members the same value.</summary>
    public static readonly JsonSerializerOptions Sparse = Create(JsonIgnoreCondition.WhenWritingDefault);

    static JsonSerializerOptions Create(JsonIgnoreCondition ignore) => new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        DefaultIgnoreCondition = ignore,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver(),
    };
}
