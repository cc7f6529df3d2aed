using Tarnel.Master;

namespace Tarnel.Tests.Battle;

// Where a place's rule leaves next to nothing to others, he takes those along whom it asks for.
sealed partial class Evenings
{
    private const string Anybody = "all";

    /// <summary>As its box is called where a party is suggested.</summary>
    private string ElementFor(UserQuestChapter chapter)
    {
        var (masters, row) = (Get<Masters>(), chapter.masterChapter);
        var statuses = new[] { row.MasterPassiveSkillId, row.MasterPassiveSkillId2, row.MasterPassiveSkillId3 }
            .Select(masters.PassiveSkill.Find).OfType<MasterPassiveSkill>()
            .Select(rule => masters.EfficacyGroup.Require(rule.MasterEfficacyGroupId))
            .SelectMany(group => new[] { group.MasterEfficacyId1, group.MasterEfficacyId2 })
            .Select(masters.EfficacyStatus.Find).OfType<MasterEfficacyStatus>().ToList();
        if (!statuses.Exists(status => status is { EfficacyStatusType: EfficacyStatusType.AllDamage, Value: < Ratios.Whole }))
            return Anybody;
        var asked = Enum.GetValues<AttributeType>().FirstOrDefault(element =>
            element != AttributeType.All
            && statuses.Exists(status => $"{status.EfficacyStatusType}" == $"{element}Damage"));
        return $"{(asked == AttributeType.None ? ElementOfBluntWeapon() : asked)}".ToLowerInvariant();
    }

    /// <summary>That of the best of its kind who holds one.</summary>
    private AttributeType ElementOfBluntWeapon() => Get<CharacterRepository>()
        .GetsSync(one => one.CharacterType is CharacterType.Playable or CharacterType.MainCharacter)
        .GroupBy(one => one.Master.Attribute).Select(people => people.MaxBy(one => one.CurrentLevel)!)
        .Where(one => one.Master.WeaponType is WeaponType.Flail or WeaponType.Glove or WeaponType.Staff or WeaponType.Whip)
        .MaxBy(one => one.CurrentLevel)!.Master.Attribute;
}
