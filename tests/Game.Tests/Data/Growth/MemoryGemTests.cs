/*
 * Pins down how memory gems grow, what refining costs, what a limit break changes and how lists of
 * gems are picked and sorted. A test fills `Owned.memoryGems` first and then reaches `Gems`, which
 * loads the repository from it. Expected numbers rest on the master rows of the fixture, so a
 * change there moves them too.
 */
using Tarnel.Master;
using static VkoUI.UIConstant.SortKey;

namespace Tarnel.Tests.Data;

public sealed class MemoryGemTests : GrowthFixture
{
    private MemoryGemRepository Gems => Loaded<MemoryGemRepository>();

    [Theory]
    [InlineData(1, 100)]
    [InlineData(2, 120)]
    [InlineData(25, 619)]
    [InlineData(49, 1109)]
    [InlineData(50, 1130)]
    public void A_status_rises_towards_the_last_cap_with_a_step_on_the_way(int level, int hp)
    {
        Owned.memoryGems = [MemoryGem(level: level)];
        Assert.Equal(hp, Gems.Require("g").CurrentHp);
    }

    /// <summary>
    /// The seven expected numbers differ from one another within a row, so two swapped properties
    /// can't go unnoticed. Keep them distinct when adding rows.
    /// </summary>
    [Theory]
    [InlineData(1, new[] { 100, 1, 2, 3, 4, 5, 6 })]
    [InlineData(50, new[] { 1130, 512, 514, 516, 518, 520, 522 })]
    public void No_status_is_taken_for_another(int level, int[] statuses)
    {
        Owned.memoryGems = [MemoryGem(level: level)];
        var g = Gems.Require("g");
        Assert.Equal(statuses, (int[])[
            g.CurrentHp, g.CurrentMp, g.CurrentPhyAtk, g.CurrentPhyDef, g.CurrentMagAtk, g.CurrentMagDef, g.CurrentLuck,
        ]);
    }

    /// <summary>
    /// The expected sums fit 3 gold a point up to 250 exp and 4 a point from there to 450. From 130
    /// to 300 that is 120 * 3 + 50 * 4 = 560. A target of 999 is charged only as far as 450: 360 +
    /// 200 * 4 = 1160, with nothing left to the next level.
    /// </summary>
    [Theory]
    [InlineData(200, 210, 50)]
    [InlineData(300, 560, 150)]
    [InlineData(999, 1160, 0)]
    public void Refining_costs_nothing_beyond_the_cap(int target, int gold, int toNext)
    {
        Owned.memoryGems = [MemoryGem(level: 2) with { exp = 130 }];
        var gem = Gems.Require("g");
        Assert.Equal((gold, toNext), (gem.GetRefineCost(target), gem.NextLevelExp(target)));
    }

    [Fact]
    public void A_limit_break_changes_cap_and_skill_and_remembers_both()
    {
        Owned.memoryGems = [MemoryGem(breaks: 1)];
        Assert.Equal(6, Gems.Require("g").GetTotalValueWithPassiveSkill(StatusType.Hp, 1234));

        var gem = Game.Await(Gems.UpdateModelAsyncDiff(MemoryGem(breaks: 2)))!["g"];
        // An update for a gem that isn't owned must not add it, which the single model at the end
        // proves.
        Game.Await(Gems.UpdateModelAsyncDiff(MemoryGem("not held")));

        Assert.Equal((30, 50), (gem.BeforeMaxLevel, gem.CurrentMaxLevel));
        Assert.Equal((true, false), (gem.IsPassiveSkillChanged(0), gem.IsPassiveSkillChanged(1)));
        Assert.Equal(800, gem.GetTotalValueWithPassiveSkill(StatusType.Hp, 1234));
        Assert.Equal("", gem.GetSkillDescription(-1));
        Assert.Single(Gems.Models);
    }

    [Fact]
    public void Materials_and_orders()
    {
        Owned.memoryGems =
        [
            MemoryGem("a", level: 3), MemoryGem("b", breaks: 2), MemoryGem("c") with { isLocked = true },
            MemoryGem("m", 2), MemoryGem("s", 3), MemoryGem("t", 4), MemoryGem("u", 4),
        ];
        var sort = Descending(SORT_BY_RARITY);

        // Neither the gem itself nor the locked c is offered as material. For t, its twin u is
        // left out as well, though both are built alike.
        Assert.Equal("mb", Ids(Gems.FindLimitBreakMaterials(Gems.Require("a"))));
        Assert.Equal("s", Ids(Gems.FindLimitBreakMaterials(Gems.Require("t"))));
        Assert.Equal("abtuc", Ids(Gems.FindForCollection(sort, new())));
        Assert.Equal("batusmc", Ids(Game.Await(Gems.GetOrLoadSellAsync(sort, new()))!));
        Assert.Equal("cabtusm", Ids(Game.Await(Gems.GetOrLoadAsync(sort, new(), gem => gem.IsLocked ? 0 : 1))!));
        // t and u differ in nothing but their id, yet only u, the one the predicate picks, is
        // listed.
        Assert.Equal(
            "auc", Ids(Game.Await(Gems.GetLimitBreakTargetMemoryGems(gem => gem.MemoryGemId == "u", sort, new()))!));
        Assert.Empty(Gems.Find(sort, new() { Rarities = [UIConstant.Rarity.RARITY_5] }));
    }

    /// <summary>
    /// 2_148_000_000 is above the largest int, so the cast wraps it to -2_146_967_296. The model
    /// has to read that as unsigned again; sorted as a signed number, the newer gem would come
    /// last.
    /// </summary>
    [Fact]
    public void The_newest_come_first_also_after_2038()
    {
        Owned.memoryGems =
        [
            .. from seconds in (long[])[2_147_000_000, 2_148_000_000]
            select MemoryGem($"{seconds}") with { registeredAt = (int)seconds },
        ];
        Assert.Equal([2_148_000_000, 2_147_000_000],
            Gems.Find(Descending(SORT_BY_GET), new()).Select(gem => gem.RegisteredAt));
    }

    private static string Ids(IEnumerable<ModelMemoryGem> list) => string.Concat(list.Select(gem => gem.MemoryGemId));
}
