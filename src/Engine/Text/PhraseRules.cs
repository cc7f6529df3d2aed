using System.Collections.Frozen;
using System.Text.Json;

namespace Tarnel.Engine.Text;

/// <summary>
/// Where a Japanese line ends by itself: between phrases, where somebody who reads aloud would pause. The characters
/// around a place speak for or against a pause, each with a weight of its table.
/// </summary>
internal sealed class PhraseRules
{
    // The parts of the table: how far each begins before or after the place, and how many characters it looks at.
    private static readonly (string Name, int From, int Length)[] Parts =
    [
        ("UW1", -3, 1), ("UW2", -2, 1), ("UW3", -1, 1), ("UW4", 0, 1), ("UW5", 1, 1), ("UW6", 2, 1),
        ("BW1", -2, 2), ("BW2", -1, 2), ("BW3", 0, 2), ("TW1", -3, 3), ("TW2", -2, 3), ("TW3", -1, 3), ("TW4", 0, 3),
    ];

    private const int MostKnown = 2000;

    private readonly Dictionary<string, LineStart[]> _known = [];
    private readonly FrozenDictionary<ulong, int> _weights;
    private readonly string[] _wholeWords;
    private readonly int _total;

    public PhraseRules(string file)
    {
        using var table = JsonDocument.Parse(File.ReadAllText(file));
        _wholeWords = [.. table.RootElement.GetProperty("whole").EnumerateArray().Select(word => word.GetString()!)];
        _weights = Parts.Index()
            .SelectMany(part => table.RootElement.GetProperty(part.Item.Name).EnumerateObject()
                .Select(weight => KeyValuePair.Create(KeyOf(part.Index, weight.Name), weight.Value.GetInt32())))
            .ToFrozenDictionary();
        _total = _weights.Values.Sum();
    }

    /// <summary>Of the places where a line may begin, only those between phrases remain free.</summary>
    public void Mark(Span<TextCharacter> text)
    {
        // A reading stands over its word and is no part of the sentence.
        Span<char> buffer = text.Length <= 256 ? stackalloc char[text.Length] : new char[text.Length];
        var length = 0;
        foreach (ref readonly var character in text)
        {
            if (character.Raise <= 0) buffer[length++] = (char)Math.Min(character.Code, char.MaxValue);
        }
        var starts = StartsOf(buffer[..length]);
        var place = 0;
        foreach (ref var character in text)
        {
            if (character.Raise > 0) continue;
            if (character.Start == LineStart.Free) character.Start = starts[place];
            place++;
        }
    }

    /// <summary>Lists show the same few texts again and again.</summary>
    private LineStart[] StartsOf(ReadOnlySpan<char> sentence)
    {
        var known = _known.GetAlternateLookup<ReadOnlySpan<char>>();
        if (known.TryGetValue(sentence, out var starts)) return starts;
        if (_known.Count >= MostKnown) _known.Clear();
        return known[sentence] = FindStarts(sentence);
    }

    private LineStart[] FindStarts(ReadOnlySpan<char> sentence)
    {
        var starts = new LineStart[sentence.Length];
        Array.Fill(starts, LineStart.Free);
        var phrase = 0;
        for (var i = 1; i < sentence.Length; i++)
        {
            if (!IsLetter(sentence[i - 1])) phrase = i;
            if (LineRules.IsSpace(sentence[i - 1])) continue;
            var isSingleKana = phrase == i - 1 && IsHiragana(sentence[phrase]);
            var isAmount = IsLetter(sentence[i - 1]) && char.IsAsciiDigit(sentence[i]);
            if (IsOneWord(sentence[i - 1], sentence[i])) starts[i] = LineStart.Never;
            else if (isSingleKana || isAmount || !IsPause(sentence, i)) starts[i] = LineStart.IfNeeded;
            else phrase = i;
        }
        foreach (var word in _wholeWords)
        {
            for (var from = 0; sentence[from..].IndexOf(word) is >= 0 and var found; from += found + word.Length)
                starts.AsSpan(from + found + 1, word.Length - 1).Fill(LineStart.Never);
        }
        return starts;
    }

    private bool IsPause(ReadOnlySpan<char> sentence, int place)
    {
        var score = 0;
        for (var part = 0; part < Parts.Length; part++)
        {
            var (_, from, length) = Parts[part];
            from += place;
            if (from < 0 || from + length > sentence.Length) continue;
            if (_weights.TryGetValue(KeyOf(part, sentence.Slice(from, length)), out var weight)) score += weight;
        }
        return score * 2 > _total;
    }

    private static ulong KeyOf(int part, ReadOnlySpan<char> characters)
    {
        var key = (ulong)part;
        foreach (var character in characters) key = key << 16 | character;
        return key;
    }

    private static bool IsOneWord(char before, char after) =>
        (IsKatakana(before) && IsKatakana(after)) || (IsKanji(before) && IsKanji(after))
        || (char.IsAsciiDigit(before) && IsLetter(after)) || (before == after && !IsLetter(before));

    private static bool IsLetter(char it) => char.IsLetterOrDigit(it) || it is 'ー' or '々';
    private static bool IsHiragana(char it) => it is >= 'ぁ' and <= 'ゖ';
    private static bool IsKatakana(char it) => it is (>= 'ァ' and <= 'ヺ') or 'ー';
    private static bool IsKanji(char it) => it is (>= '㐀' and <= '鿿') or '々';
}
