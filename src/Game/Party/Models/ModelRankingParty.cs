namespace Tarnel.Models;

/// <summary>A party for one ranking event, which says whether it is a full one.</summary>
public sealed class ModelRankingParty(Struct.RankingParty row, PartyKit kit, bool isFullParty, Masters masters)
    : ModelPartyBase(kit)
{
    public Struct.RankingParty UserData => row;
    public long MasterQuestEpisodeId => row.masterQuestEpisodeId;
    public long TotalCombatPower => row.score;
    public bool IsSelected { get => row.isSelected; set => row.isSelected = value; }

    public ModelRankingPartySlot[] ModelRankingPartySlots { get; } =
        Array.ConvertAll(row.slots ?? [], slot => new ModelRankingPartySlot(slot));

    public override bool IsFullParty => isFullParty;
    public override int PartyId => row.partyId;
    public override IPartySlot[] PartySlots => [.. ModelRankingPartySlots];
    public override long[] MasterItemIds { get => row.masterItemIds ?? []; set => row.masterItemIds = value; }

    /// <summary>Makes the kit follow the record.</summary>
    public void UpdateMasterBattleItems() =>
        Kit = Kit with { BattleItems = [.. MasterItemIds.Select(masters.BattleItem.Find).OfType<MasterBattleItem>()] };

    /// <inheritdoc cref="ModelParty.CreateUserData"/>
    public Struct.RankingParty CreateUserData() =>
        row with { masterUserTitleId = MasterTitleId, masterUserTitleIdForEfficacy = MasterTitleIdForEfficacy };
}
