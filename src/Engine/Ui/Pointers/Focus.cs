using Tarnel.Engine.Input;

namespace Tarnel.Engine.Ui;

/// <summary>
/// Something that a press gives the keyboard to. While it has it, the game doesn't see the keys that it used.
/// </summary>
public interface IFocusable
{
    void OnFocus(bool hasFocus);

    /// <summary>Takes a key that went down or repeats; answers whether it used it.</summary>
    bool OnKey(Key key);

    /// <summary>Takes typed characters, whole words where the system puts them together, as for Japanese.</summary>
    void OnText(string text);
}

/// <summary>Which element the keyboard belongs to.</summary>
public sealed class Focus
{
    private readonly World _world;
    private readonly List<KeySample> _unused = [];

    internal Focus(World world) => _world = world;

    public SceneObject? Current { get; private set; }

    public void MoveTo(SceneObject? target)
    {
        if (target == Current) return;
        var last = Current;
        Current = target;
        Handlers.Call<IFocusable, bool>(last, false, static (h, has) => h.OnFocus(has));
        if (Current == target) Handlers.Call<IFocusable, bool>(target, true, static (h, has) => h.OnFocus(has));
    }

    internal void Step()
    {
        if (Current is null) return;
        if (!Current.Exists() || !Handlers.Has<IFocusable>(Current)) MoveTo(null);
        var frame = _world.Input.Frame;
        if (Current?.Get<IFocusable>() is not { } element) return;
        try
        {
            Type(element, frame);
        }
        catch (Exception e)
        {
            _world.Report(element, "Typing", e);
        }
    }

    private void Type(IFocusable element, InputFrame frame)
    {
        _unused.Clear();
        // What was typed before a key such as Enter in the same frame belongs before it.
        if (frame.Text.Length > 0) element.OnText(frame.Text.ToString());
        frame.Text.Clear();
        foreach (var key in frame.Keys)
        {
            if (!key.IsDown || !element.OnKey(key.Key)) _unused.Add(key);
        }
        frame.Keys.Clear();
        frame.Keys.AddRange(_unused);
    }
}
