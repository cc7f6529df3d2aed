namespace Tarnel;

/// <summary>Which place of which party is being filled.</summary>
public sealed class PartyBuildConfig
{
    public enum PartyCategory { Normal, Multi, Ranking }
    public enum Formation { CHARACTER, MEMORY_GEM }

    public PartyCategory TargetPartyCategory { get; set; }
    public Formation FormationType { get; set; }
    public int TargetPartyId { get; set; }
    public long SelectedQuestEpisodeId { get; set; }
    public int SelectedSlotId { get; set; }
    public PartyMemberType SelectedMemberType { get; set; }
}

public sealed class AutoFormationSettingModal
{
    /// <summary>It is given the ticked elements, and is not called for none.</summary>
    public Action<List<UIConstant.AttributeType>>? UpdateRecommendParty { get; set; }
}
