using System.Text;

namespace Tarnel.Engine.Input;

/// <summary>
/// Keeps from text fields what an input method uses, as for Japanese, Korean and Chinese. On Linux and on a Mac all its keys
/// are reported, but the text only once it is confirmed: so a letter that has brought none yet is being composed.
/// </summary>
internal sealed class Composition(World world)
{
    private SceneObject? _field;
    private bool _isLeftOver;
    private bool _isNew;

    /// <summary>
    /// Signs that are being composed, and those for which words are being offered. Counted, for nobody tells when a word is
    /// given up.
    /// </summary>
    private int _signs, _offered;

    private bool IsOpen => _signs + _offered > 0;

    /// <summary>Takes out of what came from the keyboard since the last time what isn't the present field's.</summary>
    public void Sift(List<KeySample> keys, StringBuilder text)
    {
        if (_field != world.Focus.Current) (_field, _isLeftOver) = (world.Focus.Current, IsOpen);
        // Input methods end their work when the window loses the keyboard.
        if (!world.App.HasFocus) Close();
        if (keys.Count == 0 && text.Length == 0) return;

        // Chinese, Japanese and Korean come from there on; all before them are typed letter by letter.
        var last = text.Length > 0 ? text[^1] : '\0';
        var isPlain = last is > '\0' and < '\u2E80';
        // Where an input method stands aside, a letter may come a picture after its key, together with the next one.
        if (isPlain && _isNew) Close();
        var (wasOpen, areSigns) = (IsOpen, !isPlain && !HasCommand(keys));
        keys.RemoveAll(key => key.IsDown && Uses(key.Key, areSigns) && _field is not null);
        _isNew = IsOpen && !wasOpen;
        if (last == '\0') return;

        // A word that was offered may also come when the next one is begun, as each Korean syllable does.
        if (_offered > 0 && !isPlain) _offered = 0;
        else (_signs, _offered) = (IsKorean(last) ? Math.Clamp(_signs - SignsOf(last), 0, 2) : 0, 0);

        // So the last one of a field that was left would come where the player writes next.
        if (_isLeftOver && IsKorean(text[0])) text.Remove(0, 1);
        _isLeftOver = false;
    }

    /// <summary>Whether a key writes without being a dead one on any usual keyboard.</summary>
    private static bool IsSign(Key key) =>
        key is (>= Key.A and <= Key.Kp9) or Key.Minus or Key.Comma or Key.Period or Key.Slash;

    private static bool IsKorean(char character) => character is (>= 'ㄱ' and <= 'ㅣ') or (>= '가' and <= '힣');

    private bool HasCommand(List<KeySample> keys)
    {
        for (var key = Key.LeftControl; key <= Key.RightSuper; key++)
        {
            if (world.Input.IsHeld(key)) return true;
        }
        return keys.Exists(static sample => sample.Key is >= Key.LeftControl and <= Key.RightSuper);
    }

    /// <summary>Follows what an input method does with a key, and answers whether it is of use to nobody else.</summary>
    private bool Uses(Key key, bool areSigns)
    {
        if (areSigns && IsSign(key)) _signs++;
        if (key is < Key.Escape or > Key.Down || !IsOpen) return false;
        if (key == Key.Enter) Close();
        else if (key is not (Key.Escape or Key.Backspace)) (_signs, _offered) = (0, _signs + _offered);
        else if (_offered > 0) (_signs, _offered) = (_signs + _offered, 0);
        else if (key == Key.Escape) _signs = 0;
        else if (--_signs == 0) _isLeftOver = false;
        return true;
    }

    private static int SignsOf(char korean) => korean < '가' ? 1 : (korean - '가') % 28 == 0 ? 2 : 3;

    private void Close() => _signs = _offered = 0;
}
