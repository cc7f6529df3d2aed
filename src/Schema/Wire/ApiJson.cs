using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace HTTPComm;

/// <summary>The JSON form of every payload: public fields under their own names, enumerations as numbers.</summary>
/// <remarks>
/// Reflection, not generated code: for some 250 types of which a run uses a few dozen it starts faster.
/// </remarks>
public static class ApiJson
{
    /// <summary>Writes every member, null and zero too; reads names without regard to case.</summary>
    public static readonly JsonSerializerOptions Options = Create(JsonIgnoreCondition.Never);

    /// <summary>Leaves out what is null, zero or false: readers give such members the same value.</summary>
    public static readonly JsonSerializerOptions Sparse = Create(JsonIgnoreCondition.WhenWritingDefault);

    /// <summary>The text of a request, its <c>hdr</c> included.</summary>
    public static byte[] Write(RequestPayload request)
    {
        if (request is not RawRequestPayload raw)
        {
            return JsonSerializer.SerializeToUtf8Bytes(request, request.GetType(), Options);
        }
        var members = raw.body is null or "{}" ? "}" : "," + raw.body[1..];
        return Encoding.UTF8.GetBytes($$"""{"hdr":{{JsonSerializer.Serialize(raw.hdr ?? "")}}{{members}}""");
    }

    public static T Read<T>(ReadOnlySpan<byte> text) =>
        JsonSerializer.Deserialize<T>(text, Options) ?? throw new JsonException($"null in place of {typeof(T).Name}");

    private static JsonSerializerOptions Create(JsonIgnoreCondition ignore) => new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        DefaultIgnoreCondition = ignore,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver(),
    };
}
