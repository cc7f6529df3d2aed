namespace Tarnel.ApiSchema.Struct;

public sealed record Party
{
    public int partyId;
    public PartySlot[]? slots;
    public long[]? masterItemIds;
    public long masterUserTitleId, masterUserTitleIdForEfficacy, score;
}

public sealed record PartySlot { public string? mainCharacterId, subCharacterId; public long mainScore, subScore; }

public sealed record MultiParty
{
    public int partyId;
    public MultiPartySlot[]? slots;
    public long[]? masterItemIds;
    public long masterUserTitleId, masterUserTitleIdForEfficacy, score;
}

public sealed record MultiPartySlot { public string? characterId; public long score; }

public sealed record SupportParty { public SupportPartySlot[]? slots; }

public sealed record SupportPartySlot { public int attribute; public string? characterId; public long score; }

public sealed record RankingParty
{
    public long masterQuestEpisodeId;
    public int partyId;
    public RankingPartySlot[]? slots;
    public long[]? masterItemIds;
    public long masterUserTitleId, masterUserTitleIdForEfficacy;
    public bool isSelected;
    public long score;
}

public sealed record RankingPartySlot
{
    public string? mainCharacterId, subCharacterId;
    public long mainScore, subScore;
}

public sealed record LotteryTrialParty
{
    public long masterLotteryShopId;
    public LotteryTrialPartySlot[]? slots;
    public Character[]? characters;
}

public sealed record LotteryTrialPartySlot { public string? mainCharacterId, subCharacterId; }
