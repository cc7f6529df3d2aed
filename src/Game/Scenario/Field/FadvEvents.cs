namespace Tarnel.Fadv;

/// <summary>Asks whoever goes by that label in the field for a gesture.</summary>
public sealed record FadvMotionEvent(string label, string motion)
{
    public const string EndForceAnimation = "EndForceAnimation";

    /// <summary>Everybody goes back to what they did before.</summary>
    public static void EndForcedMotions() =>
        EventDispatcher.I.RaiseEvent(new FadvMotionEvent("targetLabel", EndForceAnimation));
}

public sealed record FadvMotionUpdateEvent(bool pauseMotionUpdate);

public sealed record FadvVisibleEvent(bool visible);

/// <summary>Tells what a script does with its timeline.</summary>
public sealed record FadvConnectTimelineEvent(FadvConnectTimelineEvent.State state)
{
    public enum State { NONE, PAUSE, RESUME, INTERRUPT }
}

/// <summary>Something in the field was tapped, or what followed from that is over.</summary>
public sealed record FieldObjcetEvent(
    FieldObjcetEvent.EventType eventType, FieldObjcetEvent.TransitionType transitionType = default)
{
    public enum EventType { NONE, TRANSITION, TALK, TALK_AND_TRANSITION, EXIT }
    public enum TransitionType { NONE, FORMATION, LOTTERY, QUEST, REFINE, BLACKSMITH, SHOP, MISSION, FRIEND }
}

/// <summary>Lets scripts hide what is below it, and hold the motions of the character on its object.</summary>
public sealed class FadvEventReceiver : Component
{
    protected override void OnCreate()
    {
        EventDispatcher.I.AddEventListener<FadvVisibleEvent>(OnFadvVisibleCharacterEvent);
        EventDispatcher.I.AddEventListener<FadvMotionUpdateEvent>(OnFadvMotionUpdateEvent);
    }

    protected override void OnDestroy()
    {
        EventDispatcher.I.RemoveEventListener<FadvVisibleEvent>(OnFadvVisibleCharacterEvent);
        EventDispatcher.I.RemoveEventListener<FadvMotionUpdateEvent>(OnFadvMotionUpdateEvent);
    }

    private void OnFadvVisibleCharacterEvent(FadvVisibleEvent e)
    {
        foreach (var child in Object.Children) child.ActiveSelf = e.visible;
    }

    private void OnFadvMotionUpdateEvent(FadvMotionUpdateEvent e) =>
        Get<FadvCharacterHolder>()?.PauseFuncUpdate = e.pauseMotionUpdate;
}
