using Tarnel.Engine.Input;

namespace VkoUI;

/// <summary>
/// What is printed on the player's own keyboard. The system tells keys by their places, so which keyboard it is shows
/// in the letters that they bring, wherever he types.
/// </summary>
public sealed class Keyboard(PreferenceStore preferences)
{
    public const string StoreKey = "Keyboard";

    /// <summary>
    /// Frames that a letter is waited for. By way of an input method it comes later than its key, and where that makes
    /// something else of it, it never does.
    /// </summary>
    private const int MostDelay = 30;

    /// <summary>Row by row the same places on each, the commoner keyboards first.</summary>
    private static readonly (string Name, string Signs)[] Known =
    [
        ("QWERTY", "1234567890 QWERTYUIOP ASDFGHJKL ZXCVBNM,./"),
        ("AZERTY", "&É\"'(-È_ÇÀ AZERTYUIOP QSDFGHJKL WXCVBN,;:!"),
        ("QWERTZ", "1234567890 QWERTZUIOP ASDFGHJKL YXCVBNM,.-"),
        ("Dvorak", "1234567890 ',.PYFGCRL AOEUIDHTN ;QJKXBMWVZ"),
        ("Colemak", "1234567890 QWFPGJLUY; ARSTDHNEI ZXCVBKM,./"),
        ("Bépo", "\"«»()@+-/* BÉPOÈ^VDLJ AUIE,CTSR ÀYX.K'QGHF"),
        ("Neo", "1234567890 XVLCWKHGFQ UIAEOSNRT ÜÖÄPZBM,.J"),
    ];

    /// <summary>With one of these a key brings no letter, or another one.</summary>
    private static readonly Key[] Commands =
        [Key.LeftControl, Key.RightControl, Key.LeftAlt, Key.RightAlt, Key.LeftSuper, Key.RightSuper];

    private readonly InputState _input = World.Current.Input;

    /// <summary>Empty until a letter has told.</summary>
    private (string Name, string Signs) _learnt =
        Array.Find(Known, known => known.Name == preferences.GetString(StoreKey));

    private Key _lastKey;
    private int _frames, _awaited;

    /// <summary>The player types on another one than was thought.</summary>
    public event Action? Changed;

    /// <summary>Who plays in French is thought to have the keyboard of France, until a letter tells.</summary>
    private (string Name, string Signs) Own => _learnt.Name is not null ? _learnt
        : TPLanguage.CurrentLanguage == TPLanguage.French ? Known[1] : Known[0];

    public void Initialize()
    {
        _input.FrameRead -= Watch;
        _input.FrameRead += Watch;
    }

    /// <summary>Null for a key that has no sign of its own.</summary>
    public char? SignOn(Key key) => PlaceOf(key) is >= 0 and var place ? Own.Signs[place] : null;

    private static int PlaceOf(Key key) => Known[0].Signs.IndexOf(key switch
    {
        >= Key.A and <= Key.Z => (char)('A' + (key - Key.A)),
        >= Key.D0 and <= Key.D9 => (char)('0' + (key - Key.D0)),
        Key.Comma => ',',
        Key.Period => '.',
        Key.Slash => '/',
        _ => '\0',
    });

    /// <summary>Only a letter that is awaited alone is sure to be of the last key.</summary>
    private void Watch()
    {
        if (++_frames > MostDelay) _awaited = 0;
        foreach (var key in _input.Frame.Keys)
        {
            if (!key.IsDown || PlaceOf(key.Key) < 0 || Commands.Any(_input.IsHeld)) continue;
            (_lastKey, _frames, _awaited) = (key.Key, 0, _awaited + 1);
        }
        var text = _input.Frame.Text;
        if (text.Length == 1 && _awaited == 1) Learn(PlaceOf(_lastKey), text[0]);
        _awaited = Math.Max(0, _awaited - text.Length);
    }

    /// <summary>
    /// Signs and digits tell nothing, as Shift swaps them. Nor does a letter that isn't on a known keyboard: a Greek or
    /// Korean one also has the Latin letters printed on it, and those are what players of any game go by.
    /// </summary>
    private void Learn(int place, char letter)
    {
        var (sign, thought) = (char.ToUpperInvariant(letter), Own);
        var told = thought.Signs[place] == sign ? thought : Array.Find(Known, known => known.Signs[place] == sign);
        if (!char.IsLetter(sign) || told.Name is null || told == _learnt) return;
        // Where both that are thought of have it, it tells nothing.
        if (told == thought && Known[0].Signs[place] == Known[1].Signs[place]) return;
        _learnt = told;
        preferences.SetString(StoreKey, told.Name);
        if (told != thought) Changed?.Invoke();
    }
}
