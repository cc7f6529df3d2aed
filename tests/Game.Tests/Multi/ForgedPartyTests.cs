/*
 * Starts battles for two in which the party that a player reports is replaced by odd data, and
 * checks that they begin with bearable hit points all the same. Forgeries pairs a name with a
 * function that gets the true party and returns the bytes to use instead; Led serves those that
 * change only the leader. One CoopBattle runs through all the entries, so each battle is left
 * before the next one starts.
 */
using Tarnel.Master;
using Tarnel.Tests.Battle;

namespace Tarnel.Tests.Multi;

/// <summary>What another player's program tells of his people.</summary>
public sealed class ForgedPartyTests
{
    private const long Doll = 600210901001;

    private static readonly Dictionary<string, Func<MultiPartyInfo, byte[]>> Forgeries = new()
    {
        ["led by a training doll"] = party => Led(party, leader => leader.MasterCharacterId = Doll),
        ["led by nobody known"] = party => Led(party, leader => leader.MasterCharacterId = 5),
        ["empty"] = _ => new MultiPartyInfo().Pack(),
        ["unreadable"] = _ => [1, 2, 3],
        ["with a doll behind"] = party =>
        {
            // Slot 0 holds the leader and stays as it was, so this entry tries a follower alone.
            party.userMultiPartySlots[1]!.MasterCharacterId = Doll;
            return party.Pack();
        },
        ["beyond all caps"] = party => Led(party, leader =>
        {
            var own = leader.OutGameParameters;
            (leader.Level, leader.Rarity, own.currentRarity) = (int.MaxValue, 99, 99);
            // Values at the top of their type wrap round as soon as unchecked sums are made with
            // them.
            own.hp = own.mp = own.phyAtk = own.phyDef = own.magAtk = own.magDef = own.luck = int.MaxValue;
            own.weaponLevelNormalDamageRate = float.MaxValue;
        }),
        ["below all"] = party => Led(party, leader =>
        {
            var own = leader.OutGameParameters;
            (leader.Level, leader.Rarity, own.currentRarity) = (-1, -1, -1);
            own.hp = own.mp = own.phyAtk = own.phyDef = own.magAtk = own.magDef = own.luck = int.MinValue;
        }),
        ["with things that nobody has"] = party => Led(party, leader =>
        {
            var own = leader.OutGameParameters;
            (leader.MasterWeaponId, leader.MasterCostumeId, leader.AttributeType) = (5, 5, 99);
            own.specialSkillLevelId = own.skill1LevelId = own.skill2LevelId = 5;
            own.passiveSkillIds = [5, -5];
            own.strategyPolicyType = (StrategyPolicyType)99;
            own.strategySkillType = (StrategySkillType)99;
            own.uniqueCharacterId = "";
        }),
    };

    [Fact]
    public void Whatever_he_tells_the_battle_begins()
    {
        using var coop = new CoopBattle(2);
        foreach (var (name, forge) in Forgeries)
        {
            coop.Forge = forge;
            coop.Start(TestBattle.LowRoad);
            coop.Until(() => coop.StepOf(0) == "Playing", $"It doesn't begin with one whose party is {name}", 60 * 60);
            // Looking once more after a further run catches a battle that reaches "Playing" and
            // drops out at once.
            coop.Run(5);
            Assert.True(coop.StepOf(0) == "Playing", name);
            // The lower bound rules out zero and negative points, as from int.MinValue or a sum
            // that wrapped; the upper one rules out int.MaxValue taken as it came.
            Assert.All(coop.BattleOf(0).Members, member => Assert.InRange(member.OriginHp, 1, 50_000));
            coop.Leave();
        }
    }

    private static byte[] Led(MultiPartyInfo party, Action<MultiCharacterInfo> change)
    {
        // The change is made on the party itself, so it has to come before Pack.
        change(party.userMultiPartySlots[0]!);
        return party.Pack();
    }
}
