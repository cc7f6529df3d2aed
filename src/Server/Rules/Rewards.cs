using Tarnel.Master;
using Tarnel.Server.Players;

namespace Tarnel.Server.Rules;

/// <summary>Gives a player things and gathers what changed: clients get new totals, never differences.</summary>
public sealed class Rewards(Player player, MasterData master, long now)
{
    private readonly Dictionary<Type, HashSet<object>> _changed = [];

    /// <summary>All rewards of a bundle; an unknown one gives nothing.</summary>
    public void GiveGroup(long masterRewardGroupId)
    {
        foreach (var reward in master.Table<MasterRewardContainer>().MasterRewardGroupIdIndexer[masterRewardGroupId])
            Give(reward.RewardType, reward.RewardItemId, reward.Quantity);
    }

    public void Give(RewardType type, long id, int quantity)
    {
        switch (type)
        {
            case RewardType.Gem: AddGems(quantity); break;
            case RewardType.Item: AddItem(id, quantity); break;
            case RewardType.Point: AddPoint(id, quantity); break;
            case RewardType.Stamina: Restore(player.status.stamina!, quantity); break;
            case RewardType.EventStamina: Restore(player.status.eventStamina!, quantity); break;
            case RewardType.Weapon: Own(player.weapons, w => w.masterWeaponId == id, new() { masterWeaponId = id, registeredAt = (int)now }); break;
            case RewardType.Costume: Own(player.costumes, c => c.masterCostumeId == id, new() { masterCostumeId = id, registeredAt = now }); break;
            case RewardType.Stamp: Own(player.stamps, s => s.masterMultiStampGroupId == id, new() { masterMultiStampGroupId = id }); break;
            case RewardType.Title: Own(player.titles, t => t.masterUserTitleId == id, new() { masterUserTitleId = id }); break;
            case RewardType.None or RewardType.Talk: break;
            default:
                for (var i = 0; i < quantity; i++) GiveOne(type, id);
                break;
        }
    }

    /// <summary>What has changed since the operation began.</summary>
    public Reward Changed => new()
    {
        items = All<Item>(),
        characters = All<Character>(),
        linkLevels = All<LinkLevel>(),
        memoryGems = All<MemoryGem>(),
        equipments = All<Equipment>(),
        weapons = All<Weapon>(),
        costumes = All<Costume>(),
        points = All<Point>(),
        stamps = All<Stamp>(),
        titles = All<Title>(),
        gems = All<Gem>(),
        userStatuses = All<UserStatus>(),
    };

    public Character AddCharacter(long masterCharacterId)
    {
        var row = master.Table<MasterCharacterContainer>().MasterCharacterIdIndexer[masterCharacterId];
        var character = new Character
        {
            characterId = player.NewId(),
            masterCharacterId = masterCharacterId,
            rarity = (int)row.Rarity,
            level = 1,
            masterWeaponId = row.MasterWeaponId,
            masterAumraBoardPanelIds = [],
            masterCharacterStrategyIds = DefaultStrategies(),
            equipmentIds = [],
            statusItems = [],
            registeredAt = now,
        };
        player.characters.Add(Note(character));
        Give(RewardType.Weapon, row.MasterWeaponId, 1);
        Own(player.linkLevels, l => l.masterIdentityId == row.MasterIdentityId, new() { masterIdentityId = row.MasterIdentityId, level = 1 });
        return character;
    }

    public MemoryGem AddMemoryGem(long masterMemoryGemId)
    {
        var gem = new MemoryGem
        {
            memoryGemId = player.NewId(),
            masterMemoryGemId = masterMemoryGemId,
            level = 1,
            registeredAt = (int)now,
        };
        player.memoryGems.Add(Note(gem));
        return gem;
    }

    /// <summary>A piece whose rarity, level and options the table fixes.</summary>
    public Equipment AddFixedEquipment(long masterFixedEquipmentId)
    {
        var row = master.Table<MasterFixedEquipmentContainer>().MasterFixedEquipmentIdIndexer[masterFixedEquipmentId];
        var equipment = new Equipment
        {
            equipmentId = player.NewId(),
            masterEquipmentId = row.MasterEquipmentId,
            masterFixedEquipmentId = masterFixedEquipmentId,
            rarity = (int)row.Rarity,
            level = row.Level,
            masterEquipmentMainOptionId = row.MasterEquipmentMainOptionId,
            subOptions =
            [
                .. master.Table<MasterFixedEquipmentSubOptionContainer>().MasterFixedEquipmentIdIndexer[masterFixedEquipmentId]
                    .Select(option => new EquipmentSubOption
                    {
                        masterEquipmentSubOptionId = option.MasterEquipmentSubOptionId,
                        value = option.Value,
                        valueUpCount = option.ValueUpCount,
                        isDefault = true,
                    }),
            ],
            registeredAt = now,
        };
        player.equipments.Add(Note(equipment));
        return equipment;
    }

    private void GiveOne(RewardType type, long id)
    {
        switch (type)
        {
            case RewardType.Character: AddCharacter(id); break;
            case RewardType.MemoryGem: AddMemoryGem(id); break;
            case RewardType.FixedEquipment: AddFixedEquipment(id); break;
            default: throw new NotSupportedException($"Rewards of type {type} can't be given yet");
        }
    }

    private void AddGems(int quantity)
    {
        player.gem.freeAmount += quantity;
        Note(player.gem);
    }

    private void AddItem(long id, int quantity)
    {
        var item = player.items.Find(i => i.masterItemId == id);
        if (item is null) player.items.Add(item = new() { masterItemId = id });
        item.quantity += quantity;
        Note(item);
    }

    private void AddPoint(long id, int quantity)
    {
        var point = player.points.Find(p => p.masterPointId == id);
        if (point is null) player.points.Add(point = new() { masterPointId = id });
        point.quantity += quantity;
        Note(point);
    }

    /// <summary>May go above the maximum, as recovery by items does.</summary>
    private void Restore(Stamina stamina, int quantity)
    {
        StaminaGauge.Settle(stamina, master, now);
        stamina.quantity += quantity;
        Note(player.status);
    }

    private void Own<T>(List<T> owned, Predicate<T> same, T thing) where T : class
    {
        if (!owned.Exists(same)) owned.Add(Note(thing));
    }

    private long[] DefaultStrategies() =>
        [.. master.Table<MasterCharacterStrategyContainer>().DataList.DistinctBy(s => s.Category).Select(s => s.MasterCharacterStrategyId)];

    private T Note<T>(T thing) where T : class
    {
        if (!_changed.TryGetValue(typeof(T), out var things)) _changed[typeof(T)] = things = new(ReferenceEqualityComparer.Instance);
        things.Add(thing);
        return thing;
    }

    private T[]? All<T>() => _changed.TryGetValue(typeof(T), out var things) ? [.. things.Cast<T>()] : null;
}
