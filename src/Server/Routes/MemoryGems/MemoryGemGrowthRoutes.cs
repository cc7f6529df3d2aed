namespace Tarnel.Server.Routes;

/// <summary>The price is that of the experience that is fed; what luck adds is free.</summary>
sealed class MemoryGemRefine : Route<Request.MemoryGem.Refine, Response.MemoryGem.Refine>
{
    protected override Response.MemoryGem.Refine Answer(Request.MemoryGem.Refine request, Call call)
    {
        var rules = new MemoryGemRules(call, ErrorCode.MemoryGemRefine);
        var gem = rules.Owned(request.memoryGemId);
        var growth = new MemoryGemGrowth(rules.RowOf(gem), call.Master);
        var cap = growth.LimitBreak(gem.limitBreakCount).MaxLevel;
        rules.Require(
            gem.level < cap && rules.RowOf(gem).MemoryGemType != MemoryGemType.Material, "It can't gain levels");
        var food = rules.Stacks(request.items, ItemCategory.MemoryGemExp);
        var fed = food.Sum(stack => stack.Value);
        var price = growth.Levels.RefineCost(gem.exp, gem.exp + fed, cap);

        var paid = call.Pay([Cost.Gold(price), .. food.Select(stack => stack.Cost)]);
        (gem.exp, var status) = call.Random.Feed(gem.exp, fed, growth.Levels[cap].RequiredExp);
        gem.level = Math.Min(cap, growth.Levels.LevelAt(gem.exp));
        call.Missions.Count(MissionType.RefineMemoryGem);
        call.Missions.Count(MissionType.RefineMemoryGemId, 1, gem.masterMemoryGemId);
        call.Missions.Reach(MissionType.MemoryGemLevel, gem.level);
        call.Missions.Reach(MissionType.MemoryGemRarityLevel, gem.level, (long)rules.RowOf(gem).Rarity);
        call.Missions.Reach(MissionType.MemoryGemIdLevel, gem.level, gem.masterMemoryGemId);
        return new()
        {
            memoryGem = gem, items = paid.Items, point = paid.Points.FirstOrDefault(), successStatus = status,
            missions = rules.Conclude(),
        };
    }
}

sealed class MemoryGemLimitBreak : Route<Request.MemoryGem.LimitBreak, Response.MemoryGem.LimitBreak>
{
    protected override Response.MemoryGem.LimitBreak Answer(Request.MemoryGem.LimitBreak request, Call call)
    {
        var rules = new MemoryGemRules(call, ErrorCode.MemoryGemLimitBreak);
        var (gem, materials) = (rules.Owned(request.memoryGemId), rules.TakeSpares(request.memoryGemIds));
        var growth = new MemoryGemGrowth(rules.RowOf(gem), call.Master);
        rules.Require(
            rules.RowOf(gem).MemoryGemType != MemoryGemType.Material
                && gem.limitBreakCount + materials.Length <= growth.MaxLimitBreakCount,
            "It can't take so many limit breaks");
        rules.Require(
            materials.All(material =>
                material.memoryGemId != gem.memoryGemId && growth.IsMaterialForLimitBreak(rules.RowOf(material))),
            "These are not its materials");

        var gold = rules.PayGold(growth.LimitBreakCost(materials.Length));
        gem.limitBreakCount += materials.Length;
        call.Missions.Count(MissionType.LimitBreakMemoryGem, materials.Length);
        call.Missions.Count(MissionType.LimitBreakMemoryGemId, materials.Length, gem.masterMemoryGemId);
        return new() { memoryGem = gem, point = gold, missions = rules.Conclude() };
    }
}

sealed class MemoryGemSets : Route<Request.MemoryGem.Sets, Response.MemoryGem.Sets>
{
    protected override Response.MemoryGem.Sets Answer(Request.MemoryGem.Sets request, Call call)
    {
        var gem = new MemoryGemRules(call, ErrorCode.InvalidInputData).Owned(request.memoryGemId);
        gem.isLocked = request.isLocked;
        return new() { memoryGem = gem };
    }
}

sealed class MemoryGemSell : Route<Request.MemoryGem.Sell, Response.MemoryGem.Sell>
{
    protected override Response.MemoryGem.Sell Answer(Request.MemoryGem.Sell request, Call call)
    {
        var rules = new MemoryGemRules(call, ErrorCode.InvalidInputData);
        rules.Require(request.memoryGemIds?.Length <= call.Master.Define("MEMORY_GEM_SELL_MAX_SELECT_COUNT"),
            "Too many are named");
        var price = rules.TakeSpares(request.memoryGemIds)
            .Sum(gem => new MemoryGemGrowth(rules.RowOf(gem), call.Master).Price(gem.level));
        call.Rewards.GiveGold(price);
        return new() { reward = call.Rewards.Changed };
    }
}

sealed class MemoryGemRules(Call call, ErrorCode refusal) : GrowthRules(call, refusal)
{
    public MemoryGem Owned(string? memoryGemId) =>
        Call.Player.memoryGems.Find(gem => gem.memoryGemId == memoryGemId)
            ?? throw Refusal("The gem is not the player's");

    public MasterMemoryGem RowOf(MemoryGem gem) => Call.Master.MemoryGem.Require(gem.masterMemoryGemId);

    /// <summary>Takes gems from the player that are neither locked nor carried.</summary>
    public MemoryGem[] TakeSpares(string[]? memoryGemIds)
    {
        var spares = Array.ConvertAll(Distinct(memoryGemIds), Owned);
        Require(
            spares.All(gem => !gem.isLocked && string.IsNullOrEmpty(gem.characterId)), "A gem is locked or carried");
        Call.Player.memoryGems.RemoveAll(gem => memoryGemIds!.Contains(gem.memoryGemId));
        return spares;
    }
}
