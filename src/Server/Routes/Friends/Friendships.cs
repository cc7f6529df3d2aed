using Tarnel.Server.Players;

namespace Tarnel.Server.Routes;

/// <summary>
/// The caller's friends and applications. What he has with a stand-in is written in his own document alone, and
/// stand-ins act when he next calls.
/// </summary>
sealed class Friendships
{
    private const int MostApplications = 30, Suggestions = 20, StandInAnswersAfter = 60, ActivityStep = 300;

    private readonly Call _call;
    private readonly Player _me;

    public Friendships(Call call)
    {
        (_call, _me) = (call, call.Player);
        // In steps, so that most calls leave the document as it is.
        if (call.Now - Mine.activeAt >= ActivityStep) Mine.activeAt = call.Now;
        LetStandInsAct();
        // Also for one whom somebody has approved meanwhile.
        CountFriends();
    }

    public UserProfile[] Friends => ProfilesOf(_me.friendUserIds);
    public FriendApplication[] Sent => ApplicationsOf(Mine.sent);
    public FriendApplication[] Received => ApplicationsOf(Mine.received);
    public int ReceivedCount => Mine.received.Count;

    private SocialRecords Mine => _me.social;

    public UserProfile Find(long userId) => (userId == _me.userId ? null : ProfileOf(userId))
        ?? throw new Refused(ErrorCode.UserNotFound, "There is no such other player");

    /// <summary>Strangers, the lowest by that measure first; real players before all stand-ins.</summary>
    public UserProfile[] Suggest(Func<UserProfile, long> distance)
    {
        var strangers = _call.Players.NewestIds().Concat(_call.Documents.StandIns.Select(one => one.userId))
            .Where(id => id != _me.userId && !IsKnown(id));
        return [.. ProfilesOf(strangers).OrderBy(one => StandIn.IsOne(one.userId)).ThenBy(distance).Take(Suggestions)];
    }

    public void Apply(long userId)
    {
        Find(userId);
        // Who asks the one that has asked him says yes.
        if (Mine.received.ContainsKey(userId))
        {
            Approve($"{userId}");
            return;
        }
        if (IsKnown(userId)) throw new Refused(ErrorCode.FriendApplicationDuplicated, "One of them has asked already");
        RequireRoom(userId);
        if (Mine.sent.Count >= MostApplications)
            throw new Refused(ErrorCode.FriendApplicationMaxSelf, "The player has too many open applications");
        var other = Real(userId);
        if (other?.social.received.Count >= MostApplications)
            throw new Refused(ErrorCode.FriendApplicationMaxTarget, "The other has too many open applications");
        Mine.sent[userId] = _call.Now;
        other?.social.received[_me.userId] = _call.Now;
    }

    public void Approve(string? applicationId)
    {
        var userId = Deny(applicationId);
        RequireRoom(userId);
        _me.friendUserIds.Add(userId);
        Real(userId)?.friendUserIds.Add(_me.userId);
        CountFriends();
    }

    /// <returns>Who had asked.</returns>
    public long Deny(string? applicationId)
    {
        var userId = Take(Mine.received, applicationId);
        Real(userId)?.social.sent.Remove(_me.userId);
        return userId;
    }

    public void Withdraw(string? applicationId) =>
        Real(Take(Mine.sent, applicationId))?.social.received.Remove(_me.userId);

    /// <summary>No fault where the other was quicker.</summary>
    public void Part(long userId)
    {
        if (_me.friendUserIds.Remove(userId)) Real(userId)?.friendUserIds.Remove(_me.userId);
    }

    public void EndAll()
    {
        foreach (var id in _me.friendUserIds.ToArray()) Part(id);
        foreach (var id in Mine.sent.Keys.ToArray()) Withdraw($"{id}");
        foreach (var id in Mine.received.Keys.ToArray()) Deny($"{id}");
    }

    // Two players have one application at most, so the other's id names it.
    private static long Take(Dictionary<long, long> open, string? applicationId) =>
        long.TryParse(applicationId, out var userId) && open.Remove(userId)
            ? userId
            : throw new Refused(ErrorCode.FriendApplicationNotFound, "There is no such application");

    private void LetStandInsAct()
    {
        if (!Mine.wasAsked)
        {
            foreach (var one in _call.Documents.StandIns.Where(one => one.asksFirst && !IsKnown(one.userId)))
                Mine.received[one.userId] = _call.Now;
            Mine.wasAsked = true;
        }
        foreach (var (id, sentAt) in Mine.sent.ToArray())
        {
            // The clock may have run ahead when he asked.
            var since = Math.Abs(_call.Now - sentAt);
            if (StandInOf(id) is not { neverAnswers: false } || since < StandInAnswersAfter) continue;
            if (IsFull(_me)) return;
            Mine.sent.Remove(id);
            _me.friendUserIds.Add(id);
        }
    }

    private void CountFriends()
    {
        if (_me.friendUserIds.Count > 0) _call.Missions.Reach(MissionType.FriendCount, _me.friendUserIds.Count);
    }

    private void RequireRoom(long userId)
    {
        if (IsFull(_me)) throw new Refused(ErrorCode.FriendMaxSelf, "The player has all the friends he may have");
        if (StandInOf(userId)?.isFull ?? IsFull(Real(userId)!))
            throw new Refused(ErrorCode.FriendMaxTarget, "The other has all the friends he may have");
    }

    private bool IsFull(Player player) => player.friendUserIds.Count
        >= _call.Master.UserLevel.DataList.Last(row => row.Level <= player.status.userRank!.level).MaxFriendCount;

    private bool IsKnown(long userId) =>
        _me.friendUserIds.Contains(userId) || Mine.sent.ContainsKey(userId) || Mine.received.ContainsKey(userId);

    private Player? Real(long userId) => StandIn.IsOne(userId) ? null : _call.Players.Find(userId);

    private StandIn? StandInOf(long userId) => _call.Documents.StandIns.FirstOrDefault(one => one.userId == userId);

    private UserProfile[] ProfilesOf(IEnumerable<long> userIds) => [.. userIds.Select(ProfileOf).OfType<UserProfile>()];

    private FriendApplication[] ApplicationsOf(Dictionary<long, long> open) =>
        [.. ProfilesOf(open.Keys)
            .Select(one => new FriendApplication { applicationId = $"{one.userId}", userProfile = one })];

    private UserProfile? ProfileOf(long userId)
    {
        if (StandIn.IsOne(userId)) return StandInOf(userId)?.ProfileAt(_call.Now);
        if (_call.Players.Look(userId) is not { } player) return null;
        return new()
        {
            userId = userId,
            name = player.status.name,
            rank = player.status.userRank! with { },
            favoriteMasterCharacterId = player.status.favoriteMasterCharacterId,
            masterUserTitleId =
                player.parties.Find(party => party.partyId == player.status.partyId)?.masterUserTitleId ?? 0,
            registeredAt = player.status.registeredAt,
            loginAt = Math.Max(player.social.activeAt, player.status.registeredAt),
            lastUpdatedAt = player.social.activeAt,
        };
    }
}
