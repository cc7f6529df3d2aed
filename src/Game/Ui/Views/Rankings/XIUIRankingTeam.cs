namespace VkoUI;

/// <summary>One who fought for a score. He shows himself or his memory gem, and a blank where there is none.</summary>
public sealed partial class XIUIRankingTeamMember : XIUICustomBase
{
    [Part] public readonly XIUICharacterThumbnail character;
    [Part] public readonly XIUIMemoryGemThumbnail memoryGem;

    public override void OnSet() => Show(showsMemoryGem: false);

    public void Show(bool showsMemoryGem)
    {
        character.Object.ActiveSelf = !showsMemoryGem && !string.IsNullOrEmpty(entity.character.thumb);
        memoryGem.Object.ActiveSelf = showsMemoryGem && !string.IsNullOrEmpty(entity.memoryGem.thumb);
    }
}

public sealed class XIUIRankingTeamMemberList : XIUIDataListBase<XIUIRankingTeamMember, XIUIRankingTeamMember.Entity>;

/// <summary>A fighter and his partner, or the three of a half party.</summary>
public sealed partial class XIUIRankingTeam : XIUICustomBase
{
    [Part] public readonly XIUIRankingTeamMemberList members;
}

public sealed class XIUIRankingTeamList : XIUIDataListBase<XIUIRankingTeam, XIUIRankingTeam.Entity>;
