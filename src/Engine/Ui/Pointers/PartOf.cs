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

    /// <summary>Whether touches can reach something: it is there, and no group above it lets them through.</summary>
    internal static bool TakesTouches(SceneObject target)
    {
        if (!target.Exists() || !target.IsActive) return false;
        for (var at = target; at is not null; at = at.Parent)
        {
            if (at.Get<CanvasGroup>() is not { IsRunning: true } group) continue;
            if (!group.BlocksTouches) return false;
            if (group.IgnoresParents) break;
        }
        return true;
    }

    private SceneObject? Control
    {
        get
        {
            foreach (var control in Controls)
            {
                if (TakesTouches(control)) return control;
            }
            return null;
        }
    }
}
