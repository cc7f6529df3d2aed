/*
 * Shows the prizes of the draw that Info holds, then its bonus, and leads back or to another draw.
 * RunAsync fills the view and sets up the host while the screen is still covered, fades in and
 * only then starts the bonus modal. A tutorial character in Info changes the screen: the header,
 * the menu button and the back key are off, and the back button confirms the character. Finish
 * clears the draw from Info and turns header and menu on again.
 */
namespace Tarnel;

/// <summary>The prizes of a draw, its bonus, and the way to draw once more.</summary>
public sealed class LotteryResultState : LotteryBaseState
{
    [Field] private readonly StateLink backState = null!, tutorialBackState = null!;
    [Field] private readonly StateLink characterDetailState = null!, memoryGemDetailState = null!;
    [Field] private readonly GraphTemplate bonusItemReceiveModalState = null!;

    [Inject] private readonly RewardLoader _rewardLoader = null!;
    [Inject] private readonly Masters _masters = null!;
    [Inject] private readonly UIFrontView _uiFront = null!;

    private readonly ViewModule<UILotteryResultView> _view = new();

    /// <summary>
    /// Read from Info at each use, so it turns false as soon as Finish clears the id.
    /// </summary>
    private bool IsTutorial => Info.TutorialResultCharacterId != 0;

    /// <summary>
    /// The loader's data is needed by OnBonusItemReceive, which reads the rewards without waiting.
    /// </summary>
    protected override IStateModule[] Modules => [_view, new LoadTaskModule(_rewardLoader.LoadMasterData)];

    protected override async Task RunAsync(CancellationToken visit)
    {
        // Info must still name a lottery that the repository holds; its shop gives the points and
        // the button for the next draw.
        var lottery = _lotteryShopRepository.GetLotterySync(Info.MasterLotteryId)!;
        var shop = _lotteryShopRepository.Require(lottery.MasterLotteryShopId);
        var view = _view.View;
        view.Initialize(new UILotteryResultView.Entity
        {
            rewards = [.. LotteryPrize.Of(Info, _masters).Select(prize => prize.ToThumbnail(() => Preview(prize)))],
            hasExchangePoint = shop.HasExchangePoint && !IsTutorial,
            exchangePoint = Held(shop.MasterLotteryPointItemId),
            drawButton = CreateDrawButton(shop, lottery, IsTutorial, isRetry: true),
            backButton = { onClick = () => Act(Finish) },
        });
        view.backButton.SetLabel(IsTutorial ? _messageRepository.Decide() : _messageRepository.Back());
        // It ends the free draws.
        view.backButton.button.Heed = IsTutorial ? Heed.Seen : Heed.None;
        if (lottery.IsClosed) view.HideDrawButton();

        Host.PushBackgroundUI(CommonBackground);
        // There, whoever goes on pressing Escape after the show would end his free draws with whoever has come.
        Host.SetFrontUI(onBack: () => Act(Finish), showHeader: !IsTutorial, hearsBackKey: !IsTutorial);
        Host.SetMenuButtonEnabled(!IsTutorial);
        // The show before has brought it back.
        if (IsTutorial) _uiFront.HideHeader();
        await uiFade.FadeInAsync(visit);
        Act(OnBonusItemReceive);
    }

    /// <summary>
    /// Both configs get the prize's id, whichever state is entered. For a memory gem the character
    /// config thus holds a gem's id, and the other way round.
    /// </summary>
    private void Preview(LotteryPrize prize) =>
        Leave(prize.IsCharacter ? characterDetailState : memoryGemDetailState, () =>
        {
            HandOn(new CharacterDetailPreviewConfig { SelectedMasterCharacterId = prize.Id });
            HandOn(new MemoryGemDetailPreviewConfig { SelectedMasterMemoryGemId = prize.Id });
        });

    private async Task OnBonusItemReceive(CancellationToken visit)
    {
        var bonus =
            _masters.LotteryBonus.DataList.FirstOrDefault(row => row.MasterLotteryBonusId == Info.MasterLotteryBonusId);
        // Cleared before the modal opens, so that a later run of this state with the same Info
        // doesn't show the bonus again.
        Info.MasterLotteryBonusId = 0;
        // Without a valid row or with an empty reward group, no modal opens.
        if (bonus.IsValid && _rewardLoader.LoadRewards(bonus.MasterRewardGroupId) is [_, ..] rewards)
        {
            var config = new LotteryBonusItemReceiveModalConfig { RewardInfoList = rewards };
            await OpenWith(bonusItemReceiveModalState, config).ClosedAsync(visit);
        }
    }

    private async Task Finish(CancellationToken visit)
    {
        // Kept here because the callback below clears the id before it asks whether this was the
        // tutorial.
        var wasTutorial = IsTutorial;
        // If this call fails, the leaving is not reached and Info keeps the character.
        if (wasTutorial) await _lotteryService.TutorialSetsAsync(Info.TutorialResultCharacterId).During(visit);
        await LeaveAsync(wasTutorial ? tutorialBackState : backState, visit, () =>
        {
            (Info.ResultList, Info.TutorialResultCharacterId) = (null, 0);
            if (wasTutorial) _userInfo.SetTutorialPlaying(false);
            Host.SetMenuButtonEnabled(true);
            _uiFront.ShowHeader();
        });
    }
}
