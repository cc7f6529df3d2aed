using System.Text.RegularExpressions;
using Tarnel.Master;

namespace Tarnel.Content.Tables.Rules;

/// <summary>
/// What is filled into a text changes the words beside it: one gem and two gems, "d’Ysmay", a Korean particle. Such a text
/// names both forms, and the program chooses.
/// </summary>
internal static partial class FormRules
{
    public static IEnumerable<Problem> Check(IReadOnlyList<TextSet> languages) => languages.SelectMany(Check);

    private static IEnumerable<Problem> Check(TextSet texts)
    {
        // A word that stands for many in one text does so in all.
        var many = texts.All.SelectMany(text => Counted().Matches(text.Text)).Select(match => match.Groups[1].Value)
            .ToHashSet();
        foreach (var text in texts.All)
        {
            if (AfterPlace().Matches(text.Text).FirstOrDefault(match => many.Contains(match.Groups[1].Value)) is { } count)
            {
                yield return Problem(
                    $"\"{count.Value}\" would also be written for 1: {{0:one …|# {count.Groups[1].Value}}} has both forms");
            }
            if (texts.Language == TPLanguage.Korean && OneParticle().Match(text.Text) is { Success: true } particle)
                yield return Problem($"\"{particle.Value}\" fits only some names: 은(는), 이(가), 을(를), 과(와), 으로(로)");
            if (texts.Language == TPLanguage.Japanese && HalfSpace().IsMatch(text.Text))
                yield return Problem("after ！ and ？ stands a full-width space");
            if (SpacesOf(texts.Language)?.Match(text.Text) is { Success: true } space)
                yield return Problem($"\"{space.Value}\" has another space here: text/{texts.Language.Code}.md");
            var marks = texts.Language == TPLanguage.English ? "“”‘’" : "\"'";
            if (NumberForm().Replace(text.Text, "").FirstOrDefault(marks.Contains) is not '\0' and var mark)
                yield return Problem($"{mark} is no quotation mark or apostrophe here: text/{texts.Language.Code}.md");

            Problem Problem(string fault) => new(text.Place.File, text.Place.Line, fault);
        }
    }

    /// <summary>What may not stand there in that language.</summary>
    private static Regex? SpacesOf(TPLanguage.Language language) => language.Code switch
    {
        TPLanguage.GermanCode => GermanSpace(),
        TPLanguage.FrenchCode => FrenchSpace(),
        _ => null,
    };

    [GeneratedRegex(" %")]
    private static partial Regex GermanSpace();

    [GeneratedRegex("[ \u00A0][?!;%]| [:»]|« ")]
    private static partial Regex FrenchSpace();

    [GeneratedRegex(@"\|[^}|]*# (\p{L}+)[^}|]*\}")]
    private static partial Regex Counted();

    [GeneratedRegex(@"\{\d(?::#,0)?\}(?:<[^>]*>)? (\p{L}+)")]
    private static partial Regex AfterPlace();

    /// <summary>Numbers above 0, below it and 0 itself, with words in quotes.</summary>
    [GeneratedRegex(@"\{\d:[^}|]*;[^}|]*\}")]
    private static partial Regex NumberForm();

    [GeneratedRegex("[！？] ")]
    private static partial Regex HalfSpace();

    [GeneratedRegex(@"\{\d\}['’”」』]?(?:은|는|이|가|을|를|과|와|로|으로)(?![(\p{L}])")]
    private static partial Regex OneParticle();
}
