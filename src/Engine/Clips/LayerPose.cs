/*
 * Works out a value for each slot that a clip moves, and fades when another clip takes over. Begin
 * takes the new tracks and notes the values to fade from, Update fills _held, and Cover lays those
 * values over what is below. Slots that only earlier clips moved stay in _leaving while they blend
 * to their rest. Write comes after Update, as it also empties that list once the fade is over.
 */
namespace Tarnel.Engine.Clips;

/// <summary>The values that one layer gives to the properties it holds, while one clip passes into the next.</summary>
internal sealed class LayerPose(List<ClipSlot> slots)
{
    private readonly List<int> _leaving = [];
    private Held[] _held = [];
    private BoundTrack[] _tracks = [];
    private float _fadeSeconds;
    private float _faded;

    public bool IsFading => _faded < _fadeSeconds;

    /// <summary>What the new clip doesn't move goes back to its rest, unless the game has set it since.</summary>
    public void Begin(BoundTrack[] tracks, float fadeSeconds)
    {
        if (_held.Length < slots.Count) Array.Resize(ref _held, slots.Count);
        foreach (var track in _tracks)
        {
            if (!_leaving.Contains(track.Slot)) _leaving.Add(track.Slot);
        }
        foreach (var track in tracks)
        {
            _leaving.Remove(track.Slot);
            ref var held = ref _held[track.Slot];
            // A slot still held from the clip before isn't held again, as Release is called only
            // once for it.
            if (!held.Is) slots[track.Slot].Hold();
            // Fading from the value read now avoids a jump when a clip begins in the middle of a
            // fade.
            held = new Held(true, slots[track.Slot].Target.Read());
        }
        // Backwards, as RemoveAt moves up what comes after.
        for (var i = _leaving.Count - 1; i >= 0; i--)
        {
            var slot = _leaving[i];
            _held[slot].From = slots[slot].Target.Read();
            if (!slots[slot].IsTaken) continue;
            Release(slot);
            _leaving.RemoveAt(i);
        }
        (_tracks, _fadeSeconds, _faded) = (tracks, fadeSeconds, 0);
    }

    public void Update(float time, float delta)
    {
        _faded += delta;
        // 0.2 of 0.5 seconds gives 0.4; a fade of zero seconds gives 1 without a division.
        var k = IsFading ? _faded / _fadeSeconds : 1;
        foreach (var (curve, slot, isRelative) in _tracks)
        {
            ref var held = ref _held[slot];
            var target = slots[slot].Target;
            var value = target.Convert(curve.At(time, target.IsSwitch));
            if (isRelative) value += slots[slot].Rest;
            held.Value = k < 1 ? target.Blend(held.From, value, k) : value;
        }
        foreach (var slot in _leaving)
        {
            if (k < 1) _held[slot].Value = slots[slot].Target.Blend(_held[slot].From, slots[slot].Rest, k);
            else Release(slot);
        }
    }

    /// <summary>Names all properties that changed with the last update.</summary>
    public void Write(ClipPlayer player)
    {
        foreach (var track in _tracks) player.Write(track.Slot);
        if (_leaving.Count == 0) return;
        foreach (var slot in _leaving) player.Write(slot);
        // Update has released these slots already, but they stayed listed to be written once more
        // at their rest.
        if (!IsFading) _leaving.Clear();
    }

    public void Settle()
    {
        foreach (var track in _tracks) slots[track.Slot].Settle();
    }

    public Vector4 Cover(int slot, in Vector4 below, float weight)
    {
        // A slot added since the last Begin can lie beyond the array.
        if (slot >= _held.Length || !_held[slot].Is) return below;
        return weight >= 1 ? _held[slot].Value : slots[slot].Target.Blend(below, _held[slot].Value, weight);
    }

    private void Release(int slot)
    {
        _held[slot].Is = false;
        slots[slot].Release();
    }

    private struct Held(bool isHeld, Vector4 from)
    {
        public bool Is = isHeld;
        public Vector4 From = from;
        public Vector4 Value = from;
    }
}
