using Tarnel.Engine.Documents;

namespace Tarnel.Engine;

/// <summary>A choice of layers, a bit for each. Documents list their names, or give the bits as one number.</summary>
public readonly record struct LayerMask(int Bits)
{
    public static readonly LayerMask All = new(~0);

    public static LayerMask Of(params ReadOnlySpan<int> layers)
    {
        var bits = 0;
        foreach (var layer in layers) bits |= 1 << layer;
        return bits;
    }

    public bool Has(int layer) => (Bits >> layer & 1) != 0;

    public static implicit operator LayerMask(int bits) => new(bits);
    public static implicit operator int(LayerMask mask) => mask.Bits;

    internal static LayerMask Read(DataNode node) =>
        int.TryParse(node.Text, out var bits) ? bits : Of([.. node.Split().Select(ReadLayer)]);

    /// <summary>One layer, by its name or its number.</summary>
    internal static int ReadLayer(DataNode node)
    {
        var layer = int.TryParse(node.Text, out var number) ? number : Layers.Find(node.Text);
        return layer is >= 0 and < Layers.Count
            ? layer
            : throw node.Error($"there is no layer \"{node.Text}\"{NearMiss.Hint(node.Text, Layers.Names)}");
    }
}
