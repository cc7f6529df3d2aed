/*
 * Brings missions up to date with what the player holds and with the points he has earned, as the
 * last steps before All answers. Possessions are counted afresh from his lists, and Advance never
 * lowers progress, so asking twice adds nothing and parting with a thing takes nothing back.
 * Points are added up instead, from the sums that Rewards gathers in player.earnedPoints.
 */
namespace Tarnel.Server.Rules;

// What a player owns counts however it came to him, so it is looked at whenever an answer tells of missions.
public sealed partial class MissionCounter
{
    private void CountPossessions()
    {
        var (people, gear) = (player.characters, player.equipments);
        Own(MissionType.CharacterColletion, people);
        Own(MissionType.CharacterWeaponType, people, one => (long)KindOf(one).WeaponType);
        Own(MissionType.CharacterRarity, people, one => one.rarity);
        Own(MissionType.CharacterAttribute, people, one => (long)KindOf(one).Attribute);
        Own(MissionType.CharacterIdentity, people, one => KindOf(one).MasterIdentityId);
        Own(MissionType.MemoryGemColletion, player.memoryGems);
        Own(MissionType.EquipmentCollection, gear);
        Own(MissionType.EquipmentTypeCollection, gear, piece => (long)KindOf(piece).EquipmentType);
        Own(MissionType.EquipmentSeriesCollection, gear, piece => KindOf(piece).MasterEquipmentSeriesId);
        Own(MissionType.EquipmentRarityCollection, gear, piece => piece.rarity);
        foreach (var (row, state) in Renew()[MissionType.EquipmentLevelCollection])
        {
            // List A gives a least level here, not values to match, so Own and IsAbout would not
            // do; without an entry the level is 0.
            var level = MissionRules.Ids(row.ConditionValueA).FirstOrDefault();
            Advance(row, state, gear.Count(piece => piece.level >= level));
        }
        if (player.hadTransferCode) Reach(MissionType.MigarationCode, 1);
    }

    private void CountPoints()
    {
        foreach (var (id, quantity) in player.earnedPoints)
        {
            // The id is looked for in list A. Event points count towards both types.
            Count(MissionType.PointAddTotalQuantity, quantity, id);
            if (master.Point.Find(id) is { PointCategory: PointCategory.EventPoint })
                Count(MissionType.EventPoint, quantity, id);
        }
        // Count adds to the progress, so sums left here would be counted again by the next answer.
        player.earnedPoints.Clear();
    }

    /// <param name="trait">What a mission's list A may ask for.</param>
    private void Own<T>(MissionType type, List<T> owned, Func<T, long>? trait = null)
    {
        // If list A holds 5 and he owns rarities 4, 5 and 5, the progress is 2; without a trait
        // everything counts.
        foreach (var (row, state) in Renew()[type])
            Advance(row, state, owned.Count(thing => trait is null || IsAbout(row, [trait(thing)])));
    }

    private MasterCharacter KindOf(Character character) => master.Character.Require(character.masterCharacterId);
    private MasterEquipment KindOf(Equipment piece) => master.Equipment.Require(piece.masterEquipmentId);
}
