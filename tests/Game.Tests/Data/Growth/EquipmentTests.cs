using Tarnel.Master;
using static VkoUI.UIConstant.SortKey;

namespace Tarnel.Tests.Data;

public sealed class EquipmentTests : GrowthFixture
{
    private EquipmentRepository Pieces => Loaded<EquipmentRepository>();

    [Theory]
    [InlineData(1, 40, 350, 6100)]
    [InlineData(1, 40, 90, 500)]
    [InlineData(1, 40, 600, 13600)]
    [InlineData(1, 40, 900, 13600)]
    [InlineData(2, 150, 300, 3000)]
    [InlineData(3, 350, 200, 0)]
    public void Refining_costs_by_the_level_at_which_each_point_is_gained(int level, int exp, int target, int gold)
    {
        Owned.equipments = [Piece("e", level: level) with { exp = exp }];
        Assert.Equal(gold, Pieces.Require("e").GetRefineCostFromExp(target));
    }

    [Fact]
    public void A_refined_piece_shows_its_options_now_and_before()
    {
        Owned.equipments = [Piece("e", ratio: 10300)];
        var refined = Piece("e", level: 2, ratio: 10450);
        refined.subOptions = [.. refined.subOptions!, new() { masterEquipmentSubOptionId = 2, value = 25 }];

        var piece = Game.Await(Pieces.UpdateDataAsync(refined))!["e"];

        Assert.Equal((120, 150), (piece.GetBeforeMainOptionValue(), piece.GetMainOptionValue()));
        Assert.Equal(10300, Assert.Single(piece.BeforeModelEquipmentSubOptions).Value);
        EfficacyStatusType[] types =
            [EfficacyStatusType.PhysicalAttack, EfficacyStatusType.Hp, EfficacyStatusType.Luck];
        Assert.Equal(["+4.5%", "+25", ""], types.Select(piece.GetEquipmentEffectValue));
        Assert.Equal([10600, 25, 0], types.Select(piece.GetEquipmentEffectDirectValue));
        Assert.Equal((75, 900, 600), (piece.Price, piece.RequiredLucreValue, piece.CurrentMaxExp));
        Assert.Equal((1, 0), (piece.GetGrowSubOptionCount(2, 3), piece.GetGrowSubOptionCount(3, 5)));
        Assert.Equal([4], piece.GetSubOptionGrowLevelList(2, 5));
    }

    [Theory]
    [InlineData(SORT_BY_LEVEL, false, 0, "cba")]
    [InlineData(SORT_BY_LEVEL, true, 0, "cab")]
    [InlineData(SORT_BY_GET, false, 0, "abc")]
    [InlineData(SORT_BY_PHYSICAL_ATTACK, false, 0, "acb")]
    [InlineData(SORT_BY_KIND, false, 0, "abc")]
    [InlineData(SORT_BY_RARITY, false, 1, "bc")]
    public void Lists_are_sorted_and_filtered(UIConstant.SortKey key, bool isPrimaryOnly, long filter, string ids)
    {
        Owned.equipments = [Piece("a", 7, ratio: 10100), Piece("b", 2, rarity: 4), Piece("c", rarity: 1, level: 2)];

        var list = Pieces.GetsSync(UIConstant.SortOrder.ORDER_BY_DESCENDING, key, [], [], filter, isPrimaryOnly);

        Assert.Equal(ids, string.Concat(list.Keys));
    }

    [Fact]
    public void A_piece_with_an_unknown_row_or_option_is_left_out_and_the_others_load()
    {
        Owned.equipments =
            [Piece("a", 99), Piece("b") with { subOptions = [new() { masterEquipmentSubOptionId = 9 }] }, Piece("c")];

        Assert.Equal(["c"], Pieces.Models.Keys);
        Assert.Equal(
            ["Not Found Equipment [masterEquipmentId] 99", "Not Found MasterEquipmentSubOption 9"],
            Errors.Select(line => line.Replace("[EquipmentRepository] ", "")));
    }
}
