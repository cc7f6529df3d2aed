using System.Text.RegularExpressions;
using Tarnel.Engine.Input;

namespace VkoUI;

/// <summary>How a player calls a key.</summary>
public static partial class KeyNames
{
    public static string Label(this Key key) => key switch
    {
        >= Key.D0 and <= Key.D9 => $"{key - Key.D0}",
        Key.Left => "←",
        Key.Up => "↑",
        Key.Right => "→",
        Key.Down => "↓",
        Key.Space or Key.Enter or Key.Escape => LocalizeTranslator.Translate($"Control.Key.{key}"),
        _ => GameServices.Get<Keyboard>().SignOn(key)?.ToString() ?? $"{key}",
    };

    /// <summary>
    /// Writes the player's own keys into a page, which may come from somebody else's server: "{keys Attack}", or
    /// "{keys Slot2 Slot3}" for actions that are told together; "{key Attack}" is the first way alone.
    /// </summary>
    public static string FillIn(string page, IReadOnlyDictionary<string, Key[]> bindings) => Mark().Replace(page, mark =>
    {
        var actions = mark.Groups[2].Value.Split(' ').Select(action => bindings.GetValueOrDefault(action, [])).ToList();
        var count = mark.Groups[1].Value == "key" ? 1 : actions.Max(keys => keys.Length);
        var ways = Enumerable.Range(0, count).Select(way =>
            string.Join(' ', actions.Where(keys => way < keys.Length).Select(keys => keys[way].Label())));
        return string.Join(" / ", ways);
    });

    [GeneratedRegex(@"\{(keys?) ([A-Za-z0-9 ]+)\}")]
    private static partial Regex Mark();
}
