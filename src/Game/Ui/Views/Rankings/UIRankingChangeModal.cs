namespace VkoUI;

/// <summary>
/// The player's entry climbs past its neighbours to its new place, or stands at the one of a round that has ended. It
/// takes a tap only after that.
/// </summary>
public sealed partial class UIRankingChangeModal : UIModalBase
{
    [Part] public readonly XIUIRankingPartyCell higher, lower, player;
    [Part<int>] public readonly XIUIText playerRanking;
    [Field] private readonly SceneObject _contents, _touchCover;
    [Field] private readonly Localize _title;

    private bool HasEnded => entity.beforeRanking == entity.player.ranking;

    /// <summary>At the first place both neighbours are below the player.</summary>
    private string Change => HasEnded ? entity.player.ranking > 1 ? "RankingEnd" : "RankingEndFirst"
        : entity.player.ranking > 1 ? "RankingChangeLower"
        : entity.beforeRanking == 2 ? "RankingChangeSecondToFirst"
        : "RankingChangeLowerToFirst";

    public override void OnSet()
    {
        _touchCover.ActiveSelf = true;
        _title.SetTerm(HasEnded ? "Event.Ranking.End" : "Event.Ranking.Up");
        lower.Object.ActiveSelf = entity.lower.ranking > 0;
        player.SetRanking(entity.beforeRanking);
        foreach (var row in new[] { higher, lower })
        {
            var wasPassed = row.entity.ranking > entity.player.ranking && row.entity.ranking <= entity.beforeRanking;
            row.SetRanking(row.entity.ranking - (wasPassed ? 1 : 0));
        }
        _contents.Get<Tarnel.Engine.Clips.ClipPlayer>()!
            .Play(HasEnded ? Change
                : Change == "RankingChangeSecondToFirst" ? "RankingChangeSecondToFirstDefault"
                : "Default");
    }

    public override void InAnimationFinish()
    {
        base.InAnimationFinish();
        PlayChangeAnimation(Object.Lifetime).Forget("The change of place");
    }

    private async Task PlayChangeAnimation(CancellationToken life)
    {
        UISoundPlayer.Play(UISoundPlayer.SEList.RESULT_RANKUP01);
        await XIUIQuestResultStep.PlayClip(_contents, Change, life);
        foreach (var row in new[] { higher, player, lower }) row.SetRanking(row.entity.ranking);
        UISoundPlayer.Play(UISoundPlayer.SEList.JINGLE_RESULT03);
        _touchCover.ActiveSelf = false;
    }

    public partial class Entity
    {
        public int beforeRanking;
    }
}
