using Tarnel.ApiSchema.Struct;

namespace Tarnel.Tests.Server;

public sealed class BlacksmithRouteTests : GrowthRouteTest
{
    private const long Chip = 1055001, Stone = 1055003, Hammer = 1056001, Book = 1030001;

    [Fact]
    public async Task Every_third_level_opens_or_grows_an_option_and_a_reset_keeps_only_the_first_ones()
    {
        var piece = Owned.equipments!.First(it => it.rarity == 5);
        var (id, first) = (piece.equipmentId!, piece.subOptions!.Select(it => it.masterEquipmentSubOptionId).ToList());
        var (reset, hammers) = (new Request.Equipment.Reset { equipmentId = id }, Held(Hammer));
        Request.Equipment.Refine Feed(string whom, params Item[] items) => new() { equipmentId = whom, items = items };
        await Refused<Response.Equipment.Reset>(reset, new Request.Equipment.Reset { equipmentId = "nothing" });
        await Refused<Response.Equipment.Refine>(
            Feed(id), Feed("nothing", Stack(Chip, 1)), Feed(id, Stack(Book, 1)), Feed(id, Stack(Chip, -1)),
            Feed(id, Stack(Stone, int.MaxValue)), Feed(id, Stack(Chip, 1), Stack(Chip, 1)));

        var answer = await Post<Response.Equipment.Refine>(Feed(id, Stack(Stone, 20)));

        var (steps, options) = (answer.subOptions!, answer.equipment!.subOptions!);
        Assert.Equal((15, 5), (answer.equipment.level, steps.Length));
        Assert.Equal(5, options.DistinctBy(it => it.masterEquipmentSubOptionId).Count());
        Assert.Equal(5 - first.Count, steps.Count(step => step.valueUpCount == 0));
        Assert.All(
            steps.Reverse().DistinctBy(it => it.masterEquipmentSubOptionId), last => Assert.Contains(last, options));
        Assert.All(options, option => Assert.InRange(option.value, 1, 13_000));
        await Refused<Response.Equipment.Refine>(Feed(id, Stack(Chip, 1)));

        var gold = Gold;
        var anew = (await Post<Response.Equipment.Reset>(reset)).equipment!;
        Assert.Equal((1, 0, gold - 10_000, hammers - 5), (anew.level, anew.exp, Gold, Held(Hammer)));
        Assert.Equal(first, anew.subOptions!.Select(it => it.masterEquipmentSubOptionId));
        Assert.All(anew.subOptions!, option => Assert.Equal(0, option.valueUpCount));
    }
}
