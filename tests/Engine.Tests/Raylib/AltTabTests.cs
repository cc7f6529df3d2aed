using Tarnel.Engine.Input;
using Tarnel.Engine.Raylib;

namespace Tarnel.Engine.Tests.Raylib;

public sealed class AltTabTests
{
    /// <summary>
    /// What the window reports, a word for each picture: "-" is before a key that is let go, "+" before one that repeats,
    /// and "!" after all where Alt isn't held. Then what the game hears.
    /// </summary>
    [Theory]
    // The desktop had the keyboard meanwhile, so the next D looks like a repeated one.
    [InlineData("D LeftAlt . . ! ! ! +D +D -D", "D LeftAlt -D -LeftAlt D +D -D")]
    [InlineData("D,J LeftAlt . ! ! -J,+D", "D J LeftAlt -D -J -LeftAlt -J D")]
    // Who only taps Alt, or has AltGr there, walks on.
    [InlineData("D LeftAlt . -LeftAlt! +D", "D LeftAlt -LeftAlt +D")]
    [InlineData("D LeftAlt . ! -LeftAlt! +D", "D LeftAlt -LeftAlt +D")]
    [InlineData("D! RightAlt! ! ! -RightAlt! +D", "D RightAlt -RightAlt -RightAlt +D")]
    public void What_is_let_go_during_alt_and_tab_is_not_held_afterwards(string reported, string heard)
    {
        var (altTab, keys) = (new AltTab(), new List<KeySample>());
        foreach (var picture in reported.Split(' '))
        {
            var first = keys.Count;
            keys.AddRange(picture.Trim('.', '!').Split(',', StringSplitOptions.RemoveEmptyEntries).Select(key =>
                new KeySample(Enum.Parse<Key>(key.TrimStart('-', '+')), key[0] != '-', key[0] == '+')));
            altTab.Sift(keys, first, () => !picture.EndsWith('!'));
        }
        Assert.Equal(heard, string.Join(' ', keys.Select(key => $"{(key.IsRepeat ? "+" : key.IsDown ? "" : "-")}{key.Key}")));
    }
}
