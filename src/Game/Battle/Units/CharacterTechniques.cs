/*
 * Takes skills, items, specials and magic specials from request to effect for a character. The
 * request methods check conditions and queue a state command; the methods that begin a technique
 * then raise its events and messages, and for a skill take the MP; the Apply methods hand its
 * efficacy to the unit. Between these moments the choice lives in fields of the unit, such as the
 * used slot, the target team and the magic special's level and attribute, which later methods read
 * again. Magic specials also depend on the battle's shared ElementAttack, which beginning one
 * resets.
 */
namespace Tarnel.Battle;

/// <summary>
/// Each technique has three moments: it is asked for (a command), it begins (its state pays and announces), and it takes
/// effect (a marker of its timeline).
/// </summary>
public static class CharacterTechniques
{
    private const long SpecialEffectId = 10500000000012;
    private const int SpecialsForMagic = 3;

    extension(CharacterUnitController unit)
    {
        public AttributeType SkillAttributeType => unit.GetSkillData(unit.UseSkillSlotId)?.AttributeType ?? AttributeType.None;
        public AttributeType SpecialAttributeType => unit.SpecialAttackData?.AttributeType ?? AttributeType.None;

        public string SpecialAnimationName => unit.SpecialAttackData?.AnimationName ?? AnimationName.Battle_Skill_Special;
        public SwitchSpecial? SwitchSpecial => unit.TimelineAnimator.GetAnimation(unit.SpecialAnimationName)?.SwitchSpecial;

        public SkillData? GetSkillData(int skillSlotId) => unit.CharacterData?.GetSkillData(skillSlotId);

        // The arms are nullable, so missing character data and an attack group without an arm both
        // end in the 0 after the switch.
        public float WeaponLevelDamageRate(AttackGroup group) => group switch
        {
            AttackGroup.Normal => unit.CharacterData?.WeaponLevelNormalDamageRate,
            AttackGroup.Skill => unit.CharacterData?.WeaponLevelSkillDamageRate,
            AttackGroup.Special => unit.CharacterData?.WeaponLevelSpecialDamageRate,
            _ => null,
        } ?? 0;

        // The floor of 0 keeps a cut larger than the price from turning into a gain: a result of
        // -5 costs 0.
        public int CalcUseMp(int originUseMp) =>
            Math.Max(unit.StatusEfficacyController.ValueInt(originUseMp, EfficacyStatusType.UseMPCut), 0);

        // Having exactly the price is enough: at a cost of 30, 30 MP passes and 29 doesn't. An
        // empty slot can't be paid for.
        public bool CanPayFor(int skillSlotId) =>
            unit.GetSkillData(skillSlotId) is { } skill && unit.Parameters.CurrentMp >= unit.CalcUseMp(skill.Mp);

        /// <summary>With nobody to strike, only what the party keeps for the next stage is worth its price.</summary>
        public bool HasUseFor(int skillSlotId) => !IsFightOver
            || unit.GetSkillData(skillSlotId)?.EfficacyGroupData?.Restores == true;

        /// <summary>
        /// It may have been asked for before the blow that won. What it would cost is kept for the next fight.
        /// </summary>
        internal bool IsTooLateFor(StateCommand command) => !unit.DisableParametersUpdate && command.State switch
        {
            UnitState.UseMagicSpecial or UnitState.Special => IsFightOver,
            UnitState.UseSkill => !unit.HasUseFor(command.IntValue),
            _ => false,
        };

        // Only queues the skill; the MP is taken in UseSkill. A skill without use now is dropped
        // silently, one that is too dear brings a message, and an empty slot brings none. On these
        // refusals the callback isn't called.
        public void TryUseSkill(int skillSlotId, int targetTeamId, Action? callback = null)
        {
            if (!unit.HasUseFor(skillSlotId)) return;
            if (unit.CanPayFor(skillSlotId))
            {
                // The slot travels as the command's int value, where IsTooLateFor reads it back to
                // judge the skill again.
                unit.AddStateCommand(UnitState.UseSkill, false, skillSlotId, targetTeamId, default, callback);
            }
            else if (unit.GetSkillData(skillSlotId) is not null) BattleMessageEvent.Tell("BattleMassage.ShortOfMP");
        }

        public void UseSkill()
        {
            if (unit.GetSkillData(unit.UseSkillSlotId) is not { } skill) return;
            // Worked out anew instead of kept from the request, so a change in the MP cut since
            // then counts. The event carries this same reduced cost.
            var cost = unit.CalcUseMp(skill.Mp);
            unit.Parameters.OnUseMp(cost);
            EventDispatcher.I.RaiseEvent(new BattleUseMpEvent { CharacterUniqueId = unit.CharacterUniqueId, UseMp = cost });
            // A skill with an empty name is used without an announcement, but its event is still
            // raised.
            if (skill.Name.Length > 0) Announce("BattleMassage.Skill", skill.Name);
            EventDispatcher.I.RaiseEvent(new BattleUseSkillEvent
            {
                SkillId = skill.Id, IsControlled = unit.IsControlled, CharacterUniqueId = unit.CharacterUniqueId,
            });
        }

        public void ApplySkillEfficacy() =>
            unit.ApplyEfficacy(unit.GetSkillData(unit.UseSkillSlotId)?.EfficacyGroupData, unit.UseSkillTargetTeamId);

        // Slot and team are stored at once, because ApplyItemEfficacy reads them from the unit and
        // not from the command.
        public void UseItem(int itemSlotId, int targetTeamId, Action? callback = null)
        {
            // While an item is being used, another request must not overwrite the slot that its
            // effect will still read.
            if (unit.UnitState == UnitState.UseItem) return;
            (unit.UseItemSlotId, unit.UseItemTargetTeamId) = (itemSlotId, targetTeamId);
            unit.AddStateCommand(UnitState.UseItem, false, itemSlotId, targetTeamId, default, callback);
        }

        // The stock is checked and reduced here, not at the request, so an item whose use is cut
        // off before this point isn't spent.
        public void ApplyItemEfficacy()
        {
            // A unit whose parameters aren't updated here neither applies the efficacy nor uses up
            // the item.
            if (unit.DisableParametersUpdate) return;
            if (BattleManager.Instance?.FindBattleItemSlotData(unit.UseItemSlotId) is not { Count: > 0 } slot) return;
            if (slot.GetItemData() is not { } item) return;
            unit.ApplyEfficacy(item.EfficacyGroupId, unit.UseItemTargetTeamId);
            slot.Use();
            BattleMessageEvent.Tell("BattleMassage.Item", item.Name);
        }

        public void DoSpecial() => unit.AddStateCommand(UnitState.Special);

        /// <summary>Readies the special attack with which a character comes in.</summary>
        public bool TrySwitchSpecial() =>
            unit.TryRegisterBufferedCommand(new StateCommand(UnitState.Special, true) { IsForceChange = true });

        public void UseSpecialAttack()
        {
            if (BattleManager.Instance is null || unit.SpecialAttackData is not { } special) return;
            if (unit.IsPlayerCharacter) BattleManager.Instance.GiveBest();
            unit.PlayVfx(SpecialEffectId);
            unit.Parameters.OnChangeParameter();
            unit.ChangeElementAttack(reset: false);
            Announce("BattleMassage.special_Atk", special.Name);
            EventDispatcher.I.RaiseEvent(
                new BattleUseSpecialAttackEvent { SpecialAttackId = special.Id, CharacterUniqueId = unit.CharacterUniqueId });
            unit.SendSpecialAttackMasterAchievement();
        }

        // Counts one use, and only in a room and for a team in slot 1; a unit without team data
        // sends nothing.
        public void SendSpecialAttackMasterAchievement()
        {
            if (!Roomnet.InRoom || unit.BattleTeamData is not { SlotId: 1 } team) return;
            RaiseEventSender.SendAchievementEvent(team.TeamId, Achievement.SpecialAttackMaster, 1);
        }

        // Shares the stored target team with skills; DoSpecial passes no team.
        public void ApplySpecialAttackEfficacy() =>
            unit.ApplyEfficacy(unit.SpecialAttackData?.EfficacyGroupData, unit.UseSkillTargetTeamId);

        // Needs a target, a set attribute and enough collected specials: with two it is refused,
        // with three it is allowed.
        public bool CanUseMagicSpecial() => unit.HasTarget() && BattleManager.Instance?.ElementAttack is
            { ElementAttackAttribute: not AttributeType.None, SpecialAttackDatas.Count: >= SpecialsForMagic };

        public void TryUseMagicSpecial()
        {
            if (!unit.CanUseMagicSpecial() || BattleManager.Instance is not { } battle) return;
            var attack = battle.ElementAttack;
            // Level and attribute are copied to the unit now, since UseMagicSpecial clears the
            // shared attribute. The lookup for the tutorial below reads those copies, so it must
            // come after this call.
            unit.TryUseMagicSpecial(
                BattleSpecialAttackData.CalculateTargetLevel(attack.SpecialAttackDatas), attack.ElementAttackAttribute);
            if (battle.IsTutorialBattle) TellElementAttack(unit.FindElementAttack());
        }

        /// <summary>Unchecked: for what another player has begun.</summary>
        public void TryUseMagicSpecial(int level, AttributeType attributeType)
        {
            (unit.MagicSpecialLevel, unit.MagicSpecialAttribute) = (level, attributeType);
            // The attribute travels as a float beside the int level.
            unit.AddStateCommand(UnitState.UseMagicSpecial, false, level, (float)attributeType);
        }

        public void UseMagicSpecial()
        {
            if (BattleManager.Instance is not { } battle) return;
            if (unit.IsPlayerCharacter) battle.GiveBest();
            SoundManager.Instance.PlayMagicSpecialVoice(unit.SoundId, unit.MagicSpecialLevel);
            EventDispatcher.I.RaiseEvent(new BattleElementAttackButtonEnableEvent { Enable = false });
            // Found through the unit's own level and attribute, so the reset below doesn't affect
            // it. Without a matching row the announcement and the last event are left out, but the
            // reset still happens.
            var row = unit.FindElementAttack();
            if (row is not null) Announce("BattleMessage.SpecialAttackTitle", row.Name, row.Level);
            battle.ElementAttack.SaveMagicSpecialCutinCharacters();
            unit.ChangeElementAttack(reset: true);
            // From here CanUseMagicSpecial fails for everyone in the battle until an attribute is
            // set again.
            battle.ElementAttack.ElementAttackAttribute = AttributeType.None;
            TellElementAttack(row);
        }

        /// <summary>Lets go of what a technique has left running, also one that was cut off.</summary>
        public void ResetSkillEffects()
        {
            // The element unit may never have existed or be destroyed already; the effects below
            // are stopped in either case.
            if (unit.MagicSpecialElementUnitController is { IsDestroyed: false } element)
            {
                element.TimelineAnimator.CurrentAnimation?.SetLoopClipCondition(0, false);
            }
            unit.Effect?.StopTimelineVfxAll();
        }

        private MasterElementAtk? FindElementAttack() =>
            BattleMaster.Instance.MasterElementAtkContainer.Find(unit.MagicSpecialLevel, unit.MagicSpecialAttribute);

        // Both callers have made sure that there is a BattleManager, which the event needs. The
        // member type is the unit's index in Members, so that order must match the enum: the third
        // member gives the value 2.
        private void ChangeElementAttack(bool reset)
        {
            if (unit.BattleTeamData is not { } team) return;
            EventDispatcher.I.RaiseEvent(new BattleChangeElementAttackEvent
            {
                TeamId = team.TeamId,
                MemberType = (BattleTeamData.MemberType)Array.FindIndex(team.Members, member => member.Ctrl == unit),
                MagicSpecialId = BattleManager.Instance!.ElementAttack.MagicSpecialId,
                Reset = reset,
            });
        }
    }

    /// <summary>
    /// Without a BattleManager neither pattern matches, so the fight doesn't count as over.
    /// </summary>
    private static bool IsFightOver => BattleManager.Instance is { HasOpponents: false } or { IsWin: true };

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
}
