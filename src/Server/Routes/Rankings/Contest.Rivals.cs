/*
 * Invents the entries that stand beside those of real players in a ranking round. RankingBoards
 * calls Rivals when it first builds a round's board; each rival's time and wounds go through the
 * same Score as a player's run, and PartyOf deals him a party. One seeded Random serves all of it,
 * so a draw that is added, dropped or moved changes every later one.
 */
namespace Tarnel.Server.Routes;

// The stand-ins take part: from slower than any first clear to just within reach. Each round has its own order, which a
// restart must find again.
sealed partial class Contest
{
    private const int RivalCount = 60, BestDamageInSecond = 1280, MostWounds = 9000, SecondsOfDay = 24 * 3600;

    /// <summary>By how many levels luck lifts one over others.</summary>
    private const int LuckInLevels = 50;

    private IEnumerable<RankingEntry> Rivals(long round)
    {
        var rules = call.Master.EventRankingScore.DataList
            .LastOrDefault(some => some.MasterQuestEpisodeId == row.MasterQuestEpisodeId);
        if (rules is null) yield break;
        // Dividing by the day's seconds turns the round's start into a day number: event 7 with
        // round 1728000 gets the seed 27, an event with a single round just its id.
        var (random, dealt) =
            (new Random((int)(row.MasterEventId + round / SecondsOfDay)),
                HpOfEnemies(new Quest(call, rules.MasterQuestChapterId)));
        // ToList makes the luck draws here, before the loop goes on drawing. Level 40 with luck 49
        // goes ahead of level 80 with luck 5.
        var rivals = call.Documents.StandIns.Reverse().Take(RivalCount)
            .OrderByDescending(rival => rival.level + random.Next(LuckInLevels)).ToList();
        foreach (var (index, rival) in rivals.Index())
        {
            // They stand closest at the top, where a second is hardest to gain.
            var lag = Math.Pow((index + random.NextDouble()) / RivalCount, 1.6);
            // At index 30 with a draw of 0, lag is about 0.33. With 128000 damage and a MaxTime of
            // 300 that is 100 + 0.33 * 200, so 165 seconds.
            var seconds = (int)double.Lerp((double)dealt / BestDamageInSecond, rules.MaxTime, lag);
            // madeAt stays 0, so on equal scores a rival stands ahead of a player.
            yield return new()
            {
                masterEventId = row.MasterEventId,
                score = Score(rules, dealt, (int)(lag * MostWounds) + random.Next(100, 600), seconds) with
                {
                    party = PartyOf(rival, random),
                    userProfile = ProfileOf(rival.userId, $"{PlayerText.StandIn} {rival.name}", rival.level),
                },
            };
        }
    }

    private RankingScoreParty PartyOf(StandIn rival, Random random)
    {
        // Next is never negative, so the favorite comes first and is also the one kept of its
        // identity.
        var kinds = call.Master.Character.DataList.Where(kind => kind.CharacterType == CharacterType.Playable)
            .OrderBy(kind => kind.MasterCharacterId == rival.favorite ? -1 : random.Next())
            .DistinctBy(kind => kind.MasterIdentityId).ToList();
        var gems = call.Master.MemoryGem.DataList.Where(gem => gem.MemoryGemType != MemoryGemType.Material).ToList();
        return new()
        {
            slots =
            [
                .. kinds.Take(6).Chunk(2).Select(team => new RankingScorePartySlot
                {
                    mainCharacter = Member(team[0]),
                    mainMemoryGem = Gem(),
                    subCharacter = row.IsFullParty ? Member(team[^1]) : new(),
                    subMemoryGem = row.IsFullParty ? Gem() : new(),
                }),
            ],
        };

        RankingScorePartySlotCharacter Member(MasterCharacter kind) => new()
        {
            masterCharacterId = kind.MasterCharacterId,
            rarity = (int)kind.Rarity,
            level =
                Math.Min(rival.level + random.Next(6), new CharacterGrowth(kind, call.Master).CapOf((int)kind.Rarity)),
        };

        RankingScorePartySlotMemoryGem Gem()
        {
            var gem = random.One(gems);
            return new()
                { masterMemoryGemId = gem.MasterMemoryGemId, rarity = (int)gem.Rarity, level = 1 + rival.level / 3 };
        }
    }
}
