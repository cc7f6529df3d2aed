namespace Tarnel.Battle;

/// <summary>The teams of a co-op battle, out of the parties that the players of its room have published.</summary>
public static class MultiBattleTeams
{
    /// <summary>
    /// The player's own team comes first. One whose party can't be read, or has no leader, stays out of the battle.
    /// </summary>
    /// <param name="partyOf">What a player has published.</param>
    public static List<BattleTeamData> Create(
        IEnumerable<RoomPlayer> players, int ownActorNumber, Func<RoomPlayer, MultiPartyInfo> partyOf)
    {
        var teams = players.OrderBy(player => player.ActorNumber).Index()
            .Select(place => Create(place.Item, place.Index + 1, partyOf(place.Item)))
            .OfType<BattleTeamData>().ToList();
        var own = teams.FindIndex(team => team.TeamId == ownActorNumber);
        if (own > 0) (teams[0], teams[own]) = (teams[own], teams[0]);
        foreach (var (i, team) in teams.Index()) team.SlotId = i + 1;
        return teams;
    }

    private static BattleTeamData? Create(RoomPlayer player, int number, MultiPartyInfo party)
    {
        BattleCharacterData[] members =
        [
            .. Enumerable.Range(0, MultiPartyInfo.SlotCount)
                .Select(i => Create(party.userMultiPartySlots.ElementAtOrDefault(i))),
        ];
        if (!members[0].IsValid)
        {
            DefaultLogger.LogError($"The party of player {player.ActorNumber} has no leader");
            return null;
        }
        return new(player.ActorNumber, player.ActorNumber, members[0], members[1], members[2], isMulti: true)
        {
            Name = player.ShownName, Number = number,
        };
    }

    /// <summary>Whom the tables don't know is left out: they may be another player's invention.</summary>
    private static BattleCharacterData Create(MultiCharacterInfo? member)
    {
        var masters = GameServices.Get<Masters>();
        if (member is null || !GuestFighter.IsKnown(member, masters)) return new();
        try
        {
            GuestFighter.Cut(member, masters);
            return new(member.MasterCharacterId, member.OutGameParameters, member.Level, isMultiSetup: true,
                weaponId: member.MasterWeaponId);
        }
        catch (Exception e) when (e is MissingRowException or NullReferenceException)
        {
            DefaultLogger.LogError($"A member of another party can't take part: {e.Message}");
            return new();
        }
    }
}
