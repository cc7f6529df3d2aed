using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Repositories;

/// <summary>Announcements, packs and banners that the server has switched off without new tables.</summary>
public sealed class IgnoreMasterRepository
    : SharedResponseRepository<(MasterType, long), Response.Title.Start, Struct.IgnoreMaster, Struct.IgnoreMaster>
{
    /// <summary>Before the load nothing is ignored.</summary>
    public bool IsIgnoreMaster(long masterId, MasterType masterType) => Models.ContainsKey((masterType, masterId));

    /// <summary>Takes away the offers at home that would lead to an empty shelf of the store.</summary>
    /// <param name="onSale">What the store still has for this player.</param>
    public Task HideSoldOutAsync(IEnumerable<ProductType> onSale)
    {
        var shelves = onSale.Append(ProductType.None).ToHashSet();
        return UpdateDataAsync(Masters.HomePack.DataList
            .Where(row => row.Transition == HomePackTransition.Shop && !shelves.Contains(row.ShopType))
            .Select(row => new Struct.IgnoreMaster
                { masterType = MasterType.MasterHomePack, masterId = row.MasterHomePackId }));
    }

    // A row may be named once for each region, which decides nothing here.
    protected override IEnumerable<Struct.IgnoreMaster> Rows(Response.Title.Start payload) =>
        (payload.ignoreMasters ?? []).DistinctBy(KeyOf);

    protected override Struct.IgnoreMaster Build(Struct.IgnoreMaster row) => row;
    protected override (MasterType, long) KeyOf(Struct.IgnoreMaster model) => (model.masterType, model.masterId);
}
