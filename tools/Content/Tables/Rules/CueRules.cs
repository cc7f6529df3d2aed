using Tarnel.Content.Sounds;
using Tarnel.Engine.Documents;

namespace Tarnel.Content.Tables.Rules;

/// <summary>Every cue and every cue sheet that a row names has a score.</summary>
internal static class CueRules
{
    public static IEnumerable<Problem> Check(TableSet tables, ScoreFolder scores) =>
        from row in tables.All
        // A score that can't be read is reported by its own step.
        where scores.Problems.Count == 0
        from column in row.Values.Keys
        let known = NamesFor(column, scores)
        let name = row.Text(column)
        where known is not null && !string.IsNullOrEmpty(name) && !known.Contains(name)
        select row.Problem($"{column} names the sound '{name}', which has no score{NearMiss.Hint(name, known)}");

    private static IEnumerable<string>? NamesFor(string column, ScoreFolder scores) => column switch
    {
        "Bgm" or "VoiceLotteryCueSheet" => scores.Sheets.Keys,
        "VoiceCueSheet" or "SeCueSheet" => scores.Sheets.Values,
        _ => column.StartsWith("VoiceLabel", StringComparison.Ordinal) ? scores.Sheets.Keys : null,
    };
}
