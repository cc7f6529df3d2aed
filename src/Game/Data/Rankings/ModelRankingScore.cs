/*
 * Presents one ranking row for display: the score and its parts, the player's profile, and the
 * party with pictures looked up in the master tables. The party slots are built once at
 * construction through RankingMember.Of, while the other values are read from the row on demand. A
 * missing profile, party or member gives empty text, zeros or an empty list instead of an
 * exception.
 */
namespace Tarnel.Models;

/// <summary>A player's best run in a ranking event.</summary>
public sealed class ModelRankingScore(Struct.RankingScore row, Masters masters)
{
    private const int NameLength = 9;

    /// <summary>
    /// Slots keep the row's order, which LeaderCharacterCardPath relies on when it takes the main
    /// character of the first one.
    /// </summary>
    public readonly ModelRankingScorePartySlot[] ModelRankingScorePartySlots =
    [
        .. (row.party?.slots ?? []).Select(slot => new ModelRankingScorePartySlot(
            RankingMember.Of(slot.mainCharacter, slot.mainMemoryGem, masters),
            RankingMember.Of(slot.subCharacter, slot.subMemoryGem, masters))),
    ];

    public long MasterQuestEpisodeId => row.masterQuestEpisodeId;
    public long MasterQuestChapterId => row.masterQuestChapterId;
    public int Rank => row.rank;
    public int TotalScore => row.totalScore;
    [Spare] public int ScorePoint => row.scorePoint;
    public int ClearBonusPoint => row.clearBonusPoint;
    public int TimeBonusPoint => row.timeBonusPoint;
    public int TotalPlayerDealtDamage => row.enemyTotalDamage;
    public int TotalPlayerTakenDamage => row.characterTotalDamage;
    public int ClearTime => row.clearTime;
    public string PlayerName => row.userProfile?.name.CutTo(NameLength) ?? "";
    public int PlayerLevel => row.userProfile?.rank?.level ?? 0;
    public long UserId => row.userProfile?.userId ?? 0;
    public string LeaderCharacterCardPath => ModelRankingScorePartySlots.FirstOrDefault()?.Main.CardPath ?? "";

    public override string ToString() => $"{Rank}. {PlayerName}: {TotalScore}";
}

public sealed record ModelRankingScorePartySlot(RankingMember Main, RankingMember Sub);

/// <summary>One who fought for a score, and his memory gem. What the tables don't know has no picture.</summary>
public sealed record RankingMember(
    string Thumbnail, string CardPath, int Attribute, int Level, int Rarity, string GemThumbnail, int GemLevel, int GemRarity)
{
    /// <summary>
    /// An absent character or gem is replaced by an empty object, so an unfilled sub place still
    /// gives a member and the lookups below need no null checks of their own.
    /// </summary>
    public static RankingMember Of(
        Struct.RankingScorePartySlotCharacter? character, Struct.RankingScorePartySlotMemoryGem? gem, Masters masters)
    {
        (character, gem) = (character ?? new(), gem ?? new());
        // The picture hangs on the character's master row: without that row, image id 0 is looked
        // up instead. The attribute then becomes -1, which keeps an unknown character apart from a
        // real attribute of 0.
        var master = masters.Character.Find(character.masterCharacterId);
        var image = masters.CharacterImage.Find(master?.MasterCharacterImageId ?? 0);
        var kind = masters.MemoryGem.Find(gem.masterMemoryGemId);
        // The gem's icon is used only if its path isn't empty; otherwise the full image takes its
        // place, and an unknown gem gives empty text. Level and rarity come from the row, so they
        // stay even when the tables don't know the character or gem.
        return new(
            image?.Thumbnail ?? "", image?.CardPath ?? "", (int?)master?.Attribute ?? -1, character.level, character.rarity,
            kind?.IconPath is [_, ..] icon ? icon : kind?.ImagePath ?? "", gem.level, gem.rarity);
    }
}
