namespace Tarnel.Models;

/// <summary>A party for one ranking event, which says whether it is a full one.</summary>
public sealed class ModelRankingParty(Struct.RankingParty row, PartyKit kit, bool isFullParty, Masters masters)
    : ModelPartyBase(row, kit)
{
    public Struct.RankingParty UserData { get; } = row;
    public long MasterQuestEpisodeId => UserData.masterQuestEpisodeId;
    public bool IsSelected { get => UserData.isSelected; set => UserData.isSelected = value; }

    public ModelRankingPartySlot[] ModelRankingPartySlots { get; } =
        Array.ConvertAll(row.slots ?? [], slot => new ModelRankingPartySlot(slot));

    public override bool IsFullParty => isFullParty;
    public override IPartySlot[] PartySlots => [.. ModelRankingPartySlots];

    /// <summary>Makes the kit follow the record.</summary>
    [Spare] public void UpdateMasterBattleItems() =>
        Kit = Kit with { BattleItems = [.. MasterItemIds.Select(masters.BattleItem.Find).OfType<MasterBattleItem>()] };

    /// <inheritdoc cref="ModelParty.CreateUserData"/>
    [Spare] public Struct.RankingParty CreateUserData() =>
        UserData with { masterUserTitleId = MasterTitleId, masterUserTitleIdForEfficacy = MasterTitleIdForEfficacy };
}
