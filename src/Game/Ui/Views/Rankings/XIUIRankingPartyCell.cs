using static VkoUI.TextTranslateSetting.TextType;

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

    public void SetRanking(int ranking)
    {
        _place.Show(UIRankingScoreRanking.LabelOf(ranking), ranking);
        foreach (var text in Object.GetBelow<UIRankingStringMaterialSet>()) text.SetRanking(ranking);
    }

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

    /// <returns>1 to 3 for gold, silver and bronze; 0 for all other places.</returns>
    public static int MedalOf(int ranking) => ranking is > 0 and <= Medals ? ranking : 0;

    /// <summary>A place as the language writes it: "1st", "13th", "22nd".</summary>
    public static string LabelOf(int ranking) => Wording.Format(
        TextTranslateSetting.Default.GetText((ranking / 10 % 10, ranking % 10) switch
        {
            (not 1, 1) => RANKING_1ST,
            (not 1, 2) => RANKING_2ND,
            (not 1, 3) => RANKING_3RD,
            _ => RANKING_LOWER,
        }),
        ranking);

    /// <param name="medal">1 to 3 are gold, silver and bronze; all others plain.</param>
    public void Show(string text, int medal)
    {
        _ranking.Text = text;
        _medal.Set(MedalOf(medal));
    }
}

/// <summary>Gives the text on its object the colour of a medal.</summary>
public sealed class UIRankingStringMaterialSet : Component
{
    /// <summary>Plain, gold, silver and bronze.</summary>
    [Field] private readonly Color[] _colors = [];

    public void SetRanking(int ranking)
    {
        if (UIRankingScoreRanking.MedalOf(ranking) is var medal && medal < _colors.Length)
            Object.Get<TextLabel>()!.Color = _colors[medal];
    }
}
