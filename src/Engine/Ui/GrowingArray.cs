namespace Tarnel.Engine.Ui;

/// <summary>A list whose memory can be written to in spans.</summary>
internal sealed class GrowingArray<T>
{
    private T[] _items = new T[64];

    public int Count { get; private set; }
    public Span<T> Items => _items.AsSpan(0, Count);
    public ref T this[int index] => ref _items[index];

    public Span<T> Add(int count)
    {
        if (Count + count > _items.Length) Array.Resize(ref _items, Math.Max(Count + count, _items.Length * 2));
        Count += count;
        return _items.AsSpan(Count - count, count);
    }

    public void Clear()
    {
        // What is not overwritten must not keep textures and graphics alive.
        if (System.Runtime.CompilerServices.RuntimeHelpers.IsReferenceOrContainsReferences<T>()) Items.Clear();
        Count = 0;
    }
}
