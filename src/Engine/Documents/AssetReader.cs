using Tarnel.Engine.Content;

namespace Tarnel.Engine.Documents;

/// <summary>
/// Reads values that refer to assets by their addresses. What isn't loaded yet reads as nothing at first.
/// </summary>
internal class AssetReader(AssetContext context, Action<DocumentException> fail) : ValueReader
{
    private readonly Dictionary<(Type, string), object?> _assets = [];
    private readonly List<(Type Type, DataNode Address)> _missing = [];

    /// <summary>
    /// Counts up when a value was read that lacks an asset: it must be read again when all are loaded.
    /// </summary>
    public int MissingCount => _missing.Count;

    /// <summary>Loads what was asked for. What fails to load stays nothing.</summary>
    public async Task LoadMissingAsync()
    {
        var missing = _missing.ToArray();
        _missing.Clear();
        var loaded = await Task.WhenAll(missing.Select(asset => LoadAsync(asset.Type, asset.Address)));
        for (var i = 0; i < missing.Length; i++) _assets[(missing[i].Type, missing[i].Address.Text)] = loaded[i];
    }

    protected override bool TryReadReference(DataNode node, Type type, out object? found)
    {
        found = null;
        if (!context.Store.Knows(type)) return false;
        if (node.Text.Length > 0 && !_assets.TryGetValue((type, node.Text), out found)) _missing.Add((type, node));
        return true;
    }

    private async Task<object?> LoadAsync(Type type, DataNode address)
    {
        try
        {
            return await context.LoadAsync(type, address.Text);
        }
        catch (Exception e)
        {
            fail(e as DocumentException ?? address.Error(e is IOException
                ? $"there is no {type.Name} \"{address.Text}\""
                : $"the {type.Name} \"{address.Text}\" can't be loaded: {e.Message}"));
            return null;
        }
    }
}
