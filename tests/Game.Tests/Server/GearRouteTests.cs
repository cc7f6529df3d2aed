/*
 * Feeds, breaks, sells and equips memory gems and takes off equipment, each time posting requests
 * that must be refused before the one that succeeds. The local functions build the requests, so
 * that a row of bad ones can go to Refused together. Gems, Gold, Held and Owned give the player's
 * state, which is compared with the answers.
 */
using Tarnel.ApiSchema.Struct;

namespace Tarnel.Tests.Server;

/// <summary>The routes behind the hub's panels of memory gems and equipment.</summary>
public sealed class GearRouteTests : GrowthRouteTest
{
    private const long FirstSnow = 4000001, Glass = 4900005, SmallGlass = 4900003, Seed = 1050001, Flower = 1050003;

    [Fact]
    public async Task A_gem_is_fed_for_gold_up_to_its_cap()
    {
        var (id, gold) = (Gems(FirstSnow)[0], Gold);
        Request.MemoryGem.Refine Feed(string gem, params Item[] items) => new() { memoryGemId = gem, items = items };
        // Among these are a feed without items, an unknown gem, a negative quantity, more than is
        // held and the same item listed twice.
        await Refused<Response.MemoryGem.Refine>(
            Feed(id), Feed("nothing", Stack(Seed, 1)), Feed(id, Stack(1030001, 1)), Feed(id, Stack(Seed, -1)),
            Feed(id, Stack(Flower, int.MaxValue)), Feed(id, Stack(Seed, 1), Stack(Seed, 1)),
            Feed(Gems(Glass)[0], Stack(Seed, 1)));

        var answer = await Post<Response.MemoryGem.Refine>(Feed(id, Stack(Flower, 500)));

        // All 500 flowers are gone at level 40, and the gold in the answer equals the gold held.
        // At this cap even a single seed is refused.
        Assert.Equal((40, 0, Gold), (answer.memoryGem!.level, Held(Flower), answer.point!.quantity));
        Assert.True(Gold < gold);
        await Refused<Response.MemoryGem.Refine>(Feed(id, Stack(Seed, 1)));
    }

    [Fact]
    public async Task Only_free_gems_that_fit_are_spent_or_sold()
    {
        // The ids are taken before anything is spent, because the positions in Gems shift when a
        // gem goes.
        var (id, twin, locked, free) = (Gems(FirstSnow)[0], Gems(FirstSnow)[1], Gems(Glass)[0], Gems(Glass)[1]);
        await Post<Response.MemoryGem.Sets>(new Request.MemoryGem.Sets { memoryGemId = locked, isLocked = true });
        await Post<Response.MemoryGem.Equip>(
            new Request.MemoryGem.Equip { characters = [new() { characterId = Member(Corin), memoryGemId = twin }] });
        Request.MemoryGem.LimitBreak Break(params string[] with) => new() { memoryGemId = id, memoryGemIds = with };
        Request.MemoryGem.Sell Sell(params string[] ids) => new() { memoryGemIds = ids };

        // Refused are no gem, the gem itself, one gem twice, a locked one, a carried one and one
        // that does not fit.
        await Refused<Response.MemoryGem.LimitBreak>(
            Break(), Break(id), Break(free, free), Break(free, locked), Break(free, twin), Break(Gems(SmallGlass)[0]));
        await Refused<Response.MemoryGem.Sell>(Sell(), Sell(free, free), Sell(free, locked), Sell(free, twin));
        var gold = Gold;
        var answer = await Post<Response.MemoryGem.LimitBreak>(Break(free));
        // The break costs 5000 gold and one of the two Glass gems, so the locked one remains.
        Assert.Equal((1, gold - 5000, 1), (answer.memoryGem!.limitBreakCount, Gold, Gems(Glass).Length));

        await Post<Response.MemoryGem.Sell>(Sell(id));
        Assert.Equal([twin], Gems(FirstSnow));
        Assert.True(Gold > gold - 5000);
    }

    [Fact]
    public async Task A_piece_is_taken_off_and_both_sides_are_answered()
    {
        var (corin, piece) = (Member(Corin), Owned.equipments![0].equipmentId!);
        await Post<Response.Character.Equip>(
            new Request.Character.Equip { characterId = corin, equipmentIds = [piece] });
        // An empty character id takes the piece off whoever wears it.
        Request.Equipment.Equip Give(string id, string to) =>
            new() { equipments = [new() { equipmentId = id, characterId = to }] };
        // The piece is on Corin, and handing it to Fenna by this route is refused.
        await Refused<Response.Equipment.Equip>(Give("nothing", ""), Give(piece, Member(Fenna)));

        var answer = await Post<Response.Equipment.Equip>(Give(piece, ""));

        Assert.Equal(
            ("", 0), (answer.equipments!.Single().characterId, answer.characters!.Single().equipmentIds!.Length));
    }

    private string[] Gems(long masterId) =>
        [.. Owned.memoryGems!.Where(gem => gem.masterMemoryGemId == masterId).Select(gem => gem.memoryGemId!)];
}
