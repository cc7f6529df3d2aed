using System.Text.RegularExpressions;

namespace Tarnel.Content.Sounds;

/// <summary>Pitches count half tones; the middle C, "C4", is 60.</summary>
internal static partial class Pitch
{
    public const int MiddleC = 60;

    public static double Hertz(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);

    public static int Read(Token token) => NoteName().Match(token.Text) is { Success: true } match
        ? OfLetter(match.Groups[1].Value) + 12 * (match.Groups[2].Value[0] - '0' + 1)
        : throw token.Error($"\"{token.Text}\" is no note; write it as C4, F#5 or Bb2");

    /// <summary>Half tones above the C, of a letter with its sign.</summary>
    public static int OfLetter(string name) =>
        "C D EF G A B".IndexOf(name[0]) + name[1..] switch { "#" => 1, "b" => -1, _ => 0 };

    /// <summary>From 0 to 11, whatever the octaves of the two.</summary>
    public static int Interval(int from, int to) => ((to - from) % 12 + 12) % 12;

    /// <summary>That note in the octave that begins at another.</summary>
    public static int Above(int low, int pitch) => low + Interval(low, pitch);

    [GeneratedRegex("^([A-G][#b]?)([0-8])$")]
    private static partial Regex NoteName();
}
