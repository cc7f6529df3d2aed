namespace Tarnel.Battle;

/// <summary>Kicks a trigger of the effect that its track is bound to.</summary>
public sealed class KVFXMarkerTrigger : Marker
{
    [Field] public int Trigger { get; set; }
}

public sealed class KVFXMarkerReceiver : Component, IMarkerReceiver
{
    public void OnNotify(TimelinePlayer origin, Marker notification, object? context)
    {
        if (notification is KVFXMarkerTrigger marker) KVFXInstance.In(Object)?.KickTrigger(marker.Trigger);
    }
}
