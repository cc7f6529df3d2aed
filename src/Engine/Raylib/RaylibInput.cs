using System.Text;
using Raylib_cs;
using Tarnel.Engine.Input;
using Lib = Raylib_cs.Raylib;

namespace Tarnel.Engine.Raylib;

/// <summary>
/// Mouse and keys of the window. Collected after each picture and handed over with the next logical frame, so that
/// nothing is lost on screens faster than that.
/// </summary>
internal sealed class RaylibInput(World world) : IInputSource
{
    private static readonly (KeyboardKey Theirs, Key Ours)[] Keys = [.. KeyTable()];

    private readonly List<PointerSample> _pointers = [];
    private readonly List<KeySample> _keys = [];
    private readonly StringBuilder _text = new();
    private readonly AltEnter _altEnter = new(world.Input);
    private readonly AltTab _altTab = new();
    private readonly Composition _composition = new(world);
    private readonly WindowsInputMethod _method = new();
    private readonly ButtonWatch _buttons = new();
    private Vector2 _scroll;
    private Vector2 _position = new(float.NaN);

    /// <summary>
    /// Where the mouse is in the picture, whose y points up. A Mac measures windows and mouse in points, which on a sharp
    /// screen are several pixels wide; other systems measure all in pixels, however large they show things.
    /// </summary>
    public static Vector2 InPicture(Vector2 mouse, Vector2 scale, Vector2 picture) =>
        new(mouse.X * scale.X, picture.Y - mouse.Y * scale.Y);

    public void Collect()
    {
        CollectMouse();
        CollectKeys();
        for (var character = Lib.GetCharPressed(); character != 0; character = Lib.GetCharPressed())
        {
            if (Rune.TryCreate(character, out var rune)) _text.Append(rune.ToString());
        }
        _scroll += Lib.GetMouseWheelMoveV();
    }

    public void Read(InputFrame into)
    {
        _method.Follow(world.Focus.Current);
        if (WholeScreen.HasKeys) _altEnter.Sift(_keys);
        _composition.Sift(_keys, _text);
        into.Pointers.AddRange(_pointers);
        into.Keys.AddRange(_keys);
        into.Text.Append(_text);
        into.Scroll += _scroll;
        _pointers.Clear();
        _keys.Clear();
        _text.Clear();
        _scroll = default;
    }

    private void CollectMouse()
    {
        var scale = OperatingSystem.IsMacOS() ? Lib.GetWindowScaleDPI() : Vector2.One;
        var position = InPicture(Lib.GetMousePosition(), scale, world.Screen.Size);
        if (position != _position) Add(PointerPhase.Move, 0);
        _position = position;
        var before = _pointers.Count;
        for (var button = MouseButton.Left; button <= MouseButton.Middle; button++)
        {
            if (Lib.IsMouseButtonPressed(button)) Add(PointerPhase.Down, (int)button);
            if (Lib.IsMouseButtonReleased(button)) Add(PointerPhase.Up, (int)button);
        }
        if (_buttons.WereUsed() && _pointers.Count == before && !Lib.IsMouseButtonDown(MouseButton.Left))
        {
            Add(PointerPhase.Down, (int)MouseButton.Left);
            Add(PointerPhase.Up, (int)MouseButton.Left);
        }

        void Add(PointerPhase phase, int button) =>
            _pointers.Add(new PointerSample(PointerSample.Mouse, phase, position, button));
    }

    private void CollectKeys()
    {
        var first = _keys.Count;
        // A key that went down and up between two pictures only shows in this queue.
        for (var struck = Lib.GetKeyPressed(); struck != 0; struck = Lib.GetKeyPressed())
        {
            foreach (var (theirs, ours) in Keys)
            {
                if ((int)theirs != struck || Lib.IsKeyDown(theirs)) continue;
                _keys.Add(new KeySample(ours, true));
                _keys.Add(new KeySample(ours, false));
            }
        }
        foreach (var (theirs, ours) in Keys)
        {
            if (Lib.IsKeyPressed(theirs)) _keys.Add(new KeySample(ours, true));
            else if (Lib.IsKeyPressedRepeat(theirs)) _keys.Add(new KeySample(ours, true, IsRepeat: true));
            if (Lib.IsKeyReleased(theirs)) _keys.Add(new KeySample(ours, false));
        }
        if (OperatingSystem.IsLinux()) _altTab.Sift(_keys, first, static () => XInput.IsAltHeld);
    }

    private static IEnumerable<(KeyboardKey, Key)> KeyTable()
    {
        KeyboardKey[] digits =
        [
            KeyboardKey.Zero, KeyboardKey.One, KeyboardKey.Two, KeyboardKey.Three, KeyboardKey.Four,
            KeyboardKey.Five, KeyboardKey.Six, KeyboardKey.Seven, KeyboardKey.Eight, KeyboardKey.Nine,
        ];
        for (var i = 0; i < digits.Length; i++) yield return (digits[i], Key.D0 + i);
        yield return (KeyboardKey.Grave, Key.Backquote);
        yield return (KeyboardKey.KpEnter, Key.Enter);
        // All others have the same name there.
        foreach (var key in Enum.GetValues<Key>())
        {
            if (key != Key.None && Enum.TryParse<KeyboardKey>(key.ToString(), out var theirs))
            {
                yield return (theirs, key);
            }
        }
    }
}
