namespace Tarnel.Server.Routes;

/// <summary>The price is that of the experience that is fed, less a campaign's share; what luck adds is free.</summary>
sealed class EquipmentRefine : Route<Request.Equipment.Refine, Response.Equipment.Refine>
{
    protected override Response.Equipment.Refine Answer(Request.Equipment.Refine request, Call call)
    {
        var rules = new EquipmentRules(call, ErrorCode.EquipmentRefine);
        var piece = rules.Owned(request.equipmentId);
        var growth = new EquipmentGrowth(piece.rarity, call.Master);
        var (levels, cap, before) = (growth.Levels, growth.MaxLevel, piece.level);
        rules.Require(before < cap, "It can't gain levels");
        var food = rules.Stacks(request.items, ItemCategory.EquipmentExp);
        var fed = food.Sum(stack => stack.Value);
        var price = levels.RefineCost(piece.exp, piece.exp + fed, cap);
        if (call.Master.EquipmentCampaign.DataList.FirstOrDefault(
            row => call.Releases.IsOpen(row.ReleaseLabel)) is { } sale)
            price = Ratios.Share(price, sale.Ratio);
        Call.RequireShown(request, price);

        var paid = call.Pay([Cost.Gold(price), .. food.Select(stack => stack.Cost)]);
        (piece.exp, var status) = call.Random.Feed(piece.exp, fed, levels[cap].RequiredExp);
        piece.level = Math.Clamp(levels.LevelAt(piece.exp), before, cap);
        var maker = new EquipmentMaker(call.Master, call.Random);
        var steps = Enumerable.Range(0, growth.OptionSteps(before, piece.level)).Select(_ => maker.Grow(piece));
        EquipmentSubOption[] grown = [.. steps.OfType<EquipmentSubOption>()];
        TellMissions(piece, call);
        return new()
        {
            equipment = piece, subOptions = grown, items = paid.Items, point = paid.Points.FirstOrDefault(),
            successStatus = status, missions = rules.Conclude(),
        };
    }

    private static void TellMissions(Equipment piece, Call call)
    {
        var (missions, row) = (call.Missions, call.Master.Equipment.Require(piece.masterEquipmentId));
        missions.Count(MissionType.RefineEquipment);
        missions.Count(MissionType.RefineEquipmentType, 1, (long)row.EquipmentType);
        missions.Count(MissionType.RefineEquipmentSeries, 1, row.MasterEquipmentSeriesId);
        missions.Count(MissionType.RefineEquipmentRarity, 1, piece.rarity);
        missions.Reach(MissionType.EquipmentLevel, piece.level);
        missions.Reach(MissionType.EquipmentRarityLevel, piece.level, piece.rarity);
        missions.Reach(MissionType.EquipmentIdLevel, piece.level, piece.masterEquipmentId);
    }
}

sealed class EquipmentReset : Route<Request.Equipment.Reset, Response.Equipment.Reset>
{
    protected override Response.Equipment.Reset Answer(Request.Equipment.Reset request, Call call)
    {
        var rules = new EquipmentRules(call, ErrorCode.InvalidInputData);
        var piece = rules.Owned(request.equipmentId);
        rules.Require(piece is { masterFixedEquipmentId: 0, exp: > 0 }, "It is ready-made, or has not been refined");
        var group = call.Master.Equipment.Require(piece.masterEquipmentId).MasterEquipmentResetGroupId;
        var price = call.Master.EquipmentReset.MasterEquipmentResetGroupIdIndexer[group]
            .FirstOrDefault(row => (int)row.Rarity == piece.rarity) ?? throw rules.Refusal("Its reset has no price");
        var hammer = call.Master.Items().First(item => item.ItemCategory == ItemCategory.EquipmentReset);

        var paid = call.Pay(Cost.Gold(price.RequiredLucreValue), Cost.Item(hammer.Id, price.RequiredItemAmount));
        new EquipmentMaker(call.Master, call.Random).Reset(piece);
        call.Missions.Count(MissionType.EquipmentResetCount);
        return new()
        {
            equipment = piece, item = paid.Items.FirstOrDefault(), point = paid.Points.FirstOrDefault(),
            missions = rules.Conclude(),
        };
    }
}

sealed class EquipmentRules(Call call, ErrorCode refusal) : GrowthRules(call, refusal)
{
    public Equipment Owned(string? equipmentId) =>
        Call.Player.equipments.Find(piece => piece.equipmentId == equipmentId)
        ?? throw Refusal("The piece is not the player's");
}
