/*
 * Times the cleaning of one text of deeply nested tags, and then the answers to a day's requests
 * that carry it. Each request is written as JSON, and the text takes the place of one string or
 * null at a time. Afterwards the request is sent as it was and the players it returns are kept, so
 * that the next one finds the state it builds on.
 */
using System.Text;
using System.Text.RegularExpressions;
using HTTPComm;
using Tarnel.Tests.Server;

namespace Tarnel.Bench;

/// <summary>A guest sends tags within tags wherever a request has a text. All players wait while it is answered.</summary>
internal static partial class NestedTags
{
    private const int Tags = 75_000, Tries = 3;
    private const long Guest = 100_000_001, Host = 100_000_002;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        // Two tags would give "<a<a>>"; 75,000 make 225,000 characters.
        var text = string.Concat(Enumerable.Repeat("<a", Tags)) + new string('>', Tags);
        yield return ($"a text of {Tags} tags within each other cleaned, ms", Timing.BestOf(Tries, () => PlayerText.Clean(text)), 50);

        using var bench = new RouteBench();
        foreach (var player in new[] { Guest, Host }) bench.AddVeteran(player);
        var (longest, where) = (0.0, "");
        foreach (var (route, request) in new HonestDay(bench, Guest, Host).Requests())
        {
            var honest = ApiJson.Write(request);
            var written = Encoding.UTF8.GetString(honest);
            // Only values match, for a key is followed by a colon: {"name":"Ann","note":null}
            // gives "Ann" and null.
            foreach (var place in Text().Matches(written).AsEnumerable())
            {
                // The match includes its quotes, and null has none, so new ones are written. The
                // text has no character that JSON must escape.
                var forged = Encoding.UTF8.GetBytes($"{written[..place.Index]}\"{text}\"{written[(place.Index + place.Length)..]}");
                var time = Timing.BestOf(Tries, () => bench.Try(Guest, route, forged));
                if (time > longest) (longest, where) = (time, route);
            }
            foreach (var player in bench.Try(Guest, route, honest).Players) bench.Keep(player);
        }
        yield return ($"the longest answer to any request with them ({where}), ms", longest, 50);
    }

    /// <summary>What is null may be a text that this player hasn't written.</summary>
    [GeneratedRegex("(?<=[:,[])(\"[^\"]*\"|null)(?=[],}])")]
    private static partial Regex Text();
}
