namespace Tarnel.Server.Players;

/// <summary>What a player has begun with others. Between real players both documents say the same.</summary>
public sealed class SocialRecords
{
    /// <summary>Open applications: the other player, and when it was made.</summary>
    public Dictionary<long, long> sent = [], received = [];

    /// <summary>When he was last at home or among his friends, roughly.</summary>
    public long activeAt;

    /// <summary>Whether the stand-ins who ask first have done so.</summary>
    public bool wasAsked;

    /// <summary>The game day on which he first saw his invitation code.</summary>
    public int? invitingSince;

    public long inviterId;
    public List<long> inviteeIds = [];

    /// <summary>How often each condition of an invitation has been rewarded.</summary>
    public Dictionary<long, int> invitesRewarded = [];

    public HashSet<string> usedCodes = [];
}
