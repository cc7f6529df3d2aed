using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Server.Rules;

// The errands of a day are a handful. Those with the same list D share a place, which brings one of them each day.
public sealed partial class MissionCounter
{
    /// <summary>What the player has earned on an earlier day, and not collected, waits in the present box.</summary>
    private void SendUncollected(Dictionary<long, Mission> held)
    {
        foreach (var row in master.Mission.DataList.Where(row => row.MissionCategory == MissionCategory.Daily))
        {
            if (held.GetValueOrDefault(row.MasterMissionId) is not { status: MissionStatus.Clear } errand) continue;
            foreach (var reward in master.Reward.MasterRewardGroupIdIndexer[row.MasterRewardGroupId])
                rewards.Present(reward, RewardReasons.UncollectedErrand);
            // One that is no longer offered doesn't begin anew, and would be paid again each day.
            errand.status = MissionStatus.Received;
        }
    }

    /// <summary>Takes away the errands whose place another has today, and answers their ids.</summary>
    private HashSet<long> PutOff(Dictionary<long, Mission> held, bool isNewDay)
    {
        var rest = new HashSet<long>();
        var open = master.Mission.DataList.Where(row => row.MissionCategory == MissionCategory.Daily
            && !string.IsNullOrEmpty(row.ConditionValueD) && releases.IsOpen(row.ReleaseLabel)
            && IsUnlocked(row, held));
        foreach (var place in open.GroupBy(row => row.ConditionValueD).Select(rows => rows.ToList()))
        {
            var due = isNewDay ? null : place.Find(row => held.ContainsKey(row.MasterMissionId));
            due ??= Choose(place);
            rest.UnionWith(place.Where(row => row != due).Select(row => row.MasterMissionId));
        }
        player.missions.RemoveAll(mission => rest.Contains(mission.masterMissionId));
        return rest;
    }

    /// <summary>
    /// Of the later ones, once there are any: that which pays the buds that his party lacks most, or else they take
    /// turns.
    /// </summary>
    private MasterMission Choose(List<MasterMission> place)
    {
        var later = place.FindAll(row => row.MissionUnlockingType != MissionUnlockingType.None);
        var rows = later.Count > 0 ? later : place;
        var buds = BudsOfParty();
        return rows.Where(row => buds.ContainsKey(ItemOf(row))).MinBy(row => buds[ItemOf(row)])
            ?? rows[today % rows.Count];
    }

    private long ItemOf(MasterMission row) =>
        master.Reward.MasterRewardGroupIdIndexer[row.MasterRewardGroupId].FirstOrDefault()?.RewardItemId ?? 0;

    /// <summary>How many he holds, by item.</summary>
    private Dictionary<long, int> BudsOfParty() =>
        (player.parties.Find(party => party.partyId == player.status.partyId)?.slots ?? [])
        .SelectMany(slot => new[] { slot.mainCharacterId, slot.subCharacterId })
        .Select(id => player.characters.Find(one => one.characterId == id)).OfType<Character>()
        .Select(one => AumraBoardRules.ItemOf((int)KindOf(one).Attribute, grade: 1)).Distinct()
        .ToDictionary(id => id, id => player.items.Find(item => item.masterItemId == id)?.quantity ?? 0);
}
