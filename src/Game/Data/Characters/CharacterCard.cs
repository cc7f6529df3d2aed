using System.Globalization;

namespace Tarnel.Models;

/// <summary>What the master tables say of a character, whether the player owns it or only looks at it.</summary>
public abstract class CharacterCard
{
    private readonly MasterIdentity _identity;
    private readonly MasterCharacterImage _image;

    protected CharacterCard(MasterCharacter master, Masters masters, string titleBracketsText)
    {
        (Master, Masters, TitleBracketsText) = (master, masters, titleBracketsText);
        _identity = masters.Identity.Require(master.MasterIdentityId);
        Levels = new(masters.CharacterLevel.MasterCharacterLevelGroupIdIndexer
            .Require(master.MasterCharacterLevelGroupId, nameof(MasterCharacterLevel))
            .Select(level => new LevelStep(level.Level, level.RequiredExp, level.Price)));

        var row = masters.CharacterStatus.Require(master.MasterCharacterStatusId);
        Min = new(row.MinHp, row.MinMp, row.MinPhyAtk, row.MinPhyDef, row.MinMagAtk, row.MinMagDef, row.MinLuck);
        Max = new(row.MaxHp, row.MaxMp, row.MaxPhyAtk, row.MaxPhyDef, row.MaxMagAtk, row.MaxMagDef, row.MaxLuck);
        LimitBreakMax = new(
            row.LimitbreakMaxHp, row.LimitbreakMaxMp, row.LimitbreakMaxPhyAtk, row.LimitbreakMaxPhyDef,
            row.LimitbreakMaxMagAtk, row.LimitbreakMaxMagDef, row.LimitbreakMaxLuck);

        _image = masters.CharacterImage.Require(master.MasterCharacterImageId);
        SkillLevels = masters.SkillLevel.MasterSkillLevelGroupIdIndexer
            .Require(master.MasterSkillLevelGroupId, "MasterSkillLevels");

        // Materials have none.
        if (master.MasterWeaponId is var weaponId and not 0)
            DefaultWeapon = masters.Weapon.Find(weaponId).OrLog("Not Found MasterWeapon {0}", weaponId);
    }

    public MasterCharacter Master { get; }
    public long MasterCharacterId => Master.MasterCharacterId;
    public long MasterIdentityId => Master.MasterIdentityId;

    /// <summary>The one that it starts with.</summary>
    public int Rarity => (int)Master.Rarity;

    public int Attribute => (int)Master.Attribute;
    public CharacterType CharacterType => Master.CharacterType;
    public string Name => _identity.Name;
    public string Description => _identity.Description;
    public long SoundId => _identity.SoundId;
    public string Thumbnail => _image.Thumbnail ?? "";
    public string CardPath => _image.CardPath ?? "";

    public string Title => string.IsNullOrEmpty(Master.Title)
        ? ""
        : string.Format(CultureInfo.InvariantCulture, TitleBracketsText, Master.Title);

    public string AssetPath => Master.AssetPath ?? "";
    public string UIAssetPath => Variant(AssetPath, "_UI");
    public string HomeAssetPath => Variant(AssetPath, "_Home");
    public virtual string UnitPreviewAssetPath => UIAssetPath;

    /// <summary>At level 1.</summary>
    public Statuses Min { get; }

    /// <summary>At the cap of the highest rarity short of awakening.</summary>
    public Statuses Max { get; }

    /// <summary>At that cap after every limit break.</summary>
    public Statuses LimitBreakMax { get; }

    public int Hp => GetCurrentStatusParamValue(StatusType.Hp);
    public int Mp => GetCurrentStatusParamValue(StatusType.Mp);
    public int PhyAtk => GetCurrentStatusParamValue(StatusType.PhysicalAttack);
    public int PhyDef => GetCurrentStatusParamValue(StatusType.PhysicalDefence);
    public int MagAtk => GetCurrentStatusParamValue(StatusType.MagicalAttack);
    public int MagDef => GetCurrentStatusParamValue(StatusType.MagicalDefence);
    public int Luck => GetCurrentStatusParamValue(StatusType.Luck);

    /// <summary>The last of its level table, whatever its rarity.</summary>
    public int MaxLevel => Levels.Last.Level;

    public int MaxRarity => IsEvolveMaterialCharacter() ? MaxEvolveMaterialRarity : Define("max_rarity");
    public int MaxAwakeRarity => IsEvolveMaterialCharacter() ? MaxEvolveMaterialRarity : Define("awake_rarity");
    public int MaxRarityAwakeOrEvolve => Math.Max(MaxRarity, MaxAwakeRarity);
    public int MaxEvolveMaterialRarity => Define("evolvematerial.max_rarity");

    public string StrategyPolicyName => GetMasterStrategy(StrategyCategory.Policy)?.TypeName ?? "";

    protected Masters Masters { get; }
    protected string TitleBracketsText { get; }
    protected LevelCurve Levels { get; }
    protected IEnumerable<MasterSkillLevel> SkillLevels { get; }
    protected MasterWeapon? DefaultWeapon { get; }

    public abstract int GetCurrentStatusParamValue(StatusType statusType);

    public bool IsEvolveMaterialCharacter() => CharacterType == CharacterType.EvolveMaterial;
    public bool IsLimitBreakMaterialCharacter() => CharacterType == CharacterType.LimitBreakMaterial;
    public bool IsMaterialCharacter() => IsEvolveMaterialCharacter() || IsLimitBreakMaterialCharacter();

    /// <summary>The first row of a category is its default.</summary>
    public virtual MasterCharacterStrategy? GetMasterStrategy(StrategyCategory category) =>
        Masters.CharacterStrategy.DataList.FirstOrDefault(row => row.Category == category);

    public MasterSkill? GetMasterSkill(long masterSkillId) =>
        Masters.Skill.Find(masterSkillId).OrLog("Not Found MasterSkill {0})", masterSkillId);

    protected int Define(string name) => (int)Masters.Define("character." + name);
    protected int LevelCapOf(int rarity) => Define($"max_level_rarity_{rarity}");

    protected MasterSkillLevel? SkillRow(SkillNumber number, int level) =>
        SkillLevels.FirstOrDefault(row => row.SkillType == number && row.SkillLevel == level);

    protected MasterSkill? SkillOf(MasterSkillLevel? row) => row is null ? null : GetMasterSkill(row.SkillId);

    protected static string DescriptionOf(MasterSkillLevel? row) =>
        row?.EfficacyDiscription is { Length: > 0 } effect ? effect : row?.SkillDiscription ?? "";

    /// <summary>"a/b/Foo.asset" becomes "a/b_UI/Foo_UI".</summary>
    private static string Variant(string address, string suffix)
    {
        var folder = address[..Math.Max(address.LastIndexOf('/'), 0)];
        return $"{folder}{suffix}/{Path.GetFileNameWithoutExtension(address)}{suffix}";
    }
}
