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

public sealed class PartyItemDetailsModal
{
    public IParty? Party { get; set; }
}

public sealed class PartyTitleChangeModal
{
    public PartyType PartyType { get; set; }
    public int PartyId { get; set; }
    public Action? RemovePartyTitleChangeModalState { get; set; }

    /// <summary>The server has the new titles.</summary>
    public Action? UpdatePartyTitle { get; set; }
}

/// <summary>The member that a modal tells about: one of the player's, or the supporter who has been chosen.</summary>
public abstract class MemberDetailsModal
{
    public bool IsSupporter { get; set; }
    public string CharacterId { get; set; } = "";
}

public sealed class SetOptionDetailsModal : MemberDetailsModal;

public sealed class SkillDetailsModal : MemberDetailsModal;
