/*
 * Runs shipped master data through a live battle from Sparring and checks what it leaves on the
 * hero's ailments, status ratios and HP. One test puts ailments on the hero and takes them off
 * with item efficacies. The other gives the waiting sub a passive and watches the hero's HP before
 * and after the two change places.
 */
using Tarnel.Battle;
using Tarnel.Master;

namespace Tarnel.Tests.Battle;

/// <summary>What the shipped talents, ailments and cures come to in a battle.</summary>
public sealed class TalentTests
{
    private const long Handkerchief = 1010003, Charcoal = 1010004, Ginger = 1010005, Salts = 1010006;
    private const long Nettles = 10200015, EvenKeel = 102031;

    [Fact]
    public void Each_ailment_ends_with_its_cure_and_a_rage_takes_along_what_it_did()
    {
        using var ring = new Sparring();
        var (hero, masters) = (ring.Hero, ring.Game.Get<Masters>());
        foreach (var (ailment, cure) in new[]
        {
            (EfficacyAilmentType.Poison, Charcoal), (EfficacyAilmentType.Slow, Ginger),
            (EfficacyAilmentType.Sleep, Salts), (EfficacyAilmentType.Stun, Salts),
            (EfficacyAilmentType.Blackout, Salts), (EfficacyAilmentType.Blackout, Handkerchief),
        })
        {
            hero.AddAilmentEfficacy(new() { Type = ailment, DurabilityDamage = 9999 }, null, checkRate: false);
            Assert.True(hero.IsAilment(ailment));
            Use(cure);
            Assert.False(hero.IsAilment(ailment), $"{ailment}");
        }

        // They don't sting each time.
        ring.RunUntil(() =>
        {
            // The condition itself applies the nettles, so each time RunUntil asks, the hero is
            // stung again until Berserk takes hold.
            var nettles = masters.Attack.Require(Nettles).MasterEfficacyGroupId;
            hero.AddEfficacySelf(BattleMaster.Instance.GetEfficacyGroupData(nettles), ring.Foe);
            return hero.IsAilment(EfficacyAilmentType.Berserk);
        });
        ring.Run(3);
        Assert.Equal((1.15f, 1.3f), (Of(EfficacyStatusType.AllDamage), Of(EfficacyStatusType.AllDamageCut)));
        Use(Handkerchief);
        ring.Run(3);
        Assert.Equal((1, 1), (Of(EfficacyStatusType.AllDamage), Of(EfficacyStatusType.AllDamageCut)));

        // Applies the item's efficacy group directly, as coming from the hero's own team, so no
        // stock of items is involved.
        void Use(long itemId) => hero.ApplyEfficacy(
            masters.BattleItem.Require(itemId).MasterEfficacyGroupId, ring.Battle.Party[0].TeamId);

        float Of(EfficacyStatusType type) =>
            MathF.Round(hero.StatusEfficacyController.EfficacyValue(type, EfficacyValueType.Ratio), 3);
    }

    [Fact]
    public void Who_waits_mends_her_partner_until_she_comes_in()
    {
        using var ring = new Sparring(isScripted: false, sub: Sparring.Ferrywoman);
        var (hero, team) = (ring.Hero, ring.Battle.Party[0]);
        var passives = team.Sub1.Ctrl!.PassiveSkillController;
        passives.Add(EvenKeel, disableVisibility: true);
        // As at the start of a stage.
        passives.CheckConditionAndUpdate();
        // Half HP leaves room for the heals, which a full gauge would hide.
        hero.Parameters.SetHpByRatio(0.5f);
        var hurt = hero.Parameters.CurrentHp;
        ring.Run(60 * 11);
        // Two heals fall within these 660 frames, each 1.5% of MaxHp cut to a whole number: 1010
        // gives 15150 / 1000 = 15, so 30 in all.
        Assert.Equal(hurt + (2 * (hero.Parameters.MaxHp * 15 / 1000)), hero.Parameters.CurrentHp);

        ring.Battle.SwitchMember(team.SlotId, BattleTeamData.ActiveType.InActive1);
        ring.RunUntil(() => team is { IsSwitching: false } && ring.Hero != hero);
        // The extra second lets the switch settle before HP is read, so that only later healing
        // could change it.
        ring.Run(60);
        var left = hero.Parameters.CurrentHp;
        ring.Run(60 * 6);
        Assert.Equal(left, hero.Parameters.CurrentHp);
    }
}
