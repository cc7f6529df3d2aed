namespace Tarnel.Engine.Clips;

/// <summary>A clip at a time, and how much it counts.</summary>
public readonly record struct WeightedClip(Clip Clip, double Time, float Weight);

/// <summary>The values of clips that someone else keeps at their times. They cover all layers of the player.</summary>
internal sealed class MixedPose(List<ClipSlot> slots)
{
    private Entry[] _entries = [];
    private float _total;
    private float _carried;

    /// <summary>Who has set it; nobody while it covers nothing.</summary>
    public object? Owner { get; private set; }

    /// <param name="carried">How much still counts of what was there when this owner took over.</param>
    public void Begin(object? owner, float carried)
    {
        for (var i = 0; i < _entries.Length; i++)
        {
            ref var entry = ref _entries[i];
            entry.Weight = 0;
            if (entry.IsHeld && (owner != Owner || carried >= 1)) entry.From = slots[i].Target.Read();
        }
        (Owner, _total, _carried) = (owner, 0, carried);
    }

    public void Add(BoundTrack[] tracks, float time, float weight)
    {
        if (_entries.Length < slots.Count) Array.Resize(ref _entries, slots.Count);
        _total += weight;
        foreach (var (curve, index, isRelative) in tracks)
        {
            ref var entry = ref _entries[index];
            var (slot, target) = (slots[index], slots[index].Target);
            if (!entry.IsHeld)
            {
                slot.Hold();
                (entry.IsHeld, entry.From) = (true, target.Read());
            }
            var value = target.Convert(curve.At(time, target.IsSwitch)) + (isRelative ? slot.Rest : default);
            entry.Value = entry.Weight > 0 ? target.Blend(entry.Value, value, weight / (entry.Weight + weight)) : value;
            entry.Weight += weight;
        }
    }

    /// <summary>
    /// Names all that it holds. What no clip moves any more has gone back to its rest by that, and is let go.
    /// </summary>
    public void Write(ClipPlayer player)
    {
        for (var i = 0; i < _entries.Length; i++)
        {
            if (!_entries[i].IsHeld) continue;
            player.Write(i);
            if (_entries[i].Weight > 0 || _carried > 0) continue;
            _entries[i].IsHeld = false;
            slots[i].Release();
        }
    }

    public Vector4 Cover(int index, in Vector4 below)
    {
        if (_total <= 0) return below;
        var (slot, entry) = (slots[index], index < _entries.Length ? _entries[index] : default);
        var value = entry.Weight >= _total ? entry.Value
            : entry.Weight > 0 ? slot.Target.Blend(slot.Rest, entry.Value, entry.Weight / _total)
            : slot.Rest;
        if (_total < 1) value = slot.Target.Blend(below, value, _total);
        return _carried > 0 && entry.IsHeld ? slot.Target.Blend(value, entry.From, _carried) : value;
    }

    private struct Entry
    {
        public bool IsHeld;
        public float Weight;
        public Vector4 Value, From;
    }
}
