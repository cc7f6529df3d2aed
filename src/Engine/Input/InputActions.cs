using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Input;

/// <summary>What the player can ask for with keys, by name. Code reads actions; which keys they have is data.</summary>
public sealed class InputActions(InputState input)
{
    /// <summary>Fills the screen, or gives the window back.</summary>
    public const string FullScreen = "FullScreen";

    private readonly Dictionary<string, Key[]> _keys = new()
    {
        [FullScreen] = [Key.F11], ["Overlay"] = [Key.F1], ["GalleryAlone"] = [Key.F2],
    };

    public IReadOnlyDictionary<string, Key[]> Bindings => _keys;

    public void Bind(string action, params Key[] keys) => _keys[action] = keys;

    /// <summary>Binds what a document lists, such as { "Back": ["Escape"] }; other actions keep their keys.</summary>
    public void Bind(DataNode document)
    {
        var values = new ValueReader();
        foreach (var (action, keys) in document.Fields) Bind(action, values.Read<Key[]>(keys));
    }

    /// <summary>Whether one of its keys went down in this frame.</summary>
    public bool WasPressed(string action) => Any(action, static (input, key) => input.WasPressed(key));

    /// <summary>Whether that came from somebody who only presses on, and may not have seen the question yet.</summary>
    public bool WasPressedOn(string action, object? question) =>
        Any(action, (input, key) => input.WasPressedOn(key, question));

    public bool IsHeld(string action) => Any(action, static (input, key) => input.IsHeld(key));

    /// <summary>-1, 0 or 1, by which of two opposite actions is held.</summary>
    public float Axis(string negative, string positive) => (IsHeld(positive) ? 1 : 0) - (IsHeld(negative) ? 1 : 0);

    private bool Any(string action, Func<InputState, Key, bool> holds)
    {
        if (!_keys.TryGetValue(action, out var keys))
            throw new ArgumentException($"There is no action \"{action}\"{NearMiss.Hint(action, _keys.Keys)}");
        foreach (var key in keys)
        {
            if (holds(input, key)) return true;
        }
        return false;
    }
}
