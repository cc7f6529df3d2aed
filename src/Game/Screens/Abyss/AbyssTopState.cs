/*
 * Runs the abyss top screen. Show finds the abyss of the episode and draws it; WelcomeAsync then
 * goes through tutorial, rewards and notices one after another. The buttons lead to
 * ChallengeAsync, RecoverAsync and RetreatAsync, which each ask first and pass a server request to
 * ChangeAsync, and that redraws the view from the new record. No count is changed here: Record is
 * read afresh from its repository each time.
 */
namespace Tarnel;

/// <summary>The abyss: its challenges are begun, given up and bought here, and its floors chosen.</summary>
public sealed partial class AbyssTopState : FloorsState
{
    [Field] private readonly GraphTemplate abyssChallengeConfirmModalState = null!;
    [Field] private readonly GraphTemplate abyssPlayCountChargeModalState = null!;
    [Field] private readonly GraphTemplate rewardObtainModalState = null!, uiWebViewModalState = null!;
    [Inject] private readonly AbyssRepository _abyssRepository = null!;
    [Inject] private readonly UserAbyssRepository _userAbyssRepository = null!;
    [Inject] private readonly AbyssCharacterRepository _abyssCharacterRepository = null!;
    [Inject] private readonly AbyssFloorRewardRepository _floorRewardRepository = null!;
    [Inject] private readonly AbyssService _abyssService = null!;
    [Inject] private readonly UITutorialModalPresenter _tutorialModalPresenter = null!;

    private readonly ViewModule<UIAbyssTopView> _view = new();
    /// <summary>
    /// Set in Show. Record and the requests depend on it, so none of them may be used earlier.
    /// </summary>
    private ModelAbyss _abyss = null!;

    /// <summary>
    /// Asks the repository and not _abyss, so it does not depend on Show having run.
    /// </summary>
    protected override bool IsOpen => base.IsOpen && _abyssRepository.GetByMasterEpisodeId(EpisodeId) is not null;

    private UIAbyssTopView View => _view.View;

    /// <summary>Before the first challenge the server has none: nothing is used then, and nothing cleared.</summary>
    private UserAbyss Record => _userAbyssRepository.GetSync(_abyss.MasterAbyssId) ?? new(_abyss, [], new(), new());

    protected override IRepository[] Needs =>
        [.. base.Needs, _abyssRepository, _userAbyssRepository, _abyssCharacterRepository, _floorRewardRepository];

    protected override IStateModule[] Modules => [_view];

    protected override void Show()
    {
        _abyss = _abyssRepository.GetByMasterEpisodeId(EpisodeId)!;
        _view.Handler.FadeIn(0);
        Refresh();
        View.In();
    }

    /// <summary>
    /// Each step is awaited before the next, so the dialogs never lie on top of each other. Without
    /// a finished quest the reward steps have nothing to show, but the notice about the end can
    /// still come.
    /// </summary>
    protected override async Task WelcomeAsync(Response.Quest.Finish? finish, CancellationToken visit)
    {
        await _tutorialModalPresenter.ShowIfNeedAsync(MasterTutorialIds.DoneTutorialAbyssTips, this).During(visit);
        if (finish is { isFirstCleared: true } && !Quest.HasToldFirstClear && CursorFloor is { } cleared)
            await ShowRewardObtainModal(
                FirstRewardsOf(cleared, finish.reward), "Quest.ReceivedFirstClearReward", visit);
        await ShowRewardObtainModal(RewardsOf(finish?.abyssClearRewardIds), "Abyss.RewardReceivedMessage", visit);

        // Without a cursor floor the left side is null and never equals the number, so a player at
        // the rim is not told that he has reached the end.
        if (CursorFloor?.ChapterNumber == _abyss.TopFloorNumber)
            await TellAsync("General.Notice", Text("Abyss.EndReachedMessage"), visit);
        // A week that ended in mid-fight has put him back to the rim.
        else if (finish is { isFirstCleared: true } && CursorFloor is not null && !Record.IsSectionStarted)
            await TellAsync("Abyss.MidPointReachedTitle", Text("Abyss.MidPointReachedMessage"), visit);

        // Remembers that no floor was left. If a later visit finds a next floor while the mark
        // stands, either deeper floors have come or the player was put back; GoOnFromBottomAsync
        // tells these apart.
        if (NextFloor is null) _readStateService.SetAbyssTopFloorReachedEpisodeId(EpisodeId);
        else if (_readStateService.ExistAbyssTopFloorReached(EpisodeId)) await GoOnFromBottomAsync(visit);
    }

    private async Task GoOnFromBottomAsync(CancellationToken visit)
    {
        // Deleted before anything else, so the message is not repeated on the next visit, and the
        // mark also goes when there is nothing to tell.
        _readStateService.DeleteAbyssTopFloorReachedEpisodeId(EpisodeId);
        // A week that ended since he was at the bottom has put him back to the rim, and made nothing deeper.
        if (CursorFloor is null) return;
        var deepest = Floors.Max(floor => floor.ChapterNumber);
        await TellAsync("General.Notice", _messageRepository.GetMessage("Abyss.StageReleasedMessage", deepest), visit);
    }

    private async Task ShowRewardObtainModal(List<RewardInfo> rewards, string label, CancellationToken visit)
    {
        // One modal per reward, each opened only after the one before has closed. An empty list
        // shows nothing.
        foreach (var reward in rewards)
        {
            await OpenWith(rewardObtainModalState, new UIRewardObtainModal.Entity
            {
                rewardName = reward.CreateLongName(), reward = reward.ToThumbnailEntity(), text = Text(label),
            }).ClosedAsync(visit);
        }
    }

    private async Task ChallengeAsync(CancellationToken visit)
    {
        // With none left the player is led to the purchase, and the method ends there even if he
        // buys: the challenge itself needs another press. A challenge under way skips this, as it
        // can go on with 0 remaining.
        if (Record is { IsChallenging: false, RemainingChallengeCount: < 1 })
        {
            await RecoverAsync(visit);
            return;
        }
        var goesOn = $"{Text("Abyss.NextChallengeConfirmMessage")}\n{Text("Abyss.ChallengeWarningMessage")}";
        // Going on is only asked about in a plain question; a new challenge gets the modal that
        // shows the count going down.
        var agrees = Record.IsChallenging
            ? AskAsync("Abyss.NextChallengeConfirmTitle", goesOn, visit)
            : ConfirmAsync(abyssChallengeConfirmModalState, visit);
        if (await agrees) await ChangeAsync(_abyssService.RequestAbyssStartAsync, visit);
    }

    private async Task RecoverAsync(CancellationToken visit)
    {
        if (await ConfirmAsync(abyssPlayCountChargeModalState, visit))
            await ChangeAsync(_abyssService.RequestAbyssRecoveryAsync, visit);
    }

    private async Task RetreatAsync(CancellationToken visit)
    {
        var question = _messageRepository.GetMessage("Abyss.RetreatConfirmMessage", Record.RemainingChallengeCount);
        if (await AskAsync("Abyss.RetreatConfirmTitle", question, visit))
            await ChangeAsync(_abyssService.RequestAbyssGiveUpAsync, visit);
    }

    private async Task<bool> ConfirmAsync(GraphTemplate modal, CancellationToken visit)
    {
        var agrees = false;
        // The flag is read only after the modal has closed. Only its OK button sets it, so cancel
        // or a tap on the background counts as no.
        await OpenWith(modal, new AbyssConfirmModalConfig(Record, () => agrees = true)).ClosedAsync(visit);
        return agrees;
    }

    private async Task ChangeAsync(Func<long, Task> request, CancellationToken visit)
    {
        // If the request throws, Refresh is not reached and the view keeps showing the old record.
        await request(_abyss.MasterAbyssId).During(visit);
        Refresh();
    }

    private void OpenPage(string url) => this.OpenWebModal(uiWebViewModalState, url);
    private string Text(string label) => _messageRepository.GetMessage(label);
}
