/*
 * Restores one member of a team, whether he has fallen or only lost health. RecoverMember does
 * what both cases share through Refresh; for a fallen one it also renews efficacies before and
 * passive skills after. The active member then gets up through his team, while one who waits does
 * so invisibly in GetUpUnseenAsync.
 */
using static Tarnel.Battle.BattleTeamData;

namespace Tarnel.Battle;

public static class Revival
{
    private const long RevivalEffectId = 10500000000024, RevivalManaEffectId = 10500000000025;
    private const long RevivalColorId = 10600000000005;

    /// <summary>Fills a member's health and mana, and revives one that has fallen.</summary>
    public static void RecoverMember(this BattleManager battle, int teamId, MemberType memberType)
    {
        BattleLogger.LogFormat("[BattleManager] メンバー復活: チーム={0}, {1}", teamId, memberType);
        var team = battle.FindBattleTeamDataByTeamId(teamId);
        if (team?.GetByMemberType(memberType) is not { Ctrl: { } unit } member) return;
        // Remembered before Refresh, whose healing would change the answer that is needed again
        // below.
        var wasDead = member.IsDead;
        if (wasDead)
        {
            unit.ClearEfficacyGroup();
            unit.EnableEquipmentEfficacies();
        }
        Refresh(member, unit);
        if (!wasDead) return;
        // Off the field it isn't judged by itself.
        unit.PassiveSkillController.CheckConditionAndUpdate();
        // The unit's efficacies were cleared above, so all members of the battle hand out their
        // passive skills to it once more.
        foreach (var giver in battle.Members) giver.Ctrl?.PassiveSkillController.GiveAgain(unit);
        if (member == team.ActiveMember) team.RecoverActiveMember();
        else GetUpUnseenAsync(team, member, unit).Forget("Reviving a member");
    }

    /// <summary>A unit takes up its idle pose only while it is switched on.</summary>
    private static async Task GetUpUnseenAsync(
        BattleTeamData team, BattleCharacterData member, CharacterUnitController unit)
    {
        unit.Object.ActiveSelf = true;
        // The object has to be on for the pose, so transparency hides the member meanwhile.
        unit.MaterialController?.SetAlpha(0);
        unit.SetIdleState();
        // Ends once the unit has left Wait or is in its idle state, or when something else has
        // switched the object off.
        await Wait.Until(
            () => !unit.Object.ActiveSelf || unit is not { UnitState: UnitState.Wait, IsIdleState: false },
            unit.Object.Lifetime);
        // A switch during the wait may have made him the active member, who must not be hidden.
        if (member != team.ActiveMember) member.Visible(false);
    }

    /// <summary>
    /// Runs for the living too, so they get the same effects, colour and sound as the revived.
    /// </summary>
    private static void Refresh(BattleCharacterData member, CharacterUnitController unit)
    {
        unit.Parameters.OnRecoverHp(member.OriginHp);
        unit.Parameters.OnRecoverMp(member.OriginMp);
        unit.AilmentEfficacyController.Clear();
        unit.PassiveSkillController.RecoverConditions();
        unit.PlayVfx(RevivalEffectId);
        unit.PlayVfx(RevivalManaEffectId);
        unit.ChangeColorProperty(RevivalColorId);
        SoundManager.Instance.PlaySystemSe("BTL_SYS_EFFECT_HEAL");
        unit.DamageTransform?.Object.ActiveSelf = true;
    }
}
