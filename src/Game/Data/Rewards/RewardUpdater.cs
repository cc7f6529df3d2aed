namespace Tarnel.Repositories;

/// <summary>Hands the new totals of a reward block to the repositories that own them.</summary>
public sealed class RewardUpdater(Container container)
{
    /// <summary>
    /// One part after another, in the order of the block's fields and with gems last: later models are joined with
    /// earlier ones. A part that fails leaves those after it undone.
    /// </summary>
    public async Task UpdateDataAsync(Struct.Reward? reward)
    {
        if (reward is null) return;
        await Apply(reward.items, The<ItemRepository>().UpdateDataAsync);
        await Apply(reward.characters, The<CharacterRepository>().UpdateDataAsync);
        await Apply(reward.linkLevels, The<UserLinkLevelRepository>().UpdateDataAsync);
        await Apply(reward.memoryGems, The<MemoryGemRepository>().UpdateDataAsync);
        await Apply(reward.equipments, The<EquipmentRepository>().UpdateDataAsync);
        await Apply(reward.weapons, The<WeaponRepository>().UpdateDataAsync);
        await Apply(reward.weaponLevels, The<UserWeaponLevelRepository>().UpdateDataAsync);
        await Apply(reward.costumes, The<UserCostumeRepository>().UpdateDataAsync);
        await Apply(reward.points, The<PointRepository>().UpdateDataAsync);
        await Apply(reward.stamps, The<MultiStampRepository>().UpdateDataAsync);
        await Apply(reward.titles, The<TitleRepository>().UpdateDataAsync);
        await Apply(reward.gifts, The<Leftovers>().UpdateDataAsync);
        await Apply(reward.missions, The<MissionRepository>().UpdateDataAsync);
        await Apply(reward.userStatuses, The<UserStatusRepository>().UpdateDataAsync);
        await The<GemUpdater>().UpdateDataAsync(reward.gems);
    }

    private static Task Apply<TRow>(TRow[]? rows, Func<IEnumerable<TRow>, Task> update) =>
        rows is null or [] ? Task.CompletedTask : update(rows);

    private T The<T>() where T : class => container.Resolve<T>();
}
