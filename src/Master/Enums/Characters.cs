/*
 * Names the numbers that describe characters, their weapons and strategies, and enemies.
 * AttributeType, StatusType and EnemyType also decide numbers in EfficacyStatusType, so their
 * order binds more than this data.
 */
namespace Tarnel.Master;

public enum Rarity : uint { None, Rarity_1, Rarity_2, Rarity_3, Rarity_4, Rarity_5, Rarity_6 }

/// <summary>
/// Earth to Wood, 1 to 8, are the single attributes that the sums for EfficacyStatusType accept;
/// None and All lie outside them.
/// </summary>
public enum AttributeType : uint { None, Earth, Wind, Water, Fire, Dark, Light, Moon, Wood, All }

public enum WeaponType : uint
{
    None, Axe, Boomerang, Bow, Flail, Glove, Javelin, Knife, Lance, Staff, Sword, Whip, Shield,
}

/// <summary>
/// Names and numbers equal those of WeaponType, so a cast between the two keeps its meaning only
/// while both lists match.
/// </summary>
public enum AttachWeaponType : uint
{
    None, Axe, Boomerang, Bow, Flail, Glove, Javelin, Knife, Lance, Staff, Sword, Whip, Shield,
}

public enum CustomWeaponType : uint { Default, AllRarity }

public enum StatusType : uint { None, Hp, Mp, PhysicalAttack, PhysicalDefence, MagicalAttack, MagicalDefence, Luck }

public enum CharacterType : uint { None, Playable, MainCharacter, Material, EvolveMaterial, LimitBreakMaterial }

public enum Gender : uint { None, Male, Female, Unknown }

/// <summary>The titles of the family of games that a person or a memory gem comes from.</summary>
public enum TarnelSeries : uint
{
    None, Orvane, Halvren, Teshira, Lowmere, Ashkeld, Sivarra, Dunmoor, Elowind, Karruth, Nimbril, Verrowin, Yulden,
}

/// <summary>The settings of a battle strategy; each has an enumeration of its own for the values.</summary>
public enum StrategyCategory : uint { None, Target, Policy, SpecialAtk, Skill, Switch }

public enum StrategyTargetType : uint { Nearby, Same, Another, Boss }

public enum StrategyPolicyType : uint { Balancer, Attacker, Supporter, Healer }

public enum StrategySpecialAtkType : uint { Allowed, NotAllowed }

public enum StrategySkillType : uint { Allowed, NotAllowed, ConditionallyAllowed }

public enum StrategySwitchType : uint { Allowed, NotAllowed }

public enum ModelType : uint { Character, Enemy, Element, Obstacle }

/// <summary>
/// DemiHuman is the last that fits: 13 + 10 is 23, DemiHumanDamage, and 24 is already EarthDamage.
/// </summary>
public enum EnemyType : uint
{
    None, Beast, Plant, Bug, Reptile, Aquatic, Undead, Demon, Dragon, MagicCreature, DemiHuman,
}
