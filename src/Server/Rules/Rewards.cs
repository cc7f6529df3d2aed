using Tarnel.Server.Players;

namespace Tarnel.Server.Rules;

/// <summary>
/// Gives a player things and gathers what changed: clients get new totals, never differences. What doesn't fit within
/// his limits goes to the present box.
/// </summary>
public sealed class Rewards(Player player, Masters master, long now, Random random)
{
    private const long PlainPresent = 1;

    private readonly Dictionary<Type, HashSet<object>> _changed = [];
    private readonly EquipmentMaker _equipment = new(master, random);

    /// <summary>
    /// Equipment that is won in a quest is carried home, whatever the limit: who has too much can't set out again.
    /// </summary>
    public bool CarriesAllEquipment { get; set; }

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
        gifts = All<Gift>(),
        lotteryEquipmentRewards = All<LotteryEquipmentReward>(),
        gems = All<Gem>(),
        userStatuses = All<UserStatus>(),
    };

    /// <summary>All rewards of a bundle; an unknown one gives nothing.</summary>
    public void GiveGroup(long masterRewardGroupId)
    {
        foreach (var reward in master.Reward.MasterRewardGroupIdIndexer[masterRewardGroupId])
        {
            Give(reward);
        }
    }

    public void Give(MasterReward reward, int times = 1)
    {
        var quantity = (int)Math.Min((long)reward.Quantity * times, int.MaxValue);
        if (reward.ReceiveType == RewardReceiveType.Gift)
            Present(reward.RewardType, reward.RewardItemId, quantity, PlainPresent, reward.MasterRewardId);
        else Give(reward.RewardType, reward.RewardItemId, quantity, reward.MasterRewardId);
    }

    /// <summary>Puts a reward into the present box, where it waits for ever.</summary>
    public void Present(MasterReward reward, long masterReasonId, (long EpisodeId, int Place) ranking = default) =>
        Present(
            reward.RewardType, reward.RewardItemId, reward.Quantity, masterReasonId, reward.MasterRewardId, ranking);

    public void Present(
        RewardType type, long id, int quantity, long masterReasonId, long masterRewardId = 0,
        (long EpisodeId, int Place) ranking = default) =>
        player.gifts.Add(Note(new Gift
        {
            giftId = player.NewId(),
            rewardType = (int)type,
            itemId = id,
            itemCount = quantity,
            masterRewardId = masterRewardId,
            masterReasonId = masterReasonId,
            registeredAt = now,
            startAt = now,
            rankingEpisodeId = ranking.EpisodeId,
            rankingPlace = ranking.Place,
        }));

    /// <summary>How many more of a thing the player may own.</summary>
    public int RoomFor(RewardType type, long id) => Math.Max(0, type switch
    {
        RewardType.Character =>
            Possession.Characters.Limit(master, player.status.extendCharacterCount) - player.characters.Count,
        RewardType.MemoryGem =>
            Possession.MemoryGems.Limit(master, player.status.extendMemoryGemCount) - player.memoryGems.Count,
        RewardType.Equipment or RewardType.FixedEquipment or RewardType.LotteryEquipment when !CarriesAllEquipment =>
            Possession.Equipment.Limit(master, player.status.extendEquipmentCount) - player.equipments.Count,
        RewardType.Item => (master.FindItem(id)?.MaxLimit ?? int.MaxValue)
            - (player.items.Find(item => item.masterItemId == id)?.quantity ?? 0),
        RewardType.Point => int.MaxValue - (player.points.Find(point => point.masterPointId == id)?.quantity ?? 0),
        RewardType.Gem => int.MaxValue - player.gem.freeAmount - player.gem.chargeAmount,
        _ => int.MaxValue,
    });

    /// <param name="id">Of the thing in the table that the type names.</param>
    /// <param name="masterRewardId">The row that it comes from, by which clients find what a draw has brought.</param>
    public void Give(RewardType type, long id, int quantity, long masterRewardId = 0)
    {
        var fitting = Math.Min(quantity, RoomFor(type, id));
        if (fitting > 0) Hand(type, id, fitting, masterRewardId);
        if (fitting < quantity) Present(type, id, quantity - fitting, RewardReasons.NoRoom, masterRewardId);
    }

    public void GiveGold(int amount) => Give(RewardType.Point, master.WalletOf(PointCategory.Gold), amount);

    private void Hand(RewardType type, long id, int quantity, long masterRewardId)
    {
        switch (type)
        {
            case RewardType.LotteryEquipment: DrawEquipment(id, quantity, masterRewardId); break;
            case RewardType.None or RewardType.Talk: break;
            case RewardType.Gem: AddGems(quantity); break;
            case RewardType.Item: AddItem(id, quantity); break;
            case RewardType.Point: AddPoint(id, quantity); break;
            case RewardType.Stamina: Restore(player.status.stamina!, quantity); break;
            case RewardType.EventStamina: Restore(player.status.eventStamina!, quantity); break;
            case RewardType.Weapon:
                Own(player.weapons, w => w.masterWeaponId == id,
                    new() { masterWeaponId = id, registeredAt = (int)now });
                break;
            case RewardType.Costume:
                Own(player.costumes, c => c.masterCostumeId == id, new() { masterCostumeId = id, registeredAt = now });
                break;
            case RewardType.Stamp:
                Own(player.stamps, s => s.masterMultiStampGroupId == id, new() { masterMultiStampGroupId = id });
                break;
            case RewardType.Title:
                Own(player.titles, t => t.masterUserTitleId == id, new() { masterUserTitleId = id });
                break;
            default:
                for (var i = 0; i < quantity; i++) GiveOne(type, id);
                break;
        }
    }

    /// <summary>For an answer that has only its reward to carry what was paid.</summary>
    public void Tell(Paid paid)
    {
        foreach (var item in paid.Items) Note(item);
        foreach (var point in paid.Points) Note(point);
        Note(paid.Gem);
    }

    /// <summary>Names a gift that stays in the box.</summary>
    public void Tell(Gift gift) => Note(gift);

    public void AddGems(int quantity)
    {
        player.gem.freeAmount += quantity;
        Note(player.gem);
    }

    private void GiveOne(RewardType type, long id)
    {
        if (type is RewardType.Character or RewardType.MemoryGem) player.everOwned.Add(id);
        switch (type)
        {
            case RewardType.Character: AddCharacter(id); break;
            case RewardType.MemoryGem: AddMemoryGem(id); break;
            // A reward names no rarity; better pieces come from lottery groups and fixed ones.
            case RewardType.Equipment: Add(_equipment.Draw(id, Rarity.Rarity_1)); break;
            case RewardType.FixedEquipment: Add(_equipment.Fixed(id)); break;
            default: throw new ArgumentOutOfRangeException(nameof(type), type, "There is no such reward");
        }
    }

    private void AddCharacter(long masterCharacterId)
    {
        var row = master.Character.MasterCharacterIdIndexer[masterCharacterId];
        var (level, exp) = LevelToJoinAt(row);
        player.characters.Add(Note(new Character
        {
            characterId = player.NewId(),
            masterCharacterId = masterCharacterId,
            rarity = (int)row.Rarity,
            level = level,
            exp = exp,
            masterWeaponId = row.MasterWeaponId,
            masterAumraBoardPanelIds = [],
            masterCharacterStrategyIds = [],
            equipmentIds = [],
            statusItems = [],
            registeredAt = now,
        }));
        // Materials have no weapon, and are nobody to grow close to.
        if (row.MasterWeaponId != 0) Introduce(row);
    }

    /// <summary>
    /// Whoever is new comes as far along as the first of the others, as far as the rarity allows: without their gear
    /// and panels that is just worth a place in the party. Copies and materials are there to be used up.
    /// </summary>
    private (int Level, int Exp) LevelToJoinAt(MasterCharacter row)
    {
        if (row.MasterWeaponId == 0 || player.characters.Exists(c => c.masterCharacterId == row.MasterCharacterId))
            return (1, 0);
        var growth = new CharacterGrowth(row, master);
        var first = player.characters
            .Where(c => master.Character.Find(c.masterCharacterId) is { MasterWeaponId: not 0 })
            .Select(c => c.level).DefaultIfEmpty().Max();
        var level = Math.Max(1, Math.Min(first, growth.CapOf((int)row.Rarity)));
        return (level, growth.Levels[level].RequiredExp);
    }

    /// <summary>Makes a character that has not been played yet another person, with that one's weapon.</summary>
    public void Recast(Character character, long masterCharacterId)
    {
        var (before, row) =
            (master.Character.Require(character.masterCharacterId), master.Character.Require(masterCharacterId));
        (character.masterCharacterId, character.masterWeaponId) = (masterCharacterId, row.MasterWeaponId);
        Note(character);
        player.linkLevels.RemoveAll(link => link.masterIdentityId == before.MasterIdentityId);
        Introduce(row);
    }

    /// <summary>Whoever joins brings a weapon, and is somebody to grow close to.</summary>
    public void Introduce(MasterCharacter row)
    {
        Give(RewardType.Weapon, row.MasterWeaponId, 1);
        var identity = row.MasterIdentityId;
        Own(player.linkLevels, l => l.masterIdentityId == identity, new() { masterIdentityId = identity, level = 1 });
    }

    private void AddMemoryGem(long masterMemoryGemId) => player.memoryGems.Add(Note(new MemoryGem
    {
        memoryGemId = player.NewId(),
        masterMemoryGemId = masterMemoryGemId,
        level = 1,
        registeredAt = (int)now,
    }));

    /// <summary>A piece that is made already, whatever the limit is: the present box couldn't hold it.</summary>
    public Equipment Add(Equipment piece)
    {
        piece.equipmentId = player.NewId();
        piece.registeredAt = now;
        player.equipments.Add(Note(piece));
        return piece;
    }

    private void DrawEquipment(long groupId, int quantity, long masterRewardId)
    {
        var entries = master.LotteryEquipment
            .MasterLotteryEquipmentGroupIdIndexer[groupId].ToList();
        var drawn = Enumerable.Range(0, quantity).Select(_ => random.One(entries, row => row.Rate))
            .ToLookup(entry => entry.LotteryEquipmentType);
        var rewards = drawn[LotteryEquipmentType.Reward].Select(entry => entry.MasterRewardId).ToArray();
        foreach (var id in rewards) Give(master.Reward.MasterRewardIdIndexer[id]);
        Note(new LotteryEquipmentReward
        {
            masterRewardId = masterRewardId,
            masterRewardIds = rewards,
            userEquipmentIds = [.. drawn[LotteryEquipmentType.EquipmentSeriesGroup]
                .Select(entry => Add(_equipment.Draw(entry)).equipmentId!)],
        });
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
        player.earnedPoints[id] = player.earnedPoints.GetValueOrDefault(id) + quantity;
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

    private T Note<T>(T thing) where T : class
    {
        if (!_changed.TryGetValue(typeof(T), out var things))
        {
            _changed[typeof(T)] = things = new(ReferenceEqualityComparer.Instance);
        }
        things.Add(thing);
        return thing;
    }

    private T[]? All<T>() => _changed.TryGetValue(typeof(T), out var things) ? [.. things.Cast<T>()] : null;
}
