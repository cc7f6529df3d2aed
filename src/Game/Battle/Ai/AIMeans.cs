namespace Tarnel.Battle;

/// <summary>Whether a unit can do what its mind thinks of, and ought to.</summary>
public sealed class AIMeans(AIController mind)
{
    /// <summary>Whether its strategy allows an action and it can pay for it; an enemy always can.</summary>
    public bool IsEnough(ActionLabel label) => mind.Record is not { } record ? mind.Unit.IsEnemy : label switch
    {
        ActionLabel.SpecialAttack => record.StrategySpecialAtkType != StrategySpecialAtkType.NotAllowed
            && record.CurrentChargePoint >= BattleManager.Instance?.BattleSettings.MaxChargePoint
            && (mind.Character is { IsPlayerCharacter: true } || !BattleManager.Instance.KeepsSpecials),
        // It is the player's to give, also where an AI plays for him.
        ActionLabel.SpecialMagic_Small or ActionLabel.SpecialMagic_Middle or ActionLabel.SpecialMagic_Big =>
            // In a battle that teaches it, the player's first one is his own.
            mind.Character is { IsPlayerCharacter: true } && mind.Character.CanUseMagicSpecial()
            && BattleManager.Instance is { IsTutorialBattle: false },
        ActionLabel.Skill_1 or ActionLabel.Skill_2 => mind.Character!.CanPayFor(label - ActionLabel.Skill_1 + 1)
            && record.StrategySkillType switch
            {
                StrategySkillType.Allowed => true,
                StrategySkillType.ConditionallyAllowed => record.CurrentMp >= record.OriginMp / 2,
                _ => false,
            },
        _ => true,
    };

    /// <summary>Whoever needs help gets it; else enough is kept for those who are worth it.</summary>
    public bool IsSaving(AIEvent e, AIData data)
    {
        var cost = MpFor(data.PreAction) + MpFor(data.Action) + MpFor(data.PostAction);
        if (cost == 0) return false;
        if (e.When is AIEvent.Event.ALLY_EMERGENCY_HP_RANGE or AIEvent.Event.ALLY_ABNORMAL_CONDITION) return false;
        if (mind.Unit.TargetController is not { HasParameters: true, IsBoss: false } target) return false;
        if (mind.Record is not { } record || BattleManager.Instance is not { BattleSettings: var settings } battle)
        {
            return false;
        }
        var isStrong = target.Parameters.MaxHp >= record.OriginHp * settings.StrongEnemyHpRatio;
        var kept = (battle.IsLastWave ? 0 : settings.MpKeptForLastStage) + (isStrong ? 0 : settings.MpKeptForTheStrong);
        return record.CurrentMp - cost < record.OriginMp * kept;
    }

    private int MpFor(ActionLabel label) => label is ActionLabel.Skill_1 or ActionLabel.Skill_2
        && mind.Character?.GetSkillData(label - ActionLabel.Skill_1 + 1) is { } skill ? mind.Character.CalcUseMp(skill.Mp) : 0;

    public bool CheckCharacterParams(AIData data)
    {
        for (var step = AIController.Step.Step1; step < AIController.Step.End; step++)
        {
            if (IsEnough(data.LabelOf(step))) continue;
            AiLogger.Log($"{mind.Tag}[AI] Not Enough Action:{data.LabelOf(step)}");
            return false;
        }
        return true;
    }
}
