using Tarnel.Engine.Content;

namespace Tarnel.Engine.Documents;

public static class DataAssets
{
    /// <summary>Lets a store load JSON documents into objects of a type, each at its address and ".json".</summary>
    /// <param name="fail">Gets assets that the data names and that aren't there; without it they are logged.</param>
    public static AssetStore AddData<T>(
        this AssetStore assets, Action<DocumentException>? fail = null) where T : class =>
        assets.Add(async context =>
        {
            var file = context.Address + ".json";
            var node = DataNode.Parse(await context.ReadAsync(file), file);
            var reader = new AssetReader(context, fail ?? (static fault => Log.Error(fault.Message)));
            var data = reader.ReadRecord<T>(node);
            while (reader.MissingCount > 0)
            {
                await reader.LoadMissingAsync();
                data = reader.ReadRecord<T>(node);
            }
            return data;
        });
}
