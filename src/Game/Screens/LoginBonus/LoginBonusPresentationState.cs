using static VkoUI.XIUILoginBonusRewardCell;

namespace Tarnel;

/// <summary>Shows the card of one bonus: a tap stamps today, a dialog names the gift, and OK leads on.</summary>
public abstract class LoginBonusPresentationState<TView> : BootState<TView> where TView : UILoginBonusViewBase
{
    [Field] private readonly StateLink nextState = null!;
    [Field] private readonly GraphTemplate itemDetailModalState = null!, loginBonusReceiveModalState = null!;

    [Inject] protected readonly LoginBonusRepository _loginBonusRepository = null!;
    [Inject] protected readonly MessageRepository _messageRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;
    [Inject] private readonly UIFrontView _frontView = null!;

    private TView _view = null!;
    private bool _showingItemDetail;
    private bool _isLeaving;

    protected abstract ModelLoginBonus? Unread { get; }

    private OutGameState Host => Object.GetAbove<OutGameState>()!;

    protected virtual bool IsReady(TView view) => true;

    /// <summary>Plays the view in, with a record that has gone through <see cref="Complete"/>.</summary>
    protected abstract void Show(TView view, ModelLoginBonus bonus, XIUILoginBonusRewardCell.Entity[] days);

    /// <summary>Adds what all cards have.</summary>
    protected TEntity Complete<TEntity>(TEntity entity) where TEntity : UILoginBonusViewBase.Entity
    {
        entity.noteInfoText =
            _messageRepository.GetMessage("LoginBonus.Daily.Message2", PlayerClock.DayChange(TPRegion.CurrentRegion));
        entity.fullScreenButton.onClick = OnTap;
        entity.skipButton.onClick = Next;
        return entity;
    }

    protected override IRepository[] Needs => [_itemRepository, _loginBonusRepository, _messageRepository];

    protected sealed override async Task RunAsync(CancellationToken visit)
    {
        (_showingItemDetail, _isLeaving) = (false, false);
        await _rewardLoader.LoadMasterData().During(visit);
        if (Unread is not { } bonus)
        {
            Follow(nextState);
            return;
        }

        _loginBonusRepository.SetRead(bonus);
        _view = CreateView();
        SoundManager.Instance.PlayLoginBonusBGM();
        var days = bonus.FindContents().Select(day => ToCellReward(day, bonus.LastReceiveDay)).ToArray();
        _view.onFinishedIn += () => OnStamped(Array.Find(days, day => day.acquiredState == AcquiredState.GET_NEW));
        Show(_view, bonus, days);
        _frontView.HideHeader();
        Host.PushBackgroundUI("");
        await Wait.Until(() => IsReady(_view), visit);
        await uiFade.FadeInAsync(visit);

        // The card takes no tap until it is in, so the band asks for none before.
        await _view.WaitInAnimation().During(visit);
        _view.EnableFullScreenButton();
    }

    private XIUILoginBonusRewardCell.Entity ToCellReward(ModelLoginBonusContent day, int lastDay) =>
        _rewardLoader.LoadRewards(day.MasterRewardGroupId) is not [var reward, ..] ? new() : new()
        {
            thumbIcon = reward.ToThumbnailEntity(() => ShowItemDetail(reward)),
            count = reward.GetDisplayQuantity(),
            rewardItemName = reward.Name,
            acquiredState = day.IsAlreadyReceived(lastDay) ? AcquiredState.GET_OLD
                : day.ReceivedToday(lastDay) ? AcquiredState.GET_NEW
                : AcquiredState.NO_GET,
        };

    private void OnTap()
    {
        if (_view.IsAnimationRunning) Next();
        else if (!_showingItemDetail)
        {
            _view.StartAnimation();
            _view.DisableFullScreenButton();
        }
    }

    private void OnStamped(XIUILoginBonusRewardCell.Entity? today)
    {
        if (_isLeaving || token.IsCancellationRequested) return;
        _view.EnableFullScreenButton();
        if (today is null) return;

        XIUILoginBonusRewardCell.Entity gift =
            new() { thumbIcon = today.thumbIcon, count = today.count, rewardItemName = today.rewardItemName };
        var entity = UILoginBonusReceiveModal.CreateEntity(today.rewardItemName ?? "", gift, Next);
        OpenWith(loginBonusReceiveModalState, entity);
    }

    private void ShowItemDetail(RewardInfo reward)
    {
        if (_showingItemDetail || _isLeaving || _view.IsAnimationRunning) return;
        _showingItemDetail = true;
        _view.DisableFullScreenButton();
        var config = _rewardLoader.CreateItemDetailsModalEntity(reward, callback: null, showAmount: true);
        OpenWith(itemDetailModalState, config).Ended += () =>
        {
            _showingItemDetail = false;
            if (!token.IsCancellationRequested) _view.EnableFullScreenButton();
        };
    }

    private void Next()
    {
        if (_isLeaving) return;
        _isLeaving = true;
        Guard(async visit =>
        {
            await uiFade.CoverAsync(visit);
            Host.PopPrevBackGroundUI();
            Follow(nextState);
        });
    }
}
