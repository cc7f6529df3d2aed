/*
 * Line-ups of characters for the various kinds of play. Party, MultiParty and RankingParty add
 * their own slots to the common fields of PartyRow, while support and lottery trial parties stand
 * apart and have no partyId. Slots point to characters by string id.
 */
namespace Tarnel.ApiSchema.Struct;

/// <summary>What the parties of every kind have, whoever stands in them.</summary>
public abstract record PartyRow
{
    public int partyId;
    public long[]? masterItemIds;
    public long masterUserTitleId, masterUserTitleIdForEfficacy, score;
}

public sealed record Party : PartyRow { public PartySlot[]? slots; }

/// <summary>
/// Left unsealed for RankingPartySlot, which adds no fields. Records compare their type too, so the
/// two are never equal, even with equal values.
/// </summary>
public record PartySlot { public string? mainCharacterId, subCharacterId; public long mainScore, subScore; }

public sealed record MultiParty : PartyRow { public MultiPartySlot[]? slots; }

public sealed record MultiPartySlot { public string? characterId; public long score; }

public sealed record SupportParty { public SupportPartySlot[]? slots; }

public sealed record SupportPartySlot { public int attribute; public string? characterId; public long score; }

public sealed record RankingParty : PartyRow
{
    public long masterQuestEpisodeId;
    public RankingPartySlot[]? slots;
    public bool isSelected;
}

public sealed record RankingPartySlot : PartySlot;

public sealed record LotteryTrialParty
{
    public long masterLotteryShopId;
    public LotteryTrialPartySlot[]? slots;
    /// <summary>
    /// Whole rows, where the other parties give only ids.
    /// </summary>
    public Character[]? characters;
}

public sealed record LotteryTrialPartySlot { public string? mainCharacterId, subCharacterId; }
