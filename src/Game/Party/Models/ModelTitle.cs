namespace Tarnel.Models;

/// <summary>A title that the player has earned. A party that wears it has its skill.</summary>
public sealed class ModelTitle(MasterTitle master, MasterPassiveSkill? skill, string noSkillText, Struct.Title row)
{
    [Spare] public MasterTitle MasterData => master;
    [Spare] public Struct.Title UserData => row;
    public long MasterTitleId => master.MasterTitleId;
    public string TitleName => master.TitleName;
    public TitleTrophyType TitleTrophyType => master.TitleTrophyType;
    public long MasterPassiveSkillId => skill?.MasterPassiveSkillId ?? 0;
    public string EfficacyDescription => skill?.Description ?? noSkillText;

    public override string ToString() => TitleName;
}
