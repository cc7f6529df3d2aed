using System.Runtime.InteropServices;

namespace Tarnel.Engine.Triggers;

/// <summary>All running colliders of a world: finds their contacts once a frame, and what rays hit.</summary>
public sealed class ColliderSet
{
    private static readonly Bounds Nowhere = new(Vector3.PositiveInfinity, Vector3.NegativeInfinity);

    private readonly List<Entry> _entries = [];
    private readonly int[] _ignored = new int[Layers.Count];
    private readonly ContactList _contacts = new();
    private Volume[] _volumes = [];
    private int _lastSerial;

    /// <summary>All layers touch each other until told otherwise.</summary>
    public void SetTouching(int layer, int other, bool touching)
    {
        _ignored[layer] = touching ? _ignored[layer] & ~(1 << other) : _ignored[layer] | 1 << other;
        _ignored[other] = touching ? _ignored[other] & ~(1 << layer) : _ignored[other] | 1 << layer;
    }

    /// <summary>Finds the nearest collider on these layers, as things stand now.</summary>
    public bool Raycast(Ray ray, out RayHit hit, float farthest, LayerMask layers)
    {
        hit = default;
        return Raycast(ray, new Span<RayHit>(ref hit), farthest, layers) > 0;
    }

    /// <summary>Finds as many of the nearest as there is room for, nearest first; answers with their number.</summary>
    public int Raycast(Ray ray, Span<RayHit> hits, float farthest, LayerMask layers)
    {
        var count = 0;
        foreach (var entry in _entries)
        {
            if (!layers.Has(entry.Collider.Object.Layer) || !entry.Collider.Raycast(ray, out var hit, farthest))
            {
                continue;
            }
            var place = count;
            while (place > 0 && hits[place - 1].Distance > hit.Distance) place--;
            if (place == hits.Length) continue;
            count = Math.Min(count + 1, hits.Length);
            hits[place..(count - 1)].CopyTo(hits[(place + 1)..]);
            hits[place] = hit;
        }
        return count;
    }

    internal void Add(Collider collider)
    {
        collider.Serial = ++_lastSerial;
        _entries.Add(new Entry { Collider = collider });
    }

    internal void Remove(Collider collider)
    {
        for (var i = 0; i < _entries.Count; i++)
        {
            if (_entries[i].Collider != collider) continue;
            _entries.RemoveAt(i);
            return;
        }
    }

    internal void Step()
    {
        var entries = CollectionsMarshal.AsSpan(_entries);
        Measure(entries);
        SortFromLeft(entries);
        for (var i = 0; i < entries.Length; i++)
        {
            ref readonly var left = ref entries[i];
            // Only those that begin before this one ends can touch it.
            for (var j = i + 1; j < entries.Length && entries[j].Bounds.Min.X <= left.Bounds.Max.X; j++)
            {
                if (left.Bounds.Intersects(entries[j].Bounds) && Touch(left, entries[j]))
                {
                    _contacts.Add(left.Collider, entries[j].Collider);
                }
            }
        }
        _contacts.Tell();
    }

    private void Measure(Span<Entry> entries)
    {
        if (_volumes.Length < entries.Length) _volumes = new Volume[entries.Length * 2];
        for (var i = 0; i < entries.Length; i++)
        {
            _volumes[i] = entries[i].Collider.Measure();
            var bounds = _volumes[i].Bounds;
            // A place that is no number would upset the order of all others.
            (entries[i].Volume, entries[i].Bounds) = (i, float.IsNaN(bounds.Min.X) ? Nowhere : bounds);
        }
    }

    // By insertion: from one frame to the next the order hardly changes.
    private static void SortFromLeft(Span<Entry> entries)
    {
        for (var i = 1; i < entries.Length; i++)
        {
            for (var j = i; j > 0 && entries[j - 1].Bounds.Min.X > entries[j].Bounds.Min.X; j--)
            {
                (entries[j - 1], entries[j]) = (entries[j], entries[j - 1]);
            }
        }
    }

    private bool Touch(in Entry a, in Entry b)
    {
        var (first, second) = (a.Collider.Object, b.Collider.Object);
        return first != second && (_ignored[first.Layer] >> second.Layer & 1) == 0
            && _volumes[a.Volume].Overlaps(_volumes[b.Volume]);
    }

    private struct Entry
    {
        public Collider Collider;
        public Bounds Bounds;
        public int Volume;
    }
}
