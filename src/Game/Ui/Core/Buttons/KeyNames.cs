using Tarnel.Engine.Input;

namespace VkoUI;

/// <summary>What a player calls a key.</summary>
public static class KeyNames
{
    public static string Of(Key key) => key switch
    {
        >= Key.D0 and <= Key.D9 => $"{key - Key.D0}",
        Key.Space or Key.Enter or Key.Escape or Key.Left or Key.Right or Key.Up or Key.Down =>
            LocalizeTranslator.Translate($"Control.Key.{key}"),
        _ => $"{key}",
    };
}
