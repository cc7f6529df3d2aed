/*
 * The constructor checks a palette and fills the dictionary; ApplyTo then rewrites a document in
 * place, attribute by attribute and text by text, and ValueOf decides what replaces each mention.
 * A null document gives an empty palette, which changes nothing.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Tarnel.Engine.Documents;

/// <summary>Colours with names, which documents and drawings write as $gold or, 40 % opaque, as $gold/40.</summary>
public sealed partial class Palette
{
    public const string FileName = "palette.xml";

    private readonly Dictionary<string, string> _colors = [];

    public Palette(XElement? document)
    {
        foreach (var color in document?.Elements() ?? [])
        {
            var (name, value) = (color.Attribute("name")?.Value, color.Attribute("value")?.Value);
            // Exactly seven characters, since ValueOf appends two more digits for the opacity.
            if (name is null || value is not { Length: 7 } || value[0] != '#' || !Color.TryParse(value, out _))
                throw color.Error("a colour is written <color name=\"...\" value=\"#RRGGBB\"/>");
            if (!_colors.TryAdd(name, value)) throw color.Error($"the colour \"{name}\" stands here twice");
        }
    }

    public IEnumerable<string> Names => _colors.Keys;

    /// <summary>Puts the colours in place of their names. Any other word after a dollar sign stays as it is.</summary>
    public void ApplyTo(XElement document)
    {
        foreach (var attribute in document.DescendantsAndSelf().Attributes())
        {
            if (attribute.Value.Contains('$')) attribute.Value = Mention().Replace(attribute.Value, ValueOf);
        }
        foreach (var text in document.DescendantNodes().OfType<XText>())
        {
            if (text.Value.Contains('$')) text.Value = Mention().Replace(text.Value, ValueOf);
        }
    }

    private string ValueOf(Match mention)
    {
        if (!_colors.TryGetValue(mention.Groups[1].Value, out var value)) return mention.Value;
        if (!mention.Groups[2].Success) return value;
        var percent = int.Parse(mention.Groups[2].ValueSpan, CultureInfo.InvariantCulture);
        // Percent becomes a byte, rounded: for 40, (10200 + 50) / 100 is 102, so #FFD700 turns
        // into #FFD70066.
        return $"{value}{(percent * 255 + 50) / 100:X2}";
    }

    /// <summary>
    /// One or two digits, so 99 is the highest opacity. In $gold/100 the word boundary rules out
    /// the optional group, and /100 stays behind the colour.
    /// </summary>
    [GeneratedRegex(@"\$([a-z][A-Za-z0-9]*)(?:/([0-9]{1,2})\b)?")]
    private static partial Regex Mention();
}
