namespace Tarnel.Server.Rules;

// How far each thing may have grown. What is too much is cut; null stands for what can't be.
sealed partial class Arrival
{
    private Character? Weigh(Character told)
    {
        if (_master.Character.Find(told.masterCharacterId) is not { } row) return null;
        var growth = new CharacterGrowth(row, _master);
        var canFight = _call.Strength.CanFight(told);
        var limitBreaks = canFight ? Math.Clamp(told.limitBreakCount, 0, growth.MaxLimitBreakCount) : 0;
        var open = PanelsOf(told, row);
        var rarity = Math.Clamp(told.rarity, (int)row.Rarity, growth.IsEvolvable ? growth.MaxRarity : (int)row.Rarity);
        if (canFight && told.rarity == growth.MaxAwakeRarity && growth.CanAwaken(
            growth.MaxRarity, limitBreaks, told.level - 1, AumraBoardRules.PanelsOf(row, _master).Count() == open.Length))
            rarity = growth.MaxAwakeRarity;
        if (told.level < 1 || told.rarity < 1 || told.exp < 0) return null;

        var (level, exp) = Reached(growth.Levels, growth.CapOf(rarity, limitBreaks), told.level, told.exp);
        var character = new Character
        {
            characterId = NewId(told.characterId), masterCharacterId = told.masterCharacterId,
            rarity = rarity, level = level, exp = exp, limitBreakCount = limitBreaks,
            masterWeaponId = CanCarry(row, told.masterWeaponId) ? told.masterWeaponId : row.MasterWeaponId,
            masterCostumeId = told.masterCostumeId != 0 && _master.Costume.Find(told.masterCostumeId) is not null
                && Routes.CharacterSets.MayWear(row, told.masterCostumeId, _call) ? told.masterCostumeId : 0,
            masterAumraBoardPanelIds = open,
            masterCharacterStrategyIds = [.. (told.masterCharacterStrategyIds ?? []).Select(_master.CharacterStrategy.Find)
                .OfType<MasterCharacterStrategy>().DistinctBy(strategy => strategy.Category)
                .Select(strategy => strategy.MasterCharacterStrategyId)],
            statusItems = WaterOf(told, growth), equipmentIds = [],
            isLocked = told.isLocked, registeredAt = Math.Clamp(told.registeredAt, 0, _call.Now),
        };
        if (canFight) Dress(character, told);
        return character;
    }

    private bool CanCarry(MasterCharacter row, long weaponId) => _master.Weapon.Find(weaponId) is { } weapon
        && Routes.CharacterSets.MayCarry(row, weaponId, _call)
        && !(weapon.IsShared() && _player.characters.Exists(other => other.masterWeaponId == weaponId));

    /// <summary>Those that are reached from the top of their columns.</summary>
    private long[] PanelsOf(Character told, MasterCharacter row)
    {
        var open = (told.masterAumraBoardPanelIds ?? []).ToHashSet();
        return
        [
            .. AumraBoardRules.PanelsOf(row, _master).GroupBy(panel => panel.StatusType)
                .SelectMany(column => column.TakeWhile(
                    panel => open.Contains(panel.MasterAumraBoardPanelId) && panel.RequiredLevel <= told.level))
                .Select(panel => panel.MasterAumraBoardPanelId),
        ];
    }

    /// <summary>All that he has drunk, or none of it where that is too much.</summary>
    private static CharacterStatusItem[] WaterOf(Character told, CharacterGrowth growth)
    {
        const int MostOfOne = 9999;
        var drunk = told.statusItems ?? [];
        return growth.StatusWaterMax is { } limit && drunk.DistinctBy(water => water.masterItemId).Count() == drunk.Length
            && drunk.All(water => water.quantity is > 0 and <= MostOfOne
                && Statuses.Types.Any(type => growth.WaterStatus(water.masterItemId, 1, type) > 0))
            && Statuses.Types.All(
                type => drunk.Sum(water => growth.WaterStatus(water.masterItemId, water.quantity, type)) <= limit[type])
            ? drunk
            : [];
    }

    /// <summary>In pieces and a gem that came along, and that nobody else wears.</summary>
    private void Dress(Character character, Character told)
    {
        var ids = (told.equipmentIds ?? []).Select(NewIdOf).ToHashSet();
        var worn = _player.equipments.FindAll(piece => ids.Contains(piece.equipmentId!) && piece.characterId is null or "")
            .DistinctBy(piece => _master.Equipment.Require(piece.masterEquipmentId).EquipmentType).ToList();
        worn.ForEach(piece => piece.characterId = character.characterId);
        character.equipmentIds = [.. worn.Select(piece => piece.equipmentId!)];

        var gemId = NewIdOf(told.memoryGemId);
        if (_player.memoryGems.Find(gem => gem.memoryGemId == gemId && gem.characterId is null or "") is not { } carried) return;
        (carried.characterId, character.memoryGemId) = (character.characterId, gemId);
    }

    private MemoryGem? Weigh(MemoryGem told)
    {
        if (_master.MemoryGem.Find(told.masterMemoryGemId) is not { } row || told.level < 1 || told.exp < 0) return null;
        var growth = new MemoryGemGrowth(row, _master);
        var limitBreaks = Math.Clamp(told.limitBreakCount, 0, growth.MaxLimitBreakCount);
        var (level, exp) = Reached(growth.Levels, growth.LimitBreak(limitBreaks).MaxLevel, told.level, told.exp);
        return new()
        {
            memoryGemId = NewId(told.memoryGemId), masterMemoryGemId = told.masterMemoryGemId,
            level = level, exp = exp, limitBreakCount = limitBreaks, isLocked = told.isLocked,
            registeredAt = (int)Math.Clamp((uint)told.registeredAt, 0, _call.Now),
        };
    }

    private Equipment? Weigh(Equipment told)
    {
        const int MostStars = (int)Rarity.Rarity_5;
        var mainOption = _master.EquipmentMainOption.Find(told.masterEquipmentMainOptionId);
        if (_master.Equipment.Find(told.masterEquipmentId) is not { } row || told.rarity is < 1 or > MostStars
            || told.level < 1 || told.exp < 0
            || (mainOption is not null && mainOption.EquipmentType != row.EquipmentType)) return null;
        var made = _master.FixedEquipment.Find(told.masterFixedEquipmentId);
        if (made is not null && (made.MasterEquipmentId != row.MasterEquipmentId || (int)made.Rarity != told.rarity))
            return null;

        var growth = new EquipmentGrowth(told.rarity, _master);
        var (level, exp) = Reached(growth.Levels, growth.MaxLevel, told.level, told.exp);
        var options = told.subOptions ?? [];
        if (!new EquipmentMaker(_master, _call.Random).CouldMake(options, told.rarity, level, made)) return null;
        return new()
        {
            equipmentId = NewId(told.equipmentId), masterEquipmentId = told.masterEquipmentId,
            masterFixedEquipmentId = made?.MasterFixedEquipmentId ?? 0, rarity = told.rarity, level = level, exp = exp,
            masterEquipmentMainOptionId = mainOption?.MasterEquipmentMainOptionId ?? 0, subOptions = options,
            isLocked = told.isLocked, registeredAt = Math.Clamp(told.registeredAt, 0, _call.Now),
        };
    }

    private LinkLevel? Weigh(LinkLevel told)
    {
        var levels = Curve(_master.UserLinkLevel.MasterIdentityIdIndexer[told.masterIdentityId]
            .Select(row => (row.Level, row.RequiredExp)));
        if (levels.Last.Level == 0 || told.level < 1 || told.exp < 0) return null;
        var (level, exp) = Reached(levels, levels.Last.Level, told.level, told.exp);
        // What the levels give has been given.
        return new()
        {
            masterIdentityId = told.masterIdentityId, level = level, exp = exp, receivedLevel = level, isConfirmed = true,
        };
    }

    private WeaponLevel Skill(WeaponType type)
    {
        var told = _brought.weaponLevels?.FirstOrDefault(skill => skill.weaponType == (int)type);
        var levels = Curve(_master.UserWeaponLevel.WeaponTypeIndexer[type].Select(row => (row.Level, row.RequiredExp)));
        var (level, exp) = Reached(levels, levels.Last.Level, Math.Max(told?.level ?? 1, 1), Math.Max(told?.exp ?? 0, 0));
        return new() { weaponType = (int)type, level = level, exp = exp };
    }

    private QuestChapter? Weigh(QuestChapter told)
    {
        if (_master.QuestChapter.Find(told.masterQuestChapterId) is not { } row) return null;
        var missions = _master.QuestMission.MasterQuestMissionGroupIdIndexer[row.MasterQuestMissionGroupId]
            .Select(mission => mission.MasterQuestMissionId);
        var chests = _master.TreasureChest.MasterQuestChapterIdIndexer[row.MasterQuestChapterId]
            .Select(chest => chest.MasterTreasureChestId);
        return told.playCount < 0 || told.clearCount < 0 || told.clearTime < 0 ? null : new()
        {
            masterQuestChapterId = row.MasterQuestChapterId, masterQuestEpisodeId = row.MasterQuestEpisodeId,
            clearedMasterQuestMissionIds = [.. (told.clearedMasterQuestMissionIds ?? []).Intersect(missions)],
            masterTreasureChestIds = [.. (told.masterTreasureChestIds ?? []).Intersect(chests)],
            playCount = told.playCount, clearCount = told.clearCount, clearTime = told.clearTime,
        };
    }

    private string NewId(string? id)
    {
        var made = _player.NewId();
        // The first of that name is the one that others speak of.
        if (!string.IsNullOrEmpty(id)) _newIds.TryAdd(id, made);
        return made;
    }

    private static LevelCurve Curve(IEnumerable<(int Level, int RequiredExp)> rows) =>
        new([.. rows.Select(row => new LevelStep(row.Level, row.RequiredExp))]);

    /// <summary>No level above the cap, and the experience that goes with it.</summary>
    private static (int Level, int Exp) Reached(LevelCurve levels, int cap, int level, int exp)
    {
        level = Math.Min(level, cap);
        var most = level == cap ? levels[cap].RequiredExp : levels[level + 1].RequiredExp - 1;
        return (level, Math.Clamp(exp, levels[level].RequiredExp, Math.Max(most, levels[level].RequiredExp)));
    }
}
