using Tarnel.Engine.Input;

namespace VkoUI;

/// <summary>
/// What is printed on the player's own keyboard. The system tells keys by their places, so which keyboard it is shows in
/// the letters that they bring, wherever he types.
/// </summary>
public sealed class Keyboard(PreferenceStore preferences)
{
    public const string StoreKey = "Keyboard";

    /// <summary>Frames within which a key's letter comes: by way of an input method it is later than the key.</summary>
    private const int MostDelay = 5;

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

    private readonly InputState _input = World.Current.Input;
    private (string Name, string Signs) _own =
        Known.FirstOrDefault(known => known.Name == preferences.GetString(StoreKey), Known[0]);

    private Key _struck;
    private int _sinceStruck;

    /// <summary>The player types on another one than was thought.</summary>
    public event Action? Changed;

    public void Initialize()
    {
        _input.FrameRead -= Watch;
        _input.FrameRead += Watch;
    }

    /// <summary>Null for a key that has no sign of its own.</summary>
    public char? SignOn(Key key) => PlaceOf(key) is >= 0 and var place ? _own.Signs[place] : null;

    private static int PlaceOf(Key key) => Known[0].Signs.IndexOf(key switch
    {
        >= Key.A and <= Key.Z => (char)('A' + (key - Key.A)),
        >= Key.D0 and <= Key.D9 => (char)('0' + (key - Key.D0)),
        Key.Comma => ',',
        Key.Period => '.',
        Key.Slash => '/',
        _ => '\0',
    });

    /// <summary>Of keys that follow each other too fast, none can be told to have brought a letter.</summary>
    private void Watch()
    {
        _sinceStruck++;
        foreach (var key in _input.Frame.Keys)
        {
            if (!key.IsDown || PlaceOf(key.Key) < 0) continue;
            _struck = _sinceStruck > MostDelay ? key.Key : Key.None;
            _sinceStruck = 0;
        }
        var text = _input.Frame.Text;
        if (text.Length == 0) return;
        if (text.Length == 1 && _struck != Key.None && _sinceStruck <= MostDelay) Learn(PlaceOf(_struck), text[0]);
        _struck = Key.None;
    }

    /// <summary>
    /// Signs and digits tell nothing, as Shift swaps them. Nor does any letter that isn't on a known keyboard: a Greek or
    /// Korean one also has the Latin letters printed on it, and those are what players of any game go by.
    /// </summary>
    private void Learn(int place, char letter)
    {
        var sign = char.ToUpperInvariant(letter);
        if (!char.IsLetter(sign) || _own.Signs[place] == sign) return;
        var other = Array.Find(Known, known => known.Signs[place] == sign);
        if (other.Name is null) return;
        _own = other;
        preferences.SetString(StoreKey, other.Name);
        Changed?.Invoke();
    }
}
