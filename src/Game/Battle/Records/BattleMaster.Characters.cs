/*
 * Turns character rows of the master tables into the records that a battle works with.
 * GetCharacterData gathers the character, its identity, its AI and its image, and has
 * GetUnitCharacterData add the unit, which is built in turn from the rows for status, motion and
 * durability. A missing row ends in one of two ways: the first four are logged as errors and give
 * null, while a missing part of the unit is logged as a warning and then makes Needed throw.
 * Motion and Durability also serve the enemies' builders.
 */
namespace Tarnel.Battle;

public static partial class BattleMaster
{
    /// <summary>At level 1, and without skills: those depend on what the player has made of it.</summary>
    public static CharacterData? GetCharacterData(this MasterManager tables, long characterId)
    {
        // The early returns leave no half-filled record: all four rows are at hand before the
        // first field is set.
        if (tables.FindCharacter(characterId) is not { } row) return null;
        if (tables.MasterIdentityContainer.Find(row.MasterIdentityId) is not { } identity)
            return Missing(nameof(MasterIdentity), row.MasterIdentityId);
        if (tables.MasterCharacterAiContainer.Find(row.MasterCharacterAiId) is not { } ai)
            return Missing(nameof(MasterCharacterAi), row.MasterCharacterAiId);
        if (tables.MasterCharacterImageContainer.Find(row.MasterCharacterImageId) is not { } image)
            return Missing(nameof(MasterCharacterImage), row.MasterCharacterImageId);
        // The ! on UnitData holds because GetUnitCharacterData gives null just for an unknown
        // character, and that row was found above. It can still throw, when the status, motion or
        // durability row is missing. Null paths and cue sheets become empty strings.
        return new()
        {
            Id = characterId, Name = identity.Name, IdentityId = row.MasterIdentityId, SoundId = identity.SoundId,
            AttributeType = row.Attribute, RecoveryStatusType = row.RecoveryStatusType, Rarity = row.Rarity,
            UnitData = tables.GetUnitCharacterData(characterId)!, UnitRadius = row.UnitRadius,
            AssetPath = row.AssetPath ?? "", CardPath = image.CardPath ?? "", Thumbnail = image.Thumbnail ?? "",
            AutoAiAssetPath = ai.AutoAiAssetPath ?? "", NpcAiAssetPath = ai.NpcAiAssetPath ?? "",
            RangeAiAssetPath = ai.RangeAiAssetPath ?? "",
            SeCueSheet = row.SeCueSheet ?? "", VoiceCueSheet = row.VoiceCueSheet ?? "",
            DefaultWeaponId = row.MasterWeaponId,
        };

        CharacterData? Missing(string table, long id) =>
            Fail<CharacterData>($"[GetCharacterData] {characterId}  : {table} : {id}が見つからない");
    }

    /// <summary>The first character of the first identity that is called so in the language shown.</summary>
    public static CharacterData? GetCharacterData(this MasterManager tables, string name)
    {
        // An unknown name needs no check of its own: identity is null, so the id compared below is
        // null too and equals no row's id. The result is then null, without a log entry.
        var identity = tables.MasterIdentityContainer.DataList.FirstOrDefault(row => row.Name == name);
        var character = tables.MasterCharacterContainer.DataList
            .FirstOrDefault(row => row.MasterIdentityId == identity?.MasterIdentityId);
        // Goes through the builder by id, so a character that is found by name can still give null
        // or throw when a row it refers to is missing.
        return character is null ? null : tables.GetCharacterData(character.MasterCharacterId);
    }

    /// <summary>
    /// An unknown character gives null, but a known one without its status, motion or durability
    /// row throws: the getter logs the row and returns null, which Needed turns into an exception.
    /// </summary>
    public static UnitData? GetUnitCharacterData(this MasterManager tables, long characterId) =>
        tables.MasterCharacterContainer.Find(characterId) is not { } row
            ? Warn<UnitData>(nameof(GetUnitCharacterData), nameof(MasterCharacter), characterId)
            : new()
            {
                Id = characterId,
                WeaponType = row.WeaponType,
                StatusData = Needed(tables.GetUnitCharacterStatusData(row.MasterCharacterStatusId)),
                MotionData = Needed(tables.GetUnitCharacterMotionData(row.MasterCharacterMotionId)),
                DurabilityData = Needed(tables.GetUnitCharacterDurabilityData(row.MasterCharacterDurabilityId)),
            };

    /// <summary>
    /// Takes the Min columns, which stand for level 1. Status fields that aren't set here, such as
    /// SpiritMagicLevel, keep the record's own defaults.
    /// </summary>
    public static UnitStatusData? GetUnitCharacterStatusData(this MasterManager tables, long id) =>
        tables.MasterCharacterStatusContainer.Find(id) is not { } row
            ? Warn<UnitStatusData>(nameof(GetUnitCharacterStatusData), nameof(MasterCharacterStatus), id)
            : new()
            {
                Hp = row.MinHp, Mp = row.MinMp, PhyAtk = row.MinPhyAtk, PhyDef = row.MinPhyDef,
                MagAtk = row.MinMagAtk, MagDef = row.MinMagDef, Luck = row.MinLuck,
            };

    public static UnitMotionData? GetUnitCharacterMotionData(this MasterManager tables, long id) =>
        tables.MasterCharacterMotionContainer.Find(id) is not { } row
            ? Warn<UnitMotionData>(nameof(GetUnitCharacterMotionData), nameof(MasterCharacterMotion), id)
            : Motion(id, row);

    public static UnitDurabilityData? GetUnitCharacterDurabilityData(this MasterManager tables, long id) =>
        tables.MasterCharacterDurabilityContainer.Find(id) is not { } row
            ? Warn<UnitDurabilityData>(nameof(GetUnitCharacterDurabilityData), nameof(MasterCharacterDurability), id)
            : Durability(id, row);

    [Spare] public static MasterIdentity? GetCharacterIdentity(this MasterManager tables, long masterIdentityId) =>
        tables.MasterIdentityContainer.Find(masterIdentityId)
        ?? Warn<MasterIdentity>(nameof(GetCharacterIdentity), nameof(MasterIdentity), masterIdentityId);

    private static MasterCharacter? FindCharacter(this MasterManager tables, long id) =>
        tables.MasterCharacterContainer.Find(id)
        ?? Fail<MasterCharacter>($"[GetCharacterData] {id} : MasterCharacterが見つからない");

    /// <summary>
    /// Characters and enemies have separate motion tables whose rows share IMotionRow, so one copy
    /// serves both. A new column reaches neither kind of unit until it is copied here.
    /// </summary>
    private static UnitMotionData Motion(long id, IMotionRow row) => new()
    {
        Id = id, AttackSpeed = row.AttackSpeed, RunSpeed = row.RunSpeed, WalkSpeed = row.WalkSpeed,
        StepForwardSpeed = row.StepForwardSpeed, StepBackwardSpeed = row.StepBackwardSpeed,
        ImpactRatio = row.ImpactRatio, Scale = row.Scale, DownTime = row.DownTime,
    };

    private static UnitDurabilityData Durability(long id, IDurabilityRow row) => new()
    {
        Id = id, Guard = row.Guard, Knockback = row.Knockback, Stun = row.Stun, Down = row.Down, Poison = row.Poison,
        Slow = row.Slow, Sleep = row.Sleep, Blackout = row.Blackout, Confusion = row.Confusion, Silence = row.Silence,
        Petrifaction = row.Petrifaction, Snowman = row.Snowman, Small = row.Small, Burn = row.Burn,
    };
}
