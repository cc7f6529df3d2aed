namespace Tarnel;

// A ranking run that is won shows its score first, and then how far it has brought the player.
public sealed partial class BattleResultState
{
    [Field] private readonly GraphTemplate rankingChangeModalState = null!;
    [Inject] private readonly RankingScoreRepository _rankingScoreRepository = null!;

    private readonly ViewModule<UIRankingScoreResultView> _rankingView = new();

    private async Task ShowRankingAsync(Struct.QuestFinishRanking? ranking, CancellationToken visit)
    {
        if (ranking?.rankingScore is null || RankingEvent is not { } contest) return;
        var own = _rankingScoreRepository.CreateModelRankingScore(ranking.rankingScore);
        var entity = own.ToDetail(contest, Quest.selectedEpisode!.MasterQuestLogoPath, isSelf: true);
        (entity.isHighScore, entity.playResultsAnimationFlag) = (ranking.isHighScoreUpdated, true);
        if (ranking.bestRankingScore is { } best)
            entity.party = _rankingScoreRepository.CreateModelRankingScore(best)
                .ToCell(contest.IsRankingHalfParty, isSelf: true);
        _view.Handler.FadeOut(0);
        _rankingView.Handler.FadeIn(0);
        await VisitWaits.Until(tapped =>
        {
            entity.tapScreen.onClick = tapped;
            _rankingView.View.Initialize(entity);
        }, visit);

        if (ranking.rank < ranking.beforeRank && ranking.aroundRankingScores is [var higher, var lower])
        {
            await OpenWith(rankingChangeModalState, new RankingChangeModalConfig(
                own, _rankingScoreRepository.CreateModelRankingScore(higher),
                _rankingScoreRepository.CreateModelRankingScore(lower), ranking.beforeRank,
                contest.IsRankingHalfParty)).ClosedAsync(visit);
        }
        _rankingView.View.Out();
        await _rankingView.View.WaitOutAnimation().During(visit);
        _view.Handler.FadeIn(0);
    }
}
