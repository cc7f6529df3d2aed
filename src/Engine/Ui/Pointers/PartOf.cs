namespace Tarnel.Engine.Ui;

/// <summary>
/// Makes all that is drawn on its object and below it a part of a control that stands beside it: of the first of these
/// that takes touches.
/// </summary>
public sealed class PartOf : Component
{
    [Field] public SceneObject[] Controls { get; set; } = [];

    /// <summary>The control that something belongs to: the nearest one above it, unless it stands beside its own.</summary>
    internal static SceneObject? ControlOf(SceneObject part)
    {
        for (var at = part; at is not null; at = at.Parent)
        {
            if (Handlers.Has<IPointerClick>(at)) return at;
            if (at.Get<PartOf>() is { IsRunning: true } beside) return beside.Control;
        }
        return null;
    }

    private SceneObject? Control
    {
        get
        {
            foreach (var control in Controls)
            {
                if (Pointer.TakesTouches(control)) return control;
            }
            return null;
        }
    }
}
