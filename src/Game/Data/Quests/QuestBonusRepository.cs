/*
 * Answers which event bonuses exist for an episode and what a party or a single character earns
 * from them. The percentages all start from FindCharacterQuestBonusList, which drops bonuses not
 * in force at the moment of the call; the party's also pass through the selection, with its
 * sorting and its cap.
 */
namespace Tarnel.Repositories;

public sealed class QuestBonusRepository : LocalRepository<long, MasterQuestBonus, ModelQuestBonus>
{
    /// <summary>In force or not.</summary>
    public bool ExistsQuestBonus(long episodeId) =>
        GetSync(bonus => bonus.MasterQuestEpisodeId == episodeId) is not null;

    /// <summary>Those in force now.</summary>
    public List<ModelQuestBonus> FindCharacterQuestBonusList(long episodeId, QuestBonusType type) =>
    [
        .. GetsSync(bonus => bonus.MasterQuestEpisodeId == episodeId && bonus.BonusType == type
            && bonus is { TargetType: QuestBonusTargetType.Character, IsActive: true }),
    ];

    /// <summary>Those that a party earns: each once, the greatest first, and no more than count at a time.</summary>
    public List<ModelQuestBonus> SelectCharacterQuestBonusList(
        long episodeId, IEnumerable<ModelCharacter?> characters) =>
    [
        .. FindCharacterQuestBonusList(episodeId, QuestBonusType.Normal)
            .Where(bonus => characters.OfType<ModelCharacter>().Any(bonus.IsFor))
            .OrderByDescending(bonus => bonus.BonusPercentage)
            .Take((int)Masters.Define("EP_QUEST_BONUS_MAX_CHARACTER_COUNT")),
    ];

    /// <summary>
    /// Sums percentages that were each rounded down before. Since bonuses are picked, not
    /// characters, two members that match the same bonus earn it once.
    /// </summary>
    public int GetCharacterTotalBonusPercentage(long episodeId, IEnumerable<ModelCharacter?> characters) =>
        SelectCharacterQuestBonusList(episodeId, characters).Sum(bonus => bonus.BonusPercentage);

    /// <summary>
    /// Takes the first match and knows no cap, so the values of the members, added up, can exceed
    /// the party's total. An empty slot or a character without a bonus gives 0.
    /// </summary>
    public int GetCharacterBonusPercentage(long episodeId, ModelCharacter? character) => character is null
        ? 0
        : FindCharacterQuestBonusList(episodeId, QuestBonusType.Normal).Find(bonus => bonus.IsFor(character))
            ?.BonusPercentage ?? 0;

    protected override IEnumerable<MasterQuestBonus> Rows() => Masters.QuestBonus.DataList;
    protected override ModelQuestBonus Build(MasterQuestBonus row) => new(row, Releases.Of(row.ReleaseLabel));
    protected override long KeyOf(ModelQuestBonus model) => model.MasterQuestBonusId;
}
