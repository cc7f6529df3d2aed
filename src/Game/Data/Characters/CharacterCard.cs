/*
 * Gathers a character's master rows at construction and serves names, asset addresses, growth
 * limits and skill texts from them. CharacterGrowth, built from the same row, holds the level
 * curve, the rarity caps and the lowest and highest statuses. Current statuses are left to the
 * derived class: Hp to Luck go through GetCurrentStatusParamValue. For skills, a derived class can
 * pick a level's row with SkillRow and hand it to SkillOf, NameOf or DescriptionOf, which accept
 * null.
 */
namespace Tarnel.Models;

/// <summary>What the master tables say of a character, whether the player owns it or only looks at it.</summary>
public abstract class CharacterCard
{
    private readonly MasterIdentity _identity;
    private readonly MasterCharacterImage _image;

    /// <summary>
    /// Identity, image and skill levels are fetched with Require, but a weapon that isn't found is
    /// only logged and leaves DefaultWeapon null, just as it is for characters without one.
    /// </summary>
    protected CharacterCard(MasterCharacter master, Masters masters, string titleBracketsText)
    {
        (Master, Masters, TitleBracketsText) = (master, masters, titleBracketsText);
        _identity = masters.Identity.Require(master.MasterIdentityId);
        Growth = new(master, masters);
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

    /// <summary>Its own name, also where it is the hero whom the player plays.</summary>
    public string PersonName => _identity.Name;

    /// <summary>
    /// Asks the script manager, so it can differ from PersonName, which is the plain column.
    /// </summary>
    public string Name => NameOf(_identity);
    public string Description => _identity.Description;
    public long SoundId => _identity.SoundId;
    public string Thumbnail => _image.Thumbnail ?? "";
    public string CardPath => _image.CardPath ?? "";

    /// <summary>
    /// The check keeps an untitled character from showing the bracket text with nothing in it.
    /// </summary>
    public string Title => string.IsNullOrEmpty(Master.Title)
        ? ""
        : Wording.Format(TitleBracketsText, Master.Title);

    public string AssetPath => Master.AssetPath ?? "";
    public string UIAssetPath => UIAssetPathOf(Master);
    [Spare] public string HomeAssetPath => Variant(AssetPath, "_Home");
    /// <summary>
    /// A derived class may put another figure here; by default it is the one that views show.
    /// </summary>
    public virtual string UnitPreviewAssetPath => UIAssetPath;

    public CharacterGrowth Growth { get; }
    public Statuses Min => Growth.Min;
    public Statuses Max => Growth.Max;

    public int Hp => GetCurrentStatusParamValue(StatusType.Hp);
    public int Mp => GetCurrentStatusParamValue(StatusType.Mp);
    public int PhyAtk => GetCurrentStatusParamValue(StatusType.PhysicalAttack);
    public int PhyDef => GetCurrentStatusParamValue(StatusType.PhysicalDefence);
    public int MagAtk => GetCurrentStatusParamValue(StatusType.MagicalAttack);
    public int MagDef => GetCurrentStatusParamValue(StatusType.MagicalDefence);
    public int Luck => GetCurrentStatusParamValue(StatusType.Luck);

    /// <summary>The last of its level table, whatever its rarity.</summary>
    public int MaxLevel => Levels.Last.Level;

    public int MaxRarity => Growth.MaxRarity;
    public int MaxAwakeRarity => Growth.MaxAwakeRarity;
    /// <summary>
    /// Growth keeps the two ceilings apart; with a MaxRarity of 5 and a MaxAwakeRarity of 6 this is
    /// 6.
    /// </summary>
    public int MaxRarityAwakeOrEvolve => Math.Max(MaxRarity, MaxAwakeRarity);
    public int MaxEvolveMaterialRarity => Growth.MaxEvolveMaterialRarity;

    public string StrategyPolicyName => GetMasterStrategy(StrategyCategory.Policy)?.TypeName ?? "";

    protected Masters Masters { get; }
    protected string TitleBracketsText { get; }
    protected LevelCurve Levels => Growth.Levels;
    protected IEnumerable<MasterSkillLevel> SkillLevels { get; }
    protected MasterWeapon? DefaultWeapon { get; }

    public static string NameOf(MasterIdentity person) => LuaScriptManager.Instance.NameOf(person);

    /// <summary>The figure that views show.</summary>
    public static string UIAssetPathOf(MasterCharacter master) => Variant(master.AssetPath ?? "", "_UI");

    public int GetRequiredTotalExp(int level) => Levels[level].RequiredExp;

    /// <summary>
    /// Must answer for the seven types from Hp to Luck, which the properties above ask for.
    /// </summary>
    public abstract int GetCurrentStatusParamValue(StatusType statusType);

    public bool IsEvolveMaterialCharacter() => CharacterType == CharacterType.EvolveMaterial;
    public bool IsLimitBreakMaterialCharacter() => CharacterType == CharacterType.LimitBreakMaterial;
    public bool IsMaterialCharacter() => IsEvolveMaterialCharacter() || IsLimitBreakMaterialCharacter();

    /// <summary>The first row of a category is its default.</summary>
    public virtual MasterCharacterStrategy? GetMasterStrategy(StrategyCategory category) =>
        Masters.CharacterStrategy.DataList.FirstOrDefault(row => row.Category == category);

    /// <summary>
    /// A miss is logged and can come back as null, so callers must check.
    /// </summary>
    public MasterSkill? GetMasterSkill(long masterSkillId) =>
        Masters.Skill.Find(masterSkillId).OrLog("Not Found MasterSkill {0})", masterSkillId);

    protected int LevelCapOf(int rarity) => Growth.CapOf(rarity);

    /// <summary>
    /// Null when the character's group has no row for that skill at that level; nothing is logged.
    /// </summary>
    protected MasterSkillLevel? SkillRow(SkillNumber number, int level) =>
        SkillLevels.FirstOrDefault(row => row.SkillType == number && row.SkillLevel == level);

    /// <summary>
    /// Passes null on before the lookup, so a level without a row isn't logged as a missing skill.
    /// </summary>
    protected MasterSkill? SkillOf(MasterSkillLevel? row) => row is null ? null : GetMasterSkill(row.SkillId);

    /// <summary>
    /// The level's own name wins if it has one; null and empty alike fall back to WordsOf.
    /// </summary>
    protected string NameOf(MasterSkillLevel? row) => row?.SkillName is { Length: > 0 } own ? own : WordsOf(row).Name;

    /// <summary>
    /// Takes the first text that isn't empty: the level's efficacy, then its skill text, then
    /// WordsOf. A null row matches neither property pattern and ends as empty text. For a special
    /// skill WordsOf tries SpecialAtk first and, without a match there, Skill with the same id.
    /// </summary>
    protected string DescriptionOf(MasterSkillLevel? row) => row switch
    {
        { EfficacyDiscription.Length: > 0 } => row.EfficacyDiscription,
        { SkillDiscription.Length: > 0 } => row.SkillDiscription,
        _ => WordsOf(row).Description,
    };

    /// <summary>A level without words of its own has those of its skill.</summary>
    private (string Name, string Description) WordsOf(MasterSkillLevel? row) => row?.SkillType switch
    {
        SkillNumber.Special when Masters.SpecialAtk.Find(row.SkillId) is { } it =>
            (it.Name ?? "", it.Description ?? ""),
        not null when Masters.Skill.Find(row.SkillId) is { } it => (it.Name ?? "", it.Description ?? ""),
        _ => ("", ""),
    };

    /// <summary>"a/b/Foo.asset" becomes "a/b_UI/Foo_UI".</summary>
    private static string Variant(string address, string suffix)
    {
        // LastIndexOf gives -1 without a slash, which would throw as the end of a range. Raised to
        // 0 it leaves the folder empty, so "Foo.asset" becomes "_UI/Foo_UI".
        var folder = address[..Math.Max(address.LastIndexOf('/'), 0)];
        return $"{folder}{suffix}/{Path.GetFileNameWithoutExtension(address)}{suffix}";
    }
}
