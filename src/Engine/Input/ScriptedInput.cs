/*
 * Plays input back one step a frame: the writing methods queue actions and return the script for
 * chaining, and Read runs the oldest action, so calls built from several others, as Tap and Press,
 * last several frames.
 */
namespace Tarnel.Engine.Input;

/// <summary>Input written by a test or a driver, a list for each coming frame.</summary>
public sealed class ScriptedInput : IInputSource
{
    private readonly Queue<Action<InputFrame>> _frames = new();

    /// <summary>
    /// True as soon as the last action was taken out, even while its frame is still being worked
    /// on.
    /// </summary>
    public bool IsIdle => _frames.Count == 0;

    public ScriptedInput NextFrame(Action<InputFrame> write)
    {
        _frames.Enqueue(write);
        return this;
    }

    public ScriptedInput Down(Vector2 at, int id = PointerSample.Mouse) =>
        NextFrame(f => f.Pointers.Add(new PointerSample(id, PointerPhase.Down, at)));

    public ScriptedInput Move(Vector2 to, int id = PointerSample.Mouse) =>
        NextFrame(f => f.Pointers.Add(new PointerSample(id, PointerPhase.Move, to)));

    public ScriptedInput Up(Vector2 at, int id = PointerSample.Mouse) =>
        NextFrame(f => f.Pointers.Add(new PointerSample(id, PointerPhase.Up, at)));

    /// <summary>
    /// Takes three frames, so that the pointer has arrived before it goes down.
    /// </summary>
    public ScriptedInput Tap(Vector2 at, int id = PointerSample.Mouse) => Move(at, id).Down(at, id).Up(at, id);

    public ScriptedInput Set(Key key, bool isDown) => NextFrame(f => f.Keys.Add(new KeySample(key, isDown)));

    public ScriptedInput Press(Key key) => Set(key, isDown: true).Set(key, isDown: false);

    /// <summary>Turns the wheel; up is above 0.</summary>
    public ScriptedInput Scroll(float notches) => NextFrame(f => f.Scroll += new Vector2(0, notches));

    public ScriptedInput Type(string text) => NextFrame(f => f.Text.Append(text));

    public void Read(InputFrame into)
    {
        // With nothing queued, the frame stays as other sources left it.
        if (_frames.TryDequeue(out var write)) write(into);
    }
}
