namespace Tarnel.Rooms;

/// <summary>The packed properties of a room or player.</summary>
internal sealed class RoomTable
{
    private readonly Dictionary<string, byte[]> _values = [];
    private int _size;

    /// <summary>Takes what the frame holds, and gives it back as it is passed on.</summary>
    public byte[] Change(ref RoomFrameReader from)
    {
        var changed = new RoomFrameWriter();
        var count = from.Count(RoomLimits.KeysInTable, 2 * sizeof(int));
        changed.Int(count);
        for (var i = 0; i < count; i++)
        {
            var key = from.Text(RoomLimits.KeyLength);
            var value = from.Bytes().ToArray();
            _size += value.Length - (_values.GetValueOrDefault(key)?.Length ?? 0);
            _values[key] = value;
            changed.Text(key).Bytes(value);
        }
        return _values.Count <= RoomLimits.KeysInTable && _size <= RoomLimits.Table
            ? changed.ToArray()
            : throw new FormatException("Too many properties");
    }

    public void Write(RoomFrameWriter to)
    {
        to.Int(_values.Count);
        foreach (var (key, value) in _values) to.Text(key).Bytes(value);
    }
}
