namespace Tarnel.Battle;

// Each has three moments: it is asked for (a command), it begins (its state pays and announces), and it takes effect
// (a marker of its timeline).
public sealed partial class CharacterUnitController
{
    private const long SpecialEffectId = 10500000000012;
    private const int SpecialsForMagic = 3;

    private readonly Dictionary<SkillNumber, int> _skillLevelDict = [], _skillLevelRatioDict = [];

    public int UseItemSlotId { get; set; }
    public int UseItemTargetTeamId { get; set; }
    public int UseSkillSlotId { get; set; }
    public int UseSkillTargetTeamId { get; set; }
    public int MagicSpecialLevel { get; set; }
    public AttributeType MagicSpecialAttribute { get; set; }
    public ElementUnitController? MagicSpecialElementUnitController { get; set; }

    /// <summary>The chains of blows that it has begun.</summary>
    public int ChainCount { get; set; }

    /// <summary>What a blow gains by having been held back; 1 for any other.</summary>
    public float ChargeRatio { get; set; } = 1;

    public SpecialAttackData? SpecialAttackData => CharacterData?.SpecialAttack;
    public AttributeType SkillAttributeType => GetSkillData(UseSkillSlotId)?.AttributeType ?? AttributeType.None;
    public AttributeType SpecialAttributeType => SpecialAttackData?.AttributeType ?? AttributeType.None;

    public string SpecialAnimationName => SpecialAttackData?.AnimationName ?? AnimationName.Battle_Skill_Special;
    public SwitchSpecial? SwitchSpecial => TimelineAnimator.GetAnimation(SpecialAnimationName)?.SwitchSpecial;

    public SkillData? GetSkillData(int skillSlotId) => CharacterData?.GetSkillData(skillSlotId);
    public void AddSkillLevel(SkillNumber number, int level) => _skillLevelDict[number] = level;
    public void AddSkillLevelRatio(SkillNumber number, int ratio) => _skillLevelRatioDict[number] = ratio;
    public int GetSkillLevel(SkillNumber number) => _skillLevelDict.GetValueOrDefault(number, 1);
    public int GetSkillLevelRatio(SkillNumber number) => _skillLevelRatioDict.GetValueOrDefault(number, Ratios.Whole);

    public float WeaponLevelDamageRate(AttackGroup group) => group switch
    {
        AttackGroup.Normal => CharacterData?.WeaponLevelNormalDamageRate,
        AttackGroup.Skill => CharacterData?.WeaponLevelSkillDamageRate,
        AttackGroup.Special => CharacterData?.WeaponLevelSpecialDamageRate,
        _ => null,
    } ?? 0;

    public int CalcUseMp(int originUseMp) =>
        Math.Max(StatusEfficacyController.ValueInt(originUseMp, EfficacyStatusType.UseMPCut), 0);

    public bool CanPayFor(int skillSlotId) =>
        GetSkillData(skillSlotId) is { } skill && Parameters.CurrentMp >= CalcUseMp(skill.Mp);

    /// <summary>With nobody to strike, only what the party keeps for the next stage is worth its price.</summary>
    public bool HasUseFor(int skillSlotId) => BattleManager.Instance is not { HasOpponents: false }
        || GetSkillData(skillSlotId)?.EfficacyGroupData?.Restores == true;

    public void TryUseSkill(int skillSlotId, int targetTeamId, Action? callback = null)
    {
        if (!HasUseFor(skillSlotId)) return;
        if (CanPayFor(skillSlotId))
        {
            this.AddStateCommand(UnitState.UseSkill, false, skillSlotId, targetTeamId, default, callback);
        }
        else if (GetSkillData(skillSlotId) is not null) BattleMessageEvent.Tell("BattleMassage.ShortOfMP");
    }

    public void UseSkill()
    {
        if (GetSkillData(UseSkillSlotId) is not { } skill) return;
        var cost = CalcUseMp(skill.Mp);
        Parameters.OnUseMp(cost);
        EventDispatcher.I.RaiseEvent(new BattleUseMpEvent { CharacterUniqueId = CharacterUniqueId, UseMp = cost });
        if (skill.Name.Length > 0) Announce("BattleMassage.Skill", skill.Name);
        EventDispatcher.I.RaiseEvent(new BattleUseSkillEvent
        {
            SkillId = skill.Id, IsControlled = IsControlled, CharacterUniqueId = CharacterUniqueId,
        });
    }

    public void ApplySkillEfficacy() =>
        this.ApplyEfficacy(GetSkillData(UseSkillSlotId)?.EfficacyGroupData, UseSkillTargetTeamId);

    public void UseItem(int itemSlotId, int targetTeamId, Action? callback = null)
    {
        if (UnitState == UnitState.UseItem) return;
        (UseItemSlotId, UseItemTargetTeamId) = (itemSlotId, targetTeamId);
        this.AddStateCommand(UnitState.UseItem, false, itemSlotId, targetTeamId, default, callback);
    }

    public void ApplyItemEfficacy()
    {
        if (DisableParametersUpdate) return;
        if (BattleManager.Instance?.FindBattleItemSlotData(UseItemSlotId) is not { Count: > 0 } slot) return;
        if (slot.GetItemData() is not { } item) return;
        this.ApplyEfficacy(item.EfficacyGroupId, UseItemTargetTeamId);
        slot.Use();
        BattleMessageEvent.Tell("BattleMassage.Item", item.Name);
    }

    public void DoSpecial() => this.AddStateCommand(UnitState.Special);

    /// <summary>Readies the special attack with which a character comes in.</summary>
    public bool TrySwitchSpecial() =>
        TryRegisterBufferedCommand(new StateCommand(UnitState.Special, true) { IsForceChange = true });

    public void UseSpecialAttack()
    {
        if (BattleManager.Instance is null || SpecialAttackData is not { } special) return;
        this.PlayVfx(SpecialEffectId);
        Parameters.OnChangeParameter();
        ChangeElementAttack(reset: false);
        Announce("BattleMassage.special_Atk", special.Name);
        EventDispatcher.I.RaiseEvent(
            new BattleUseSpecialAttackEvent { SpecialAttackId = special.Id, CharacterUniqueId = CharacterUniqueId });
        SendSpecialAttackMasterAchievement();
    }

    public void SendSpecialAttackMasterAchievement()
    {
        if (!Roomnet.InRoom || BattleTeamData is not { SlotId: 1 } team) return;
        RaiseEventSender.SendAchievementEvent(team.TeamId, Achievement.SpecialAttackMaster, 1);
    }

    public void ApplySpecialAttackEfficacy() =>
        this.ApplyEfficacy(SpecialAttackData?.EfficacyGroupData, UseSkillTargetTeamId);

    public bool CanUseMagicSpecial() => this.HasTarget() && BattleManager.Instance?.ElementAttack is
        { ElementAttackAttribute: not AttributeType.None, SpecialAttackDatas.Count: >= SpecialsForMagic };

    public void TryUseMagicSpecial()
    {
        if (!CanUseMagicSpecial() || BattleManager.Instance is not { } battle) return;
        var attack = battle.ElementAttack;
        TryUseMagicSpecial(
            BattleSpecialAttackData.CalculateTargetLevel(attack.SpecialAttackDatas), attack.ElementAttackAttribute);
        if (battle.IsTutorialBattle) TellElementAttack(FindElementAttack());
    }

    /// <summary>Unchecked: for what another player has begun.</summary>
    public void TryUseMagicSpecial(int level, AttributeType attributeType)
    {
        (MagicSpecialLevel, MagicSpecialAttribute) = (level, attributeType);
        this.AddStateCommand(UnitState.UseMagicSpecial, false, level, (float)attributeType);
    }

    public void UseMagicSpecial()
    {
        if (BattleManager.Instance is not { } battle) return;
        SoundManager.Instance.PlayMagicSpecialVoice(SoundId, MagicSpecialLevel);
        EventDispatcher.I.RaiseEvent(new BattleElementAttackButtonEnableEvent { Enable = false });
        var row = FindElementAttack();
        if (row is not null) Announce("BattleMessage.SpecialAttackTitle", row.Name, row.Level);
        battle.ElementAttack.SaveMagicSpecialCutinCharacters();
        ChangeElementAttack(reset: true);
        battle.ElementAttack.ElementAttackAttribute = AttributeType.None;
        TellElementAttack(row);
    }

    /// <summary>Lets go of what a technique has left running, also one that was cut off.</summary>
    public void ResetSkillEffects()
    {
        if (MagicSpecialElementUnitController is { IsDestroyed: false } element)
        {
            element.TimelineAnimator.CurrentAnimation?.SetLoopClipCondition(0, false);
        }
        Effect?.StopTimelineVfxAll();
    }

    private static void Announce(string label, params ReadOnlySpan<object?> args) =>
        EventDispatcher.I.RaiseEvent(new BattleMessageEvent
        {
            Message = GameServices.Get<MessageRepository>().GetMessage(label, args),
            MessageType = UIBattleConstant.MessageType.SKILL,
        });

    private static void TellElementAttack(MasterElementAtk? row)
    {
        if (row is null) return;
        EventDispatcher.I.RaiseEvent(new BattleUseElementAttackEvent { ElementAttackId = row.MasterElementAtkId });
    }

    private MasterElementAtk? FindElementAttack() =>
        BattleMaster.Instance.MasterElementAtkContainer.Find(MagicSpecialLevel, MagicSpecialAttribute);

    private void ChangeElementAttack(bool reset)
    {
        if (BattleTeamData is not { } team) return;
        EventDispatcher.I.RaiseEvent(new BattleChangeElementAttackEvent
        {
            TeamId = team.TeamId,
            MemberType = (BattleTeamData.MemberType)Array.FindIndex(team.Members, member => member.Ctrl == this),
            MagicSpecialId = BattleManager.Instance!.ElementAttack.MagicSpecialId,
            Reset = reset,
        });
    }
}
