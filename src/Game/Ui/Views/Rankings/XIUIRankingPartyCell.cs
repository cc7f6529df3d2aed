namespace VkoUI;

/// <summary>An entry of a ranking, wherever one is shown: its place, who made it, the score and the party.</summary>
public sealed partial class XIUIRankingPartyCell : XIUICustomBase
{
    [Part<int>] public readonly XIUIText playerRank, score;
    [Part] public readonly XIUIText playerName;
    [Part] public readonly XIUIRankingTeamList teams;
    [Part] public readonly XIUIButtonExtends button;
    [Field] private readonly UIRankingScoreRanking _place;
    [Field] private readonly SceneObject _focusFrame;

    public override void OnSet()
    {
        SetRanking(entity.ranking);
        _focusFrame.ActiveSelf = entity.isSelf;
    }

    public void SetRanking(int ranking) => _place.Show($"{ranking}", ranking);

    public partial class Entity
    {
        public int ranking;
        public bool isSelf;
    }
}

public sealed class XIUIRankingPartyCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIRankingPartyCell.Entity, XIUIRankingPartyCell>;

/// <summary>A place, or a range of them, on its medal.</summary>
public sealed class UIRankingScoreRanking : Component, INeedsParts
{
    private const int Medals = 3;

    [Field] private readonly XIUIImageChanger _medal = null!;
    [Field] private readonly TextLabel _ranking = null!;

    /// <param name="medal">1 to 3 are gold, silver and bronze; all others plain.</param>
    public void Show(string text, int medal)
    {
        _ranking.Text = text;
        _medal.Set(medal is > 0 and <= Medals ? medal : 0);
    }
}
