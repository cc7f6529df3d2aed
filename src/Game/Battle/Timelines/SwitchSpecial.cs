namespace Tarnel.Battle;

/// <summary>
/// The track that lets a special attack be played on coming in, from its second phase. Tracks of the group "Normal"
/// and of the group "Switch" count only in that version.
/// </summary>
public sealed class SwitchSpecial : Track
{
    /// <summary>Where the incoming character is placed, seen from its target.</summary>
    [Field] public Vector3 OffsetPosition { get; set; }

    /// <summary>Half the size of the area in which the target must stand.</summary>
    [Field] public Vector3 SearchLength { get; set; }
    [Field] public bool UseMove { get; set; } = true;

    public void UseSwitchTrack(bool isSwitch)
    {
        if (Timeline is null) return;
        foreach (var track in Timeline.Tracks)
        {
            if (track.Group is "Normal" or "Switch") track.Muted = track.Group == "Switch" != isSwitch;
        }
        foreach (var cutin in TimelineParts.Of(Timeline).OfType<SpecialCutinSignal>()) cutin.IsSwitch = isSwitch;
    }
}
