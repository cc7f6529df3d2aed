using System.Text;

namespace Tarnel.Engine.Input;

/// <summary>
/// Keeps from text fields what an input method uses, as for Japanese, Korean and Chinese. On Linux and on a Mac all its keys
/// are reported, but the text only once it is confirmed: so a letter that has brought none yet is being composed.
/// </summary>
internal sealed class Composition(World world)
{
    private readonly List<KeySample> _waiting = [];
    private SceneObject? _field;
    private bool _isLeftOver;
    private bool _isBegun;
    private bool _mayBeLate;
    private bool _hasMethod;

    /// <summary>
    /// Signs that are being composed, and those for which words are being offered. Counted, for nobody tells when a word is
    /// given up.
    /// </summary>
    private int _signs, _offered;

    private bool IsOpen => _signs + _offered > 0;

    /// <summary>Takes out of what came from the keyboard since the last time what isn't the present field's.</summary>
    public void Sift(List<KeySample> keys, StringBuilder text)
    {
        if (_field != world.Focus.Current)
        {
            (_field, _isLeftOver, _isBegun) = (world.Focus.Current, IsOpen, false);
            _waiting.Clear();
        }
        // Input methods end their work when the window loses the keyboard.
        if (!world.App.HasFocus) Close();
        if (keys.Count == 0 && text.Length == 0) return;

        // Chinese, Japanese and Korean come from there on; all before them are typed letter by letter.
        var last = text.Length > 0 ? text[^1] : '\0';
        var isPlain = last is > '\0' and < '\u2E80';
        _hasMethod |= last >= '\u2E80';
        // Where an input method stands aside, letters may come a picture after their keys. What was pressed with them waits.
        _mayBeLate &= isPlain;
        if (_mayBeLate) _signs = Math.Max(0, _signs - text.Length);
        if (!_mayBeLate || !IsOpen)
        {
            keys.InsertRange(0, _waiting);
            _waiting.Clear();
        }
        var areSigns = !isPlain && !IsPressed(keys, Key.LeftControl, Key.RightSuper);
        var isShifted = IsPressed(keys, Key.LeftShift, Key.RightShift);
        keys.RemoveAll(key => key.IsDown && Takes(key, areSigns && IsSign(key.Key, isShifted), last != '\0'));
        if (last == '\0' || _mayBeLate) return;

        // A word that was offered may also come when the next one is begun, as each Korean syllable does.
        if (_offered > 0 && !isPlain) _offered = 0;
        else (_signs, _offered) = (IsKorean(last) ? Math.Clamp(_signs - SignsOf(last), 0, 2) : 0, 0);

        // So the last one of a field that was left would come where the player writes next.
        if (_isLeftOver && IsKorean(text[0])) text.Remove(0, 1);
        _isLeftOver = false;
    }

    /// <summary>
    /// Whether a key writes without being a dead one on any usual keyboard. ^ is one on several, and a keypad may only move
    /// the caret: these count for whoever has an input method.
    /// </summary>
    private bool IsSign(Key key, bool isShifted) =>
        key is (>= Key.A and <= Key.D9) or Key.Minus or Key.Comma or Key.Period or Key.Slash
            ? _hasMethod || !(isShifted && key is Key.D3 or Key.D6)
            : _hasMethod && key is >= Key.Kp0 and <= Key.Kp9;

    private static bool IsKorean(char character) => character is (>= 'ㄱ' and <= 'ㅣ') or (>= '가' and <= '힣');

    private bool IsPressed(List<KeySample> keys, Key first, Key last)
    {
        for (var key = first; key <= last; key++)
        {
            if (world.Input.IsHeld(key)) return true;
        }
        return keys.Exists(sample => sample.Key >= first && sample.Key <= last);
    }

    /// <summary>Follows what an input method does with a key, and answers whether the field doesn't get it, or not yet.</summary>
    private bool Takes(KeySample sample, bool isSign, bool hasText)
    {
        if (isSign)
        {
            if (!IsOpen) _mayBeLate = !hasText;
            _signs++;
            _isBegun = _field is not null;
        }
        var key = sample.Key;
        if (key is < Key.Escape or > Key.Down || !IsOpen) return false;
        if (_mayBeLate && _isBegun)
        {
            _waiting.AddRange([sample, new KeySample(key, IsDown: false)]);
            return true;
        }
        if (key == Key.Enter) Close();
        else if (key is not (Key.Escape or Key.Backspace)) (_signs, _offered) = (0, _signs + _offered);
        else if (_offered > 0) (_signs, _offered) = (_signs + _offered, 0);
        else if (key == Key.Escape) _signs = 0;
        else if (--_signs == 0) _isLeftOver = false;
        // What was begun elsewhere, as by the keys of a fight, takes nothing from a field in which nothing was written yet.
        return _isBegun;
    }

    private static int SignsOf(char korean) => korean < '가' ? 1 : (korean - '가') % 28 == 0 ? 2 : 3;

    private void Close()
    {
        _signs = _offered = 0;
        _waiting.Clear();
    }
}
