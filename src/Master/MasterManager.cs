using Tarnel.Engine.Injection;

namespace Tarnel.Master;

/// <summary>The tables that battles read, loaded together.</summary>
public sealed class MasterManager(Container container) : TableGroup(container)
{
    public MasterCharacterContainer MasterCharacterContainer => Table<MasterCharacterContainer>();
    public MasterIdentityContainer MasterIdentityContainer => Table<MasterIdentityContainer>();
    public MasterCharacterAiContainer MasterCharacterAiContainer => Table<MasterCharacterAiContainer>();
    public MasterCharacterImageContainer MasterCharacterImageContainer => Table<MasterCharacterImageContainer>();
    public MasterCharacterMotionContainer MasterCharacterMotionContainer => Table<MasterCharacterMotionContainer>();
    public MasterCharacterDurabilityContainer MasterCharacterDurabilityContainer =>
        Table<MasterCharacterDurabilityContainer>();
    public MasterCharacterStatusContainer MasterCharacterStatusContainer => Table<MasterCharacterStatusContainer>();
    public MasterEnemyContainer MasterEnemyContainer => Table<MasterEnemyContainer>();
    public MasterEnemyIdentityContainer MasterEnemyIdentityContainer => Table<MasterEnemyIdentityContainer>();
    public MasterEnemyMotionContainer MasterEnemyMotionContainer => Table<MasterEnemyMotionContainer>();
    public MasterEnemyDurabilityContainer MasterEnemyDurabilityContainer => Table<MasterEnemyDurabilityContainer>();
    public MasterEnemyStatusContainer MasterEnemyStatusContainer => Table<MasterEnemyStatusContainer>();
    public MasterEnemyDamageRateContainer MasterEnemyDamageRateContainer => Table<MasterEnemyDamageRateContainer>();
    public MasterEnemyTimelineContainer MasterEnemyTimelineContainer => Table<MasterEnemyTimelineContainer>();
    public MasterSkillContainer MasterSkillContainer => Table<MasterSkillContainer>();
    public MasterPassiveSkillContainer MasterPassiveSkillContainer => Table<MasterPassiveSkillContainer>();
    public MasterPassiveSkillConditionContainer MasterPassiveSkillConditionContainer =>
        Table<MasterPassiveSkillConditionContainer>();
    public MasterSpecialAtkContainer MasterSpecialAtkContainer => Table<MasterSpecialAtkContainer>();
    public MasterEfficacyGroupContainer MasterEfficacyGroupContainer => Table<MasterEfficacyGroupContainer>();
    public MasterEfficacyStatusContainer MasterEfficacyStatusContainer => Table<MasterEfficacyStatusContainer>();
    public MasterEfficacyCommonContainer MasterEfficacyCommonContainer => Table<MasterEfficacyCommonContainer>();
    public MasterEfficacyAilmentContainer MasterEfficacyAilmentContainer => Table<MasterEfficacyAilmentContainer>();
    public MasterBattleItemContainer MasterBattleItemContainer => Table<MasterBattleItemContainer>();
    public MasterBoostItemContainer MasterBoostItemContainer => Table<MasterBoostItemContainer>();
    public MasterStaminaItemContainer MasterStaminaItemContainer => Table<MasterStaminaItemContainer>();
    public MasterCharacterExpItemContainer MasterCharacterExpItemContainer => Table<MasterCharacterExpItemContainer>();
    public MasterMemoryGemExpItemContainer MasterMemoryGemExpItemContainer => Table<MasterMemoryGemExpItemContainer>();
    public MasterAumraBoardItemContainer MasterAumraBoardItemContainer => Table<MasterAumraBoardItemContainer>();
    public MasterEquipmentExpItemContainer MasterEquipmentExpItemContainerContainer =>
        Table<MasterEquipmentExpItemContainer>();
    public MasterLotteryTicketItemContainer MasterLotteryTicketItemContainer =>
        Table<MasterLotteryTicketItemContainer>();
    public MasterCharacterAwakeItemContainer MasterCharacterAwakeItemContainer =>
        Table<MasterCharacterAwakeItemContainer>();
    public MasterAttackContainer MasterAttackContainer => Table<MasterAttackContainer>();
    public MasterDamageContainer MasterDamageContainer => Table<MasterDamageContainer>();
    public MasterElementAtkContainer MasterElementAtkContainer => Table<MasterElementAtkContainer>();
    public MasterEffectContainer MasterEffectContainer => Table<MasterEffectContainer>();
    public MasterBulletContainer MasterBulletContainer => Table<MasterBulletContainer>();
    public MasterUnitMaterialEffectContainer MasterUnitMaterialEffectContainer =>
        Table<MasterUnitMaterialEffectContainer>();
    public MasterWeaponContainer MasterWeaponContainer => Table<MasterWeaponContainer>();
    public MasterQuestEpisodeContainer MasterQuestEpisodeContainer => Table<MasterQuestEpisodeContainer>();
    public MasterQuestChapterContainer MasterQuestChapterContainer => Table<MasterQuestChapterContainer>();
    public MasterQuestSeasonContainer MasterQuestSeasonContainer => Table<MasterQuestSeasonContainer>();
    public MasterQuestStageContainer MasterQuestStageContainer => Table<MasterQuestStageContainer>();
    public MasterQuestStoryContainer MasterQuestStoryContainer => Table<MasterQuestStoryContainer>();
    public MasterQuestTimeRankContainer MasterQuestTimeRankContainer => Table<MasterQuestTimeRankContainer>();
    public MasterQuestUnuseItemContainer MasterQuestUnuseItemContainer => Table<MasterQuestUnuseItemContainer>();
    public MasterCharacterLevelContainer MasterCharacterLevelContainer => Table<MasterCharacterLevelContainer>();
    public MasterMemoryGemLevelContainer MasterMemoryGemLevelContainer => Table<MasterMemoryGemLevelContainer>();
    public MasterAttackLabelEnemyContainer MasterAttackLabelEnemyContainer => Table<MasterAttackLabelEnemyContainer>();
    public MasterAttackLabelCharacterContainer MasterAttackLabelCharacterContainer =>
        Table<MasterAttackLabelCharacterContainer>();
    public MasterAttackLabelBulletContainer MasterAttackLabelBulletContainer =>
        Table<MasterAttackLabelBulletContainer>();
    public MasterDamageLabelEnemyContainer MasterDamageLabelEnemyContainer => Table<MasterDamageLabelEnemyContainer>();
    public MasterDamageLabelCharacterContainer MasterDamageLabelCharacterContainer =>
        Table<MasterDamageLabelCharacterContainer>();
    public MasterBulletLabelEnemyContainer MasterBulletLabelEnemyContainer => Table<MasterBulletLabelEnemyContainer>();
    public MasterBulletLabelCharacterContainer MasterBulletLabelCharacterContainer =>
        Table<MasterBulletLabelCharacterContainer>();
    public MasterVoiceLabelEnemyContainer MasterVoiceLabelEnemyContainer => Table<MasterVoiceLabelEnemyContainer>();
    public MasterVoiceLabelCharacterContainer MasterVoiceLabelCharacterContainer =>
        Table<MasterVoiceLabelCharacterContainer>();
    public MasterEfficacyLabelEnemyContainer MasterEfficacyLabelEnemyContainer =>
        Table<MasterEfficacyLabelEnemyContainer>();
    public MasterEfficacyLabelCharacterContainer MasterEfficacyLabelCharacterContainer =>
        Table<MasterEfficacyLabelCharacterContainer>();
    public MasterMessageLabelEnemyContainer MasterMessageLabelEnemyContainer =>
        Table<MasterMessageLabelEnemyContainer>();
    public MasterMultiAchievementContainer MasterMultiAchievementContainer => Table<MasterMultiAchievementContainer>();
    public MasterMultiStampContainer MasterMultiStampContainer => Table<MasterMultiStampContainer>();
    public MasterTitleContainer MasterTitleContainer => Table<MasterTitleContainer>();
    public MasterSkillLevelContainer MasterSkillLevelContainer => Table<MasterSkillLevelContainer>();
    public MasterMessageContainer MasterMessageContainer => Table<MasterMessageContainer>();
    public MasterCharacterChargePointContainer MasterCharacterChargePointContainer =>
        Table<MasterCharacterChargePointContainer>();
}
