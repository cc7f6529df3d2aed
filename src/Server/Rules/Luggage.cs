using System.Security.Cryptography;
using System.Text.Json;
using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Server.Players;
using Tarnel.Server.Routes;

namespace Tarnel.Server.Rules;

/// <summary>
/// What a guest came with. As long as he has won nothing since, he comes anew when he has changed at home. What he can
/// only have got here stays his: gems, presents, friends, and what a visit alone adds to his stacks or takes from them.
/// </summary>
public sealed record Luggage
{
    /// <summary>Of what he brought, word for word: whoever brings the same again needn't be made again.</summary>
    public string brought = "";

    /// <summary>Another one where he has won or spent anything that isn't a stack.</summary>
    public string mark = "";

    /// <summary>Of items and points, by their ids.</summary>
    public Dictionary<long, int> stacks = [];

    internal static Luggage Of(Player player, JsonElement brought, Masters master) =>
        new() { brought = HashOf(brought), mark = MarkOf(player, master), stacks = StacksOf(player, master) };

    /// <summary>Whether he brings something new, and has nothing to lose here.</summary>
    internal static bool MayComeAnew(Player here, JsonElement brought, Masters master)
    {
        if (brought.ValueKind != JsonValueKind.Object) return false;
        // Who has only looked in, and then begun at home.
        if (here.luggage is not { } came) return !Traveller.HasComeThrough(here.tutorials);
        // A room's run that he left is over for him.
        return here.openQuest is null or { questMultiRoomId: not null }
            && came.brought != HashOf(brought) && came.mark == MarkOf(here, master);
    }

    /// <param name="call">Of the player who is here.</param>
    /// <param name="anew">As he comes now; his things have ids that nothing here has had.</param>
    internal static void Change(Call call, Player anew)
    {
        var (here, master) = (call.Player, call.Master);
        var now = StacksOf(here, master);
        var came = here.luggage?.stacks ?? now;
        var changes = came.Keys.Union(now.Keys)
            .Select(id => (Id: id, More: now.GetValueOrDefault(id) - came.GetValueOrDefault(id))).ToList();
        // The errands of a day are paid here, whatever he has done at home.
        anew.missions.RemoveAll(one => IsDaily(one, master));
        foreach (var old in here.missions)
        {
            var index = anew.missions.FindIndex(one => one.masterMissionId == old.masterMissionId);
            if (index < 0) anew.missions.Add(old);
            else if ((old.status, old.progress).CompareTo((anew.missions[index].status, anew.missions[index].progress)) > 0)
                anew.missions[index] = old;
        }
        // Stamina above the full gauge may have been paid for.
        anew.status.stamina!.quantity =
            Math.Max(anew.status.stamina.quantity, StaminaGauge.Settled(call, StaminaType.Normal).quantity);
        anew.status.eventStamina!.quantity =
            Math.Max(anew.status.eventStamina.quantity, StaminaGauge.Settled(call, StaminaType.Event).quantity);
        (here.luggage, here.lastOwnedId, here.language) = (anew.luggage, anew.lastOwnedId, anew.language);
        here.hasFirstPrize = anew.hasFirstPrize;
        (here.status, here.rankSpan) = (anew.status, anew.rankSpan);
        (here.items, here.points, here.everOwned) = (anew.items, anew.points, [.. here.everOwned, .. anew.everOwned]);
        (here.characters, here.linkLevels, here.weaponLevels) = (anew.characters, anew.linkLevels, anew.weaponLevels);
        (here.weapons, here.costumes, here.titles, here.stamps) = (anew.weapons, anew.costumes, anew.titles, anew.stamps);
        (here.memoryGems, here.equipments) = (anew.memoryGems, anew.equipments);
        (here.parties, here.multiParties, here.supportParty) = (anew.parties, anew.multiParties, anew.supportParty);
        (here.rankingParties, here.hasChosenFellows) = (anew.rankingParties, anew.hasChosenFellows);
        (here.lostQuest, here.questMembers, here.abyssCharacters) = (null, null, []);
        (here.questChapters, here.missions) = (anew.questChapters, anew.missions);
        here.bingoMissionSheets = anew.bingoMissionSheets;
        here.tutorials = [.. here.tutorials.UnionBy(anew.tutorials, lesson => lesson.masterTutorialId)];
        here.exchanges = [.. here.exchanges.UnionBy(anew.exchanges, line => line.masterExchangeItemId)];
        // A win in a room may still be told of.
        if (here.openQuest is { questMultiRoomId: null }) here.openQuest = null;
        foreach (var (id, more) in changes)
        {
            if (more > 0) call.Rewards.Give(master.Point.Find(id) is null ? RewardType.Item : RewardType.Point, id, more);
            else if (here.items.Find(item => item.masterItemId == id) is { } item)
                item.quantity = Math.Max(item.quantity + more, 0);
            else if (here.points.Find(point => point.masterPointId == id) is { } point)
                point.quantity = Math.Max(point.quantity + more, 0);
        }
    }

    /// <summary>
    /// Who has been paid for a mission has won something, too, but nobody who only dresses or locks what he has.
    /// </summary>
    private static string MarkOf(Player player, Masters master)
    {
        var status = player.status;
        var owned = new Traveller
        {
            status = new()
            {
                name = status.name, userRank = status.userRank, extendCharacterCount = status.extendCharacterCount,
                extendMemoryGemCount = status.extendMemoryGemCount, extendEquipmentCount = status.extendEquipmentCount,
            },
            points = [.. player.points.Where(point => IsOfMissions(point.masterPointId, master))],
            characters = [.. player.characters.Select(one => one with
            {
                masterWeaponId = 0, masterCostumeId = 0, masterCharacterStrategyIds = null, memoryGemId = null,
                equipmentIds = null, isLocked = false,
            })],
            memoryGems = [.. player.memoryGems.Select(gem => gem with { characterId = null, isLocked = false })],
            equipments = [.. player.equipments.Select(piece => piece with { characterId = null, isLocked = false })],
            linkLevels = [.. player.linkLevels], weapons = [.. player.weapons], weaponLevels = [.. player.weaponLevels],
            costumes = [.. player.costumes], titles = [.. player.titles], stamps = [.. player.stamps],
            // A lost run leaves no more than its count.
            questChapters = [.. player.questChapters.Where(chapter => chapter is not { clearCount: 0, expiredAt: 0 })
                .Select(chapter => chapter with { playCount = 0 })],
            missions =
                [.. player.missions.Where(one => one.status == MissionStatus.Received && !IsDaily(one, master))],
        };
        return HashOf(JsonSerializer.SerializeToElement(owned, ApiJson.Sparse));
    }

    private static string HashOf(JsonElement document) =>
        Convert.ToHexStringLower(SHA256.HashData(JsonSerializer.SerializeToUtf8Bytes(document)));

    private static bool IsDaily(Mission mission, Masters master) =>
        master.Mission.Find(mission.masterMissionId)?.MissionCategory == MissionCategory.Daily;

    private static Dictionary<long, int> StacksOf(Player player, Masters master) => player.items
        .Select(item => (Id: item.masterItemId, item.quantity))
        .Concat(player.points.Where(point => !IsOfMissions(point.masterPointId, master))
            .Select(point => (Id: point.masterPointId, point.quantity)))
        .ToDictionary(stack => stack.Id, stack => stack.quantity);

    private static bool IsOfMissions(long pointId, Masters master) => pointId == master.WalletOf(PointCategory.MissionPoint);
}
