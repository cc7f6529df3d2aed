/*
 * Reveals a card for each player, one shortly after another, with the titles inside it.
 * PresentAsync runs the cards side by side, waits until the last is done and then highlights the
 * golden titles. Within a card, the plain titles finish before the golden ones start. The skip
 * token is handed down to every wait and clip, and ShowEnd makes all cards and titles opaque
 * without playing anything.
 */
using static VkoUI.UIConstant;

namespace VkoUI;

/// <summary>A card for each player with the titles that he has earned. The golden ones come last.</summary>
public sealed partial class XIUIQuestResultAchievement : XIUIQuestResultStep
{
    private const int FramesBetweenCards = 3;

    [Part] public readonly XIUIQuestResultAchievementPlayerList players;

    protected override async Task PresentAsync(CancellationToken skip)
    {
        // Inactive cards are left out before counting, so they leave no gap: the active ones start
        // after 3, 6, 9 frames and so on.
        await Task.WhenAll(players.list.Where(card => card.IsActive())
            .Select((card, i) => card.RevealAsync(this, FramesBetweenCards * (i + 1), skip)));
        foreach (var card in players.list) card.PlayHighlightAnimation();
    }

    protected override void ShowEnd()
    {
        foreach (var card in players.list) card.ShowAll();
    }
}

public sealed class XIUIQuestResultAchievementPlayerList
    : XIUIDataListBase<XIUIQuestResultAchievementPlayer, XIUIQuestResultAchievementPlayer.Entity>;

public sealed partial class XIUIQuestResultAchievementPlayer : XIUICustomBase
{
    private const int FramesBetweenTitles = 10;

    [Part] public readonly XIUIQuestResultAchievementTItleList titles;
    [Part] public readonly XIUICharacterThumbnailList members;
    [Part<int>] public readonly XIUIText playerNumber;
    [Field] private readonly SceneObject _self, _noTitles;

    private IEnumerable<XIUIQuestResultAchievementTItle> Titles => titles.list.Where(title => title.IsActive());

    public override void OnSet()
    {
        (_self.ActiveSelf, _noTitles.ActiveSelf) = (entity.isSelf, entity.titles is null or []);
        // OnSet leaves the card and its titles unseen, so they have to be revealed by RevealAsync
        // or ShowAll.
        SetAlpha(0);
    }

    /// <summary>The card, then its plain titles, then the golden ones.</summary>
    public async Task RevealAsync(XIUIQuestResultStep sounds, int delay, CancellationToken skip)
    {
        await Wait.Frames(delay, skip);
        await XIUIQuestResultStep.PlayClip(Object, "In", skip);
        // False sorts before true, so the plain group comes first, and the await in the loop holds
        // back the golden one. The indexes are given before grouping: with plain, gold, plain, the
        // plain titles wait 10 and 30 frames, and the golden one waits 20 more once both are done.
        foreach (var rank in Titles.Index().GroupBy(title => title.Item.IsGold).OrderBy(rank => rank.Key))
            await Task.WhenAll(rank.Select(title =>
                title.Item.RevealAsync(sounds, FramesBetweenTitles * (title.Index + 1), skip)));
    }

    public void PlayHighlightAnimation()
    {
        foreach (var title in Titles.Where(title => title.IsGold)) title.PlayClip("Highlight");
    }

    public void ShowAll() => SetAlpha(1);

    /// <summary>
    /// Titles have canvas groups of their own, so setting the card's alpha alone would leave them
    /// as they were.
    /// </summary>
    private void SetAlpha(float alpha)
    {
        Object.GetOrAdd<CanvasGroup>().Alpha = alpha;
        foreach (var title in titles.list) title.Object.GetOrAdd<CanvasGroup>().Alpha = alpha;
    }

    public partial class Entity
    {
        public bool isSelf;
    }
}

public sealed class XIUIQuestResultAchievementTItleList
    : XIUIDataListBase<XIUIQuestResultAchievementTItle, XIUIQuestResultAchievementTItle.Entity>;

public sealed partial class XIUIQuestResultAchievementTItle : XIUICustomBase
{
    [Part] public readonly XIUIText title;
    [Field] private readonly XIUIImageChanger _medal;

    public bool IsGold => entity.titleRank == TitleRank.GOLD;

    /// <summary>
    /// The rank's number itself picks the medal, so renumbering TitleRank would change the
    /// pictures.
    /// </summary>
    public override void OnSet() => _medal.Set((int)entity.titleRank);

    public async Task RevealAsync(XIUIQuestResultStep sounds, int delay, CancellationToken skip)
    {
        await Wait.Frames(delay, skip);
        // Played after the delay, so that the sound falls together with the title's clip.
        sounds.PlaySound(IsGold ? "RESULT_MULTI_ACHIEVEMENT02" : "RESULT_MULTI_ACHIEVEMENT01");
        await XIUIQuestResultStep.PlayClip(Object, IsGold ? "Gold" : "Normal", skip);
    }

    public partial class Entity
    {
        public TitleRank titleRank = TitleRank.GOLD;
    }
}
