using static Tarnel.GameUIUtils;
using static VkoUI.XIUIBattleCockpitMultiPlayerParty;
using Condition = VkoUI.XIUIBattleCockpitPartyTeamUnit.Condition;
using SlotState = VkoUI.XIUIBattleCockpitCommandSlot.State;

namespace Tarnel.Battle;

/// <summary>Fills the records of the cockpit from the battle's own. Who calls it sets the view afterwards.</summary>
public static partial class UIBattleCockpitViewExtension
{
    public static void Set(this XIUIBattleCockpitRingCommand.Entity ring, BattleCharacterData member)
    {
        ring.command1.SetForStep();
        ring.command2.Set(1, member);
        ring.command3.Set(2, member);
    }

    public static void SetForStep(this XIUIBattleCockpitCommandSlot.Entity slot) =>
        (slot.consumingPoint, slot.thumbImage, slot.state) = ("", "Wind_1", SlotState.ENABLED);

    public static void Set(this XIUIBattleCockpitCommandSlot.Entity slot, int skillNumber, BattleCharacterData member)
    {
        if (member.Data.GetSkillData(skillNumber) is not { } skill)
        {
            slot.SetBlank();
            return;
        }
        var cost = member.Ctrl?.CalcUseMp(skill.Mp) ?? skill.Mp;
        (slot.consumingPoint, slot.thumbImage) = ($"{cost}", skill.Icon);
        slot.state = member.Ctrl?.HasUseFor(skillNumber) == false ? SlotState.OF_NO_USE
            : member.CurrentMp < cost ? SlotState.SHORTAGE_CONSUME_POINT : SlotState.ENABLED;
    }

    public static void Set(this XIUIBattleCockpitRingCommand.Entity ring, IEnumerable<BattleItemSlotData> items)
    {
        XIUIBattleCockpitCommandSlot.Entity[] slots = [ring.command1, ring.command2, ring.command3];
        foreach (var slot in slots) slot.SetBlank();
        foreach (var item in items) slots.ElementAtOrDefault(item.SlotId - 1)?.Set(item);
    }

    public static void Set(this XIUIBattleCockpitCommandSlot.Entity slot, BattleItemSlotData item)
    {
        (slot.consumingPoint, slot.thumbImage) = ($"x{item.Count}", item.GetItemData()?.Icon);
        slot.state = item.Count > 0 ? SlotState.ENABLED : SlotState.SHORTAGE_CONSUME_POINT;
    }

    /// <summary>With the third element the attack's own is chosen, and stays until the battle clears it.</summary>
    public static void Set(
        this XIUIBattleCockpitAumraField.Entity field, IReadOnlyList<BattleSpecialAttackData> given,
        AttributeType targetAttribute = AttributeType.None)
    {
        XIUIBattleCockpitAumraElement.Entity[] sockets = [field.aumra1, field.aumra2, field.aumra3];
        foreach (var (socket, element) in sockets.Zip(given))
            (socket.level, socket.attributeType) = (element.Level, ConvertToElementType(element.AttributeType));
        if (given.Count < sockets.Length) return;
        var attribute = BattleManager.Instance?.ElementAttack.ElementAttackAttribute ?? AttributeType.None;
        if (attribute == AttributeType.None) attribute = targetAttribute;
        if (attribute == AttributeType.None)
            attribute = BattleSpecialAttackData.CalculateTargetAttribute([.. given.Select(one => one.AttributeType)]);
        BattleManager.Instance?.ElementAttack.ElementAttackAttribute = attribute;
        field.spiritMagic.labelFormat = "Lv:";
        field.spiritMagic.level = BattleSpecialAttackData.CalculateTargetLevel(given);
        field.spiritMagic.attributeType = ConvertToElementType(attribute);
    }

    public static void Set(this UIBattleCockpitView.Entity cockpit, IReadOnlyList<BattleTeamData> teams)
    {
        foreach (var team in teams)
        {
            if (cockpit.PanelOf(team) is not { } panel) continue;
            panel.slotId = team.SlotId;
            panel.main.Set(team.ActiveMember);
            panel.sub.Set(team.InActiveMember1);
            panel.sub2.Set(team.InActiveMember2);
        }
        cockpit.SetStatus(teams);
    }

    /// <summary>Only the gauges and the icons.</summary>
    public static void SetStatus(this UIBattleCockpitView.Entity cockpit, IReadOnlyList<BattleTeamData> teams)
    {
        for (var i = 0; i < teams.Count; i++)
        {
            var team = teams[i];
            if (cockpit.IsGuest(team))
            {
                var parties = cockpit.multiPlayer.parties;
                while (parties.Count < team.SlotId - 1) parties.Add(new());
                parties[team.SlotId - 2].Set(team);
            }
            if (cockpit.PanelOf(team) is not { } panel) continue;
            panel.status.Set(team.ActiveMember);
            if (team.SlotId != 1) continue;
            panel.sub.subMemberStatus.Set(team.InActiveMember1);
            panel.sub2.subMemberStatus.Set(team.InActiveMember2);
        }
    }

    public static void Set(this XIUIBattleCockpitMultiPlayerParty.Entity panel, BattleTeamData team)
    {
        if (team.ActiveMember is not { IsValid: true } member) return;
        (panel.index, panel.teamNumber, panel.thumb) = (team.SlotId, team.Number, member.Data.Thumbnail);
        panel.attribute = ConvertToElementType(member.Data.AttributeType);
        panel.weapon = ConvertToWeaponType(member.Data.UnitData.WeaponType);
        (panel.currentHp, panel.maxHp) = (member.CurrentHp, MaxHpOf(member));
        if (member.Ctrl is not { } unit) return;
        panel.additionalEffect.SetAdditionalEffects(unit);
        (panel.unitStatus1, panel.unitStatus2, panel.unitStatus3) = (Of(team.Main), Of(team.Sub1), Of(team.Sub2));

        static UnitStatus Of(BattleCharacterData one) =>
            !one.IsValid ? UnitStatus.BLANK : one.IsDead ? UnitStatus.DEATH : UnitStatus.PLAY;
    }

    public static void Set(this XIUIBattleCockpitPartyTeamUnit.Entity cell, BattleCharacterData? member)
    {
        if (member is not { IsValid: true })
        {
            (cell.thumbImage, cell.attributeType, cell.weaponType, cell.condition) = ("", 0, 0, Condition.DISABLED);
            return;
        }
        (cell.id, cell.thumbImage) = (member.CharacterId, member.Data.Thumbnail);
        cell.attributeType = ConvertToElementType(member.Data.AttributeType);
        cell.weaponType = ConvertToWeaponType(member.Data.UnitData.WeaponType);
        cell.condition = member.IsDead ? Condition.DEAD : Condition.ENABLED;
    }

    public static void Set(this XIUIBattleCockpitPartyTeamStatus.Entity status, BattleCharacterData member)
    {
        if (!member.IsValid) return;
        // A text is made only where its number has changed: this runs at every tick of every gauge.
        if (Fill(status.hpGauge, member.CurrentHp, MaxHpOf(member)) || status.hpValue == "")
            status.hpValue = $"{member.CurrentHp}/{MaxHpOf(member)}";
        if (Fill(status.mpGauge, member.CurrentMp, MaxMpOf(member)) || status.mpValue == "")
            status.mpValue = $"{member.CurrentMp}/{MaxMpOf(member)}";
        var charge = ChargeOf(member);
        if (Fill(status.spGauge, charge)) status.spValue = Wording.Culture.Percent(Math.Floor(charge * 100));
        status.isChargedSP = charge >= 1;
        status.isAlertHP = !member.IsDead
            && status.hpGauge.par <= BattleManager.Instance?.BattleSettings.CrisisAlertRange;
        if (member.Ctrl is { } unit) status.additionalEffect.SetAdditionalEffects(unit);
    }

    public static void Set(this XIUIBattleCoickpitPartySubMemberStatus.Entity status, BattleCharacterData? member)
    {
        if (member is not { IsValid: true }) return;
        Fill(status.hpGauge, member.CurrentHp, MaxHpOf(member));
        Fill(status.mpGauge, member.CurrentMp, MaxMpOf(member));
        Fill(status.spGauge, ChargeOf(member));
        status.isChargedSp = ChargeOf(member) >= 1;
    }

    private static void SetBlank(this XIUIBattleCockpitCommandSlot.Entity slot) =>
        (slot.consumingPoint, slot.thumbImage, slot.state) = ("", "", SlotState.DISABLED);

    private static bool IsGuest(this UIBattleCockpitView.Entity cockpit, BattleTeamData team) =>
        cockpit.gameMode == UIBattleConstant.GameMode.MULTI && team.SlotId > 1;

    private static XIUIBattleCockpitPartyTeam.Entity? PanelOf(
        this UIBattleCockpitView.Entity cockpit, BattleTeamData team) =>
        cockpit.IsGuest(team) ? null
        : team.SlotId switch { 1 => cockpit.party.team1, 2 => cockpit.party.team2, 3 => cockpit.party.team3, _ =>
            null };

    private static int MaxHpOf(BattleCharacterData member) => member.Ctrl?.Parameters?.MaxHp ?? 0;
    private static int MaxMpOf(BattleCharacterData member) => member.Ctrl?.Parameters?.MaxMp ?? 0;

    private static float ChargeOf(BattleCharacterData member) =>
        member.Data.SpecialAttack is { MaxPoint: > 0 and var most } ? Math.Min(1, member.CurrentChargePoint / most) : 0;

    /// <summary>Whether that has changed it.</summary>
    private static bool Fill(DefaultGageDataComponent.Entity gauge, int value, int max)
    {
        if (gauge.value == value && gauge.max == max) return false;
        (gauge.max, gauge.value) = (max, value);
        return true;
    }

    private static bool Fill(CountupGageDataComponent.Entity gauge, float charge)
    {
        var before = gauge.from;
        return (gauge.from = charge * XIUIBattleCockpitPartyTeamStatus.SpSteps) != before;
    }
}
