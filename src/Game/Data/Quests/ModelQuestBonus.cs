namespace Tarnel.Models;

/// <summary>More event points for a party that has a certain character with a certain number of limit breaks.</summary>
public sealed class ModelQuestBonus(MasterQuestBonus master, ModelRelease release)
{
    public long MasterQuestBonusId => master.MasterQuestBonusId;
    public long MasterQuestEpisodeId => master.MasterQuestEpisodeId;
    public QuestBonusTargetType TargetType => master.TargetType;
    public long BonusTargetId => master.BonusTargetId;
    public QuestBonusType BonusType => master.BonusType;
    public int LimitBreakCount => master.LimitBreakCount;
    public bool IsActive => release.IsActive();

    /// <summary>In ten-thousandths; 10000 adds nothing.</summary>
    public int Ratio => master.Ratio;
    public int BonusPercentage => (int)MathF.Floor(PassiveEffects.Percent(Ratio));

    public bool IsFor(ModelCharacter character) =>
        character.MasterCharacterId == BonusTargetId && character.CurrentLimitBreakCount == LimitBreakCount;
}
