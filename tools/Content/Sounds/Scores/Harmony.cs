using System.Text.RegularExpressions;
using Tarnel.Engine.Documents;

namespace Tarnel.Content.Sounds;

/// <summary>A chord or a key: the notes that belong to it, as half tones above its root.</summary>
internal sealed partial record Harmony(string Name, int Root, int[] Steps, int Bass)
{
    private static readonly Dictionary<string, int[]> Chords = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["dim"] = [0, 3, 6], ["sus2"] = [0, 2, 7], ["sus4"] = [0, 5, 7],
        ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11], ["m7b5"] = [0, 3, 6, 10],
        ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9], ["7sus4"] = [0, 5, 7, 10],
    };

    private static readonly Dictionary<string, int[]> Scales = new()
    {
        ["-major"] = [0, 2, 4, 5, 7, 9, 11], ["-minor"] = [0, 2, 3, 5, 7, 8, 10],
        ["-dorian"] = [0, 2, 3, 5, 7, 9, 10], ["-lydian"] = [0, 2, 4, 6, 7, 9, 11],
    };

    public static Harmony ReadChord(Token token) => Read(token, Chords, "chord");
    public static Harmony ReadKey(Token token) => Read(token, Scales, "key");

    public bool Has(int pitch) => Steps.Contains(Pitch.Interval(Root, pitch));

    /// <summary>Whether a note lies a half tone above one of its own, which no ear forgives for long.</summary>
    public bool Clashes(int pitch) => !Has(pitch) && Has(pitch - 1);

    /// <summary>
    /// All its notes within an octave, so that one chord moves to the next by the shortest ways. Only the root of a
    /// major seventh is left to the bass: the two would rub.
    /// </summary>
    public IEnumerable<int> Voicing(int low) =>
        Steps.Where(step => step > 0 || !Has(Root - 1)).Select(step => Pitch.Above(low, Root + step)).Order();

    /// <summary>1 is its bass; 3, 5 and 7 count from its root, 8, 10 and 12 an octave higher, and so on.</summary>
    public int? Degree(int degree, int low)
    {
        if (degree == 1) return Pitch.Above(low, Bass);
        var (octave, place) = Math.DivRem(degree - 1, 7);
        var seventh = Steps.Length > 3 ? Steps[3] : 12;
        int? step = place switch { 0 => 0, 1 => 2, 2 => Steps[1], 4 => Steps[2], 6 => seventh, _ => null };
        return Pitch.Above(low, Root) + 12 * octave + step;
    }

    private static Harmony Read(Token token, Dictionary<string, int[]> kinds, string what)
    {
        var parts = Spelling().Match(token.Text).Groups;
        var kind = parts["kind"].Value;
        if (!parts[0].Success || !kinds.TryGetValue(kind, out var steps))
        {
            var hint = NearMiss.Hint(token.Text, kinds.Keys.Select(known => parts["root"].Value + known));
            throw token.Error($"\"{token.Text}\" is no {what}{hint}");
        }
        var root = Pitch.OfLetter(parts["root"].Value);
        return new Harmony(token.Text, root, steps, parts["bass"].Success ? Pitch.OfLetter(parts["bass"].Value) : root);
    }

    [GeneratedRegex("^(?<root>[A-G][#b]?)(?<kind>[^/]*)(/(?<bass>[A-G][#b]?))?$")]
    private static partial Regex Spelling();
}
