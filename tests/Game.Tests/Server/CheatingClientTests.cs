using System.Text;
using Tarnel.ApiSchema.Payload;
using Tarnel.Server.Players;

namespace Tarnel.Tests.Server;

/// <summary>
/// Whatever an honest client sends in the course of a day, a cheat sends too, each value of it changed into one that
/// the game would never send.
/// </summary>
public sealed class CheatingClientTests : IDisposable
{
    private const long Cheat = 100_000_001, Other = 100_000_002, Gold = 1002;

    private readonly RouteBench _bench = new();
    private readonly List<string> _faults = [];

    public CheatingClientTests()
    {
        _bench.AddVeteran(Cheat);
        _bench.AddVeteran(Other);
    }

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void No_route_crashes_on_a_forged_request_or_gives_more_for_it()
    {
        var day = new List<(string Route, byte[] Request)>();
        foreach (var (route, request) in new HonestDay(_bench, Cheat, Other).Requests())
        {
            var (before, honest) = (_bench.Look(Cheat)!, ApiJson.Write(request));
            var outcome = _bench.Try(Cheat, route, honest);
            Assert.True(outcome.Code == ErrorCode.None, $"{route}: {outcome.Code} {outcome.Why}");
            var fair = Gain(before, outcome);
            foreach (var forged in Forgeries.Of(honest)) Judge(route, forged, before, fair);

            foreach (var player in outcome.Players) _bench.Keep(player);
            // What costs nothing is given once.
            var again = fair.Values.Any(change => change < 0) ? fair : fair.ToDictionary(kind => kind.Key, _ => 0L);
            Judge(route, honest, _bench.Look(Cheat)!, again);
            day.Add((route, honest));
        }
        // Out of their order: what was begun is over, and what was owned is sold.
        foreach (var (route, honest) in day) Judge(route, honest, _bench.Look(Cheat)!, null);

        Assert.True(_faults.Count == 0, string.Join("\n", _faults));
        Assert.Equal(
            ApiRoutes.All.Select(route => route.Route.TrimStart('/')).Except(["api/user/client/id"]).Order(),
            day.Select(step => step.Route).Distinct().Order());
    }

    /// <param name="fair">What the honest request gives and takes; null where that can't be compared.</param>
    private void Judge(string route, byte[] request, Player before, Dictionary<string, long>? fair)
    {
        var outcome = _bench.Try(Cheat, route, request);
        var fault = outcome.Code switch
        {
            null => outcome.Why,
            // Those for developers give anything for nothing.
            ErrorCode.None when route.StartsWith("debug/") => null,
            ErrorCode.None => outcome.Players.Select(FaultOf).FirstOrDefault(fault => fault is not null)
                ?? (outcome.Players.All(IsLeftAlone) ? null : "another player is richer or poorer")
                ?? (fair is null ? null : Unfair(fair, Gain(before, outcome))),
            var code => Enum.IsDefined(code.Value) ? null : $"refused with {code}",
        };
        var text = Encoding.UTF8.GetString(request);
        if (fault is not null) _faults.Add($"{route}: {fault}\n  {(text.Length > 400 ? text[..400] : text)}");
    }

    /// <summary>Of others only the stamina may fall: the host of a room pays for his guests.</summary>
    private bool IsLeftAlone(Player player) => player.userId == Cheat
        || !Worth(player).Except(Worth(_bench.Look(player.userId)!)).Any(kind => kind.Key != "stamina");

    /// <summary>What no player's document may hold, whatever he has asked for.</summary>
    public static string? FaultOf(Player player)
    {
        var characters = player.characters;
        var ids = characters.Select(one => one.characterId).ToHashSet();
        var members = player.parties.SelectMany(party => party.slots!)
            .SelectMany(slot => new[] { slot.mainCharacterId, slot.subCharacterId })
            .Concat(player.multiParties.SelectMany(party => party.slots!).Select(slot => slot.characterId))
            .Concat(player.supportParty.slots!.Select(slot => slot.characterId));
        return player.items.Exists(item => item.quantity < 0) || player.points.Exists(point => point.quantity < 0)
            || Worth(player).Any(kind => kind.Value < 0) ? "something falls below 0"
            : !members.All(id => id == "" || ids.Contains(id)) ? "a party has a stranger"
            : !AreOwnedAndSingle(characters.SelectMany(one => one.equipmentIds ?? []),
                player.equipments.Select(piece => piece.equipmentId)) ? "equipment is worn twice or not owned"
            : !AreOwnedAndSingle(characters.Select(one => one.memoryGemId).Where(id => !string.IsNullOrEmpty(id)),
                player.memoryGems.Select(gem => gem.memoryGemId)) ? "a memory gem is carried twice or not owned"
            : null;

        static bool AreOwnedAndSingle(IEnumerable<string?> used, IEnumerable<string?> owned)
        {
            var left = owned.ToHashSet();
            return used.All(left.Remove);
        }
    }

    private static Dictionary<string, long> Gain(Player before, Outcome outcome)
    {
        var (had, has) = (Worth(before), Worth(outcome.Players.Single(player => player.userId == before.userId)));
        return had.Keys.ToDictionary(kind => kind, kind => has[kind] - had[kind]);
    }

    /// <summary>Only what comes honestly may come, and no more of it than is paid for.</summary>
    private static string? Unfair(Dictionary<string, long> fair, Dictionary<string, long> forged)
    {
        // Paid with something else, it is another trade.
        if (forged.Any(kind => kind.Value < 0 && fair[kind.Key] == 0)) return null;
        var times = fair.Where(kind => kind.Value < 0)
            .Select(kind => Math.Max(0, forged[kind.Key] / (double)kind.Value)).DefaultIfEmpty(1).Max();
        return forged.Any(kind => kind.Value > Math.Max(0, fair[kind.Key]) * times * 1.01)
            ? $"{Tell(forged)} where {Tell(fair)} is fair"
            : null;

        static string Tell(Dictionary<string, long> change) => string.Join(
            ", ", change.Where(kind => kind.Value != 0).Select(kind => $"{kind.Value:+0;-0} {kind.Key}")
                .DefaultIfEmpty("nothing"));
    }

    private static Dictionary<string, long> Worth(Player player) => new()
    {
        ["gems"] = (long)player.gem.freeAmount + player.gem.chargeAmount,
        ["gold"] = player.points.Where(point => point.masterPointId == Gold).Sum(point => (long)point.quantity),
        ["points"] = player.points.Where(point => point.masterPointId != Gold).Sum(point => (long)point.quantity),
        ["items"] = player.items.Sum(item => (long)item.quantity),
        ["presents"] = player.gifts.Sum(gift => (long)gift.itemCount),
        ["characters"] = player.characters.Count,
        ["memory gems"] = player.memoryGems.Count,
        ["equipment"] = player.equipments.Count,
        ["belongings"] = player.weapons.Count + player.costumes.Count + player.titles.Count + player.stamps.Count,
        ["stamina"] = (long)player.status.stamina!.quantity + player.status.eventStamina!.quantity,
        ["experience"] = player.characters.Sum(one => (long)one.exp) + player.memoryGems.Sum(one => (long)one.exp)
            + player.equipments.Sum(one => (long)one.exp) + player.weaponLevels.Sum(one => (long)one.exp)
            + player.linkLevels.Sum(one => (long)one.exp) + player.status.userRank!.exp,
        ["growth"] = player.memoryGems.Sum(one => (long)one.limitBreakCount) + player.characters.Sum(one =>
            (long)one.rarity + one.limitBreakCount + one.masterAumraBoardPanelIds!.Length
            + one.statusItems!.Sum(drop => (long)drop.quantity)),
    };
}
