using Ask = Tarnel.ApiSchema.Payload.Request.Debug;

namespace Tarnel.Services;

// What a player owns beside his characters.
public sealed partial class DebugService
{
    private const int UsualGems = 300;

    public async Task RegisterWeaponAsync(long id, CancellationToken token = default)
    {
        Tell($"武器取得(id={id})");
        var ids = Pick(masters.Weapon.DataList.Select(row => row.MasterWeaponId), id, one => one);
        await SetAsync(new() { weapon = await CreateWeapons(ids) }, token);
    }

    public async Task RegisterCostumeAsync(long id, CancellationToken token = default)
    {
        Tell($"衣装取得(id={id})");
        var owned = await The<UserCostumeRepository>().GetOrLoadAsync();
        var ids = Pick(masters.Costume.DataList.Select(row => row.MasterCostumeId), id, one => one).Except(owned!.Keys);
        await SetAsync(new() { costume = [.. ids.Select(one => new Struct.Costume { masterCostumeId = one })] }, token);
    }

    public async Task RegisterTitleAsync(long id, CancellationToken token = default)
    {
        Tell($"称号取得(id={id})");
        var ids = Pick(masters.Title.DataList.Select(row => row.MasterTitleId), id, one => one);
        await SetAsync(new() { title = [.. ids.Select(one => new Struct.Title { masterUserTitleId = one })] }, token);
    }

    public async Task RegisterStampAsync(long id, CancellationToken token = default)
    {
        Tell($"スタンプ取得(id={id})");
        var ids =
            Pick(masters.MultiStamp.DataList.Select(row => row.MasterMultiStampGroupId).Distinct(), id, one => one);
        await SetAsync(
            new() { stamp = [.. ids.Select(one => new Struct.Stamp { masterMultiStampGroupId = one })] }, token);
    }

    public async Task RegisterMemoryGemAsync(long id, int limitBreak = 0, CancellationToken token = default)
    {
        Tell($"メモリージェム取得(id={id})");
        var kinds = Pick(masters.MemoryGem.DataList, id, row => row.MasterMemoryGemId);
        await SetAsync(new() { memoryGem = [.. kinds.Select(kind => CreateMemoryGem(kind, limitBreak))] }, token);
    }

    public async Task RegisterPreparedMemoryGemAsync(CancellationToken token = default)
    {
        Tell("セットアップ済みメモリージェム取得");
        var kinds = (await LoadIdsAsync(SetupIds.SetupMemoryGemIds)).Select(masters.MemoryGem.Require);
        await SetAsync(new() { memoryGem = [.. kinds.Select(kind => CreateMemoryGem(kind, 0))] }, token);
    }

    /// <summary>A piece of every rarity, of each kind that isn't owned yet.</summary>
    public async Task RegisterEquipmentAsync(long id, CancellationToken token = default)
    {
        Tell($"装備取得(id={id})");
        var releases = The<ReleaseRepository>();
        await releases.LoadAsync();
        var owned = (await Held(The<EquipmentRepository>().Gets())).Select(one => one.UserData.masterEquipmentId)
            .ToHashSet();
        var pieces =
            from rarity in Enumerable.Range(1, UIConstant.EQUIPMENT_MAX_RARITY)
            from kind in Pick(masters.Equipment.DataList, id, row => row.MasterEquipmentId)
            where !owned.Contains(kind.MasterEquipmentId)
            where id != 0 || (kind.ReleaseLabel != "release.develop" && releases.IsActive(kind.ReleaseLabel))
            select CreateEquipment(kind, rarity);
        await SetAsync(new() { equipment = [.. pieces] }, token);
    }

    public async Task RegisterItemAsync(long id, int quantity, CancellationToken token = default)
    {
        Tell($"アイテム取得(id={id}, quantity={quantity})");
        await SetItemsAsync(
            Pick(masters.Items().Where(item => item is not MasterPoint), id, item => item.Id), quantity, token);
    }

    public async Task RegisterItemByCategoryAsync(
        ItemCategory itemCategory, int quantity, CancellationToken token = default)
    {
        Tell($"カテゴリごとのアイテム取得(ItemCategory={itemCategory}, quantity={quantity})");
        var items = masters.Items().Where(item => item is not MasterPoint && item.ItemCategory == itemCategory);
        await SetItemsAsync(items, quantity, token);
    }

    /// <summary>Gems are the store's balance, and have <see cref="RegisterGemAsync"/>.</summary>
    public async Task RegisterPointAsync(long id, int value, CancellationToken token = default)
    {
        Tell($"ポイント取得(id={id}, value={value})");
        var wallets = masters.Point.DataList.Where(row => row.PointCategory != PointCategory.Gem);
        var rows = Pick(wallets, id, row => row.MasterPointId)
            .Select(row => new Struct.Point { masterPointId = row.MasterPointId, quantity = NotNegative(value) });
        await SetAsync(new() { point = [.. rows] }, token);
    }

    /// <param name="amount">Is added, or taken where it is below 0. 0 stands for 300.</param>
    public async Task RegisterGemAsync(int amount, CancellationToken token = default)
    {
        if (amount == 0) amount = UsualGems;
        Tell($"ジェム取得(amount={amount})");
        var held = (await The<PointRepository>().GetGem())!;
        var gem = ServerRequest.IsDummy
            ? new()
            {
                chargeAmount = held.ChargeAmount,
                freeAmount = Math.Max(0, held.CurrentQuantity - held.ChargeAmount + amount),
            }
            : (await server.PostAsync(new Ask.Gem.Sets { amount = amount }, token)).gem;
        await The<GemUpdater>().UpdateDataAsync(gem);
    }

    private Task SetItemsAsync(IEnumerable<IMasterItem> items, int quantity, CancellationToken token) => SetAsync(
        new() { item =
            [.. items.Select(item => new Struct.Item { masterItemId = item.Id, quantity = NotNegative(quantity) })] },
        token);

    /// <summary>Those of these that aren't owned yet.</summary>
    private async Task<Struct.Weapon[]> CreateWeapons(IEnumerable<long> ids)
    {
        var owned = await The<WeaponRepository>().GetOrLoadAsync();
        return [.. ids.Except(owned!.Keys).Select(id => new Struct.Weapon { masterWeaponId = id })];
    }

    private Struct.MemoryGem CreateMemoryGem(MasterMemoryGem kind, int limitBreak)
    {
        var growth = new MemoryGemGrowth(kind, masters);
        limitBreak = Math.Clamp(limitBreak, 0, growth.MaxLimitBreakCount);
        var level = limitBreak == 0 ? 1 : growth.LimitBreak(limitBreak).MaxLevel;
        return new()
        {
            masterMemoryGemId = kind.MasterMemoryGemId, limitBreakCount = limitBreak,
            level = level, exp = growth.Level(level)?.RequiredExp ?? 0,
        };
    }

    private Struct.Equipment CreateEquipment(MasterEquipment kind, int rarity) => new()
    {
        masterEquipmentId = kind.MasterEquipmentId,
        rarity = rarity,
        level = 1,
        masterEquipmentMainOptionId = masters.EquipmentMainOption.EquipmentTypeIndexer[kind.EquipmentType].Shuffle()
            .FirstOrDefault()?.MasterEquipmentMainOptionId ?? 0,
        subOptions =
        [
            .. masters.EquipmentSubOption.RarityIndexer[(Rarity)rarity].Shuffle().Take(rarity - 1)
                .Select(option => new Struct.EquipmentSubOption
                {
                    masterEquipmentSubOptionId = option.MasterEquipmentSubOptionId,
                    value = World.Current.Chance.Next(option.MinValue, option.MaxValue + 1),
                    isDefault = true,
                }),
        ],
    };
}
