namespace Tarnel.Engine.Input;

/// <summary>A finger on the screen, or the mouse while its main button is down. One that taps may begin and end in a
/// single frame.</summary>
public readonly record struct Touch(int Id, Vector2 Position, Vector2 Delta, bool Began, bool Ended);

/// <summary>The touches of the present frame, for gestures of the game. The mouse counts as touch 0.</summary>
internal sealed class TouchList
{
    private readonly List<Touch> _touches = [];

    public IReadOnlyList<Touch> Items => _touches;

    public void Take(List<PointerSample> samples)
    {
        _touches.RemoveAll(static t => t.Ended);
        for (var i = 0; i < _touches.Count; i++) _touches[i] = _touches[i] with { Began = false, Delta = default };
        foreach (var sample in samples)
        {
            if (sample.Button == 0) Take(sample);
        }
    }

    private void Take(PointerSample sample)
    {
        var id = Math.Max(0, sample.Id);
        var index = _touches.FindIndex(t => t.Id == id);
        if (sample.Phase == PointerPhase.Down)
        {
            if (index >= 0) _touches.RemoveAt(index);
            _touches.Add(new Touch(id, sample.Position, default, Began: true, Ended: false));
        }
        else if (index >= 0)
        {
            var touch = _touches[index];
            _touches[index] = touch with
            {
                Position = sample.Position,
                Delta = touch.Delta + sample.Position - touch.Position,
                Ended = sample.Phase != PointerPhase.Move,
            };
        }
    }
}
