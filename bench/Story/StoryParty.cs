using Tarnel.Engine.Injection;
using Tarnel.Master;
using Tarnel.Repositories;
using Tarnel.Tests.Battle;
using Struct = Tarnel.ApiSchema.Struct;

namespace Tarnel.Bench.Story;

/// <summary>
/// Lends up to six fighters, each as strong as a chapter suggests: by his level and a plain gem, and where that isn't
/// enough by his board or by an awakening.
/// </summary>
internal static class StoryParty
{
    public const int Members = 6;

    private const int Teams = 3, GemLevel = 10;

    /// <summary>Four stars, as a player of the story has them.</summary>
    private static readonly long[] Gems = [4000002, 4000003, 4000004];

    /// <summary>The hero, Pell and Calder, as they come out of the opening.</summary>
    public static void LendFirst(TestBattle test) =>
        test.Game.Await(test.Quick.LendPartyAsync([600211102001, 600210305001, 600210204001], level: 1));

    /// <inheritdoc cref="LendFighters"/>
    public static void Lend(
        TestBattle test, int power, int first, int limitBreaks = 0, int size = Members, int companion = 0)
    {
        var (game, masters) = (test.Game, test.Game.Get<Masters>());
        var lent = LendFighters(game.Container, work => game.Await(work), power, first, limitBreaks, size, companion);
        var partyId = game.Get<UserStatusRepository>().GetUserStatus().userStatus.partyId;
        game.Await(game.Get<PartyRepository>().UpdateDataAsync(new Struct.Party
        {
            partyId = partyId,
            slots = [.. Enumerable.Range(0, Teams).Select(i => new Struct.PartySlot
            {
                mainCharacterId = lent.ElementAtOrDefault(i)?.characterId,
                subCharacterId = lent.ElementAtOrDefault(i + Teams)?.characterId,
                mainScore = power, subScore = power,
            })],
            masterItemIds = [],
        }));
        // A ranking has parties of its own.
        foreach (var episode in masters.QuestEpisode.DataList.Where(row => row.EventType == QuestEventType.Ranking))
        {
            game.Await(game.Get<RankingPartyRepository>().UpdateDataAsync(new Struct.RankingParty
            {
                partyId = partyId, masterQuestEpisodeId = episode.MasterQuestEpisodeId,
                slots = [.. Enumerable.Range(0, Teams).Select(i => new Struct.RankingPartySlot
                {
                    mainCharacterId = lent.ElementAtOrDefault(i)?.characterId,
                    subCharacterId = lent.ElementAtOrDefault(i + Teams)?.characterId,
                })],
                masterItemIds = [],
            }));
        }
    }

    /// <summary>To a player of a room, for whom only three can come along.</summary>
    public static void LendForRooms(VeteranGame game, int power, int first)
    {
        var lent = LendFighters(game.Container, game.Await, power, first, limitBreaks: 0, size: Teams, companion: 0);
        var parties = game.Get<MultiPartyRepository>();
        game.Await(parties.LoadAsync());
        game.Await(parties.UpdateDataAsync(new Struct.MultiParty
        {
            partyId = parties.CurrentPartyId, masterItemIds = [],
            slots = [.. lent.Select(one => new Struct.MultiPartySlot { characterId = one.characterId, score = power })],
        }));
    }

    /// <param name="first">The place of the first among all fighters, so that parties differ.</param>
    /// <param name="limitBreaks">With one, each has the first talent.</param>
    /// <param name="companion">Leads the party, by the last digits of the person; 0 for nobody.</param>
    private static Struct.Character[] LendFighters(
        Container game, Action<Task> await, int power, int first, int limitBreaks, int size, int companion)
    {
        var (masters, all) = (game.Resolve<Masters>(), game.Create<QuickBattle>().Fighters.ToList());
        var party = Enumerable.Range(0, all.Count).Select(i => masters.Character.Require(all[(first + i) % all.Count]))
            .OrderByDescending(row => companion > 0 && row.MasterIdentityId % 100_000 == companion).Take(size).ToList();
        var gems = Enumerable.Range(0, size).Select(i => new Struct.MemoryGem
        {
            memoryGemId = $"lent{i}", masterMemoryGemId = Gems[i % Gems.Length], level = GemLevel,
            characterId = $"lent{i}-{first}",
        }).ToArray();
        var lent = party.Select((row, i) => Grow(power, row, gems[i], masters) with
        {
            characterId = $"lent{i}-{first}", masterCharacterId = row.MasterCharacterId,
            masterWeaponId = row.MasterWeaponId, memoryGemId = gems[i].memoryGemId, limitBreakCount = limitBreaks,
        }).ToArray();
        await(game.Resolve<MemoryGemRepository>().UpdateDataAsync(gems));
        // Anew: an awakened character would still count as one after growth.
        await(game.Resolve<CharacterRepository>().RefreshDataAsync(lent));
        return lent;
    }

    private static Struct.Character Grow(int power, MasterCharacter row, Struct.MemoryGem gem, Masters masters)
    {
        var (growth, stone) = (new CharacterGrowth(row, masters),
            new MemoryGemGrowth(masters.MemoryGem.Require(gem.masterMemoryGemId), masters));
        var board = AumraBoardRules.PanelsOf(row, masters).ToList();
        long[] panels = [.. board.Select(panel => panel.MasterAumraBoardPanelId)];
        var levels = Enumerable.Range(1, growth.LastCap).ToList();
        (Struct.Character Made, long Power)[] ways =
        [
            .. levels.Select(level => (Of(level), PowerOf(type => growth.StatusAt(level, type)))),
            .. levels.Select(level => (
                Of(level) with { masterAumraBoardPanelIds = panels },
                PowerOf(type => growth.StatusAt(level, type) + (int)board
                    .Where(panel => panel.RewardType == (AumraBoardRewardType)type).Sum(panel => panel.RewardValue)))),
            (new() { level = growth.CapOf(growth.MaxAwakeRarity), rarity = growth.MaxAwakeRarity },
                PowerOf(type => growth.AwakingMax[type])),
        ];
        // Where levels are enough they alone count, as in the whole story.
        return (ways[levels.Count - 1].Power >= power ? ways[..levels.Count] : ways)
            .MinBy(way => Math.Abs(power - way.Power)).Made;

        Struct.Character Of(int level) => new() { level = level, rarity = (int)row.Rarity };
        long PowerOf(Func<StatusType, int> own) => CombatPower.Of(type => own(type) + stone.StatusAt(gem.level, type));
    }
}
