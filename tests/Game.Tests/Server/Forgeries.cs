/*
 * Turns one honest JSON request into a lazy sequence of forged bodies, each with one value
 * replaced, followed by bodies that are no proper request at all. Variants walks down the tree and
 * calls itself for members and rows, and each level puts the changed part into its own copy
 * through With.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tarnel.Tests.Server;

/// <summary>What a cheat may make of an honest request.</summary>
static class Forgeries
{
    private const long Cheat = 100_000_001, Other = 100_000_002;
    private const int TooManyRows = 10_001;

    private static readonly long[] Numbers =
        [0, 1, -5, int.MaxValue, int.MinValue, long.MaxValue, Other, 600210201001, 2_000_000_000];

    private static readonly string?[] Texts =
        [null, "", "nobody", $"{Other}-1", $"{Cheat}-1", $"{Other}", "-1", new('x', 100_000), "a\nb"];

    private static readonly string[] NoRequests = ["", "null", "[]", "{", """{"hdr":"\ud800"}"""];

    /// <summary>The request once for each value that a cheat may put in place of one of its own.</summary>
    public static IEnumerable<byte[]> Of(byte[] honest) =>
        Variants(JsonNode.Parse(honest)).Select(forged => JsonSerializer.SerializeToUtf8Bytes(forged))
            .Concat(NoRequests.Select(Encoding.UTF8.GetBytes));

    /// <summary>
    /// The member "hdr" is left alone at every depth. For {"id":3} the number gives the nine listed
    /// values, 21 and the text "5", and the object adds null for itself: twelve variants. A member
    /// that is null gives none. Numbers must be readable as long.
    /// </summary>
    private static IEnumerable<JsonNode?> Variants(JsonNode? node) => node switch
    {
        JsonObject members => members.Where(member => member.Key != "hdr").SelectMany(member => Variants(member.Value)
            .Select(value => With(members, copy => copy[member.Key] = value))).Append(null),
        JsonArray rows => VariantsOf(rows),
        JsonValue value => value.GetValueKind() switch
        {
            JsonValueKind.Number => Numbers.Append(value.GetValue<long>() * 7).Select(number => (JsonNode?)number)
                .Append("5"),
            JsonValueKind.String => Texts.Select(text => (JsonNode?)text).Append(5),
            var flag => [flag != JsonValueKind.True],
        },
        _ => [],
    };

    private static IEnumerable<JsonNode?> VariantsOf(JsonArray rows)
    {
        yield return null;
        yield return new JsonArray();
        yield return new JsonArray((JsonNode?)null);
        // An empty list has no row to repeat or alter, so it ends after the three general
        // variants.
        if (rows is not [var first, ..]) yield break;
        yield return With(rows, copy => copy.Add(null));
        // Rows are cloned because a JsonNode can have only one parent.
        yield return new JsonArray([.. rows.Concat(rows).Select(row => row?.DeepClone())]);
        yield return new JsonArray([.. Enumerable.Repeat(first, TooManyRows).Select(row => row?.DeepClone())]);
        // Only the first row is varied, and the others stay honest.
        foreach (var variant in Variants(first)) yield return With(rows, copy => copy[0] = variant);
    }

    private static T With<T>(T node, Action<T> change) where T : JsonNode
    {
        var copy = (T)node.DeepClone();
        change(copy);
        return copy;
    }
}
