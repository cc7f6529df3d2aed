/*
 * Runs the question, the offer and the count, and leaves by the continue link or the retire link.
 * OnLoadComplete retires at once if no continue is possible; otherwise it opens a modal and starts
 * CountDown. Alone, CountDown lowers the count itself. In a shared room the master writes it to
 * the room's properties, and OnRoomPropertiesUpdate takes it in. Both ways meet in
 * SetCountDownTime, which retires at 0 unless a payment is running.
 */
using static Tarnel.RoomnetPropertiesUtils;
using static VkoUI.UIBattleConstant;

namespace Tarnel.Battle;

/// <summary>
/// Offers a fallen party to fight on for gems, for ten seconds. In a room all share the count of its master; who is
/// alone and has said yes may read the price for as long as he likes.
/// </summary>
public sealed class BattleMainContinueState : VkoStateBehaviourRoomCallbacks
{
    private const int Seconds = 10;

    private readonly ViewModule<UIBattleContinueConfirmModal> _question = new();
    private readonly ViewModule<UIBattleContinueModal> _offer = new();
    [Field] private readonly StateLink _continueState = null!, _retireState = null!;
    [Field] private readonly GraphTemplate _hcShopState = null!;
    [Inject] private readonly QuestInfo _quest = null!;
    [Inject] private readonly UIInfo _screens = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    private Action<int>? _showCountDown;
    private int _countDown;
    private bool _isEnableState, _isUnhurried, _isShopOpen, _hasClickedContinueButton, _isCountHidden;

    public bool IsCountdownCompleted => _countDown == 0;

    /// <summary>Who has paid gets up, also where the others win before the answer is there.</summary>
    public bool IsPaying => _hasClickedContinueButton;

    private bool IsMulti => _quest.gameMode == GameMode.MULTI;
    private bool IsShared => IsMulti && Roomnet.InRoom;
    /// <summary>
    /// In a shared room a player with no continues left still gets the offer, with canContinue
    /// false, instead of retiring at once.
    /// </summary>
    private bool IsPossible =>
        _quest.selectedChapter is { CanContinue: > 0 } && (_quest.continuableNumber > 0 || IsShared);
    private static bool HaveAllFallen =>
        BattleManager.Instance?.Party.TrueForAll(static team => team.IsTeamDead) ?? true;
    /// <summary>
    /// Guards the buttons and the local count alike: nothing is taken before loading is done, after
    /// 0, or once the player has chosen to pay.
    /// </summary>
    private bool TakesAnswers => _isEnableState && !IsCountdownCompleted && !_hasClickedContinueButton;

    /// <summary>Who gives up a co-op battle leaves its room, and comes back to the top of co-op play.</summary>
    public static void LeaveRoom(QuestInfo quest, UIInfo screens)
    {
        if (quest.gameMode != GameMode.MULTI) return;
        Roomnet.Disconnect();
        screens.GoAfterBattle(UIIndex.MultiTop);
    }

    public override void OnRoomPropertiesUpdate(RoomProperties changed)
    {
        if (_isEnableState && changed.ContainsKey(ContinueCountDown)) SetCountDownTime(GetContinueCountDown());
    }

    protected override IRepository[] Needs => [_pointRepository];
    protected override IStateModule[] Modules => [_question, _offer];

    protected override void OnStateBegin()
    {
        (_countDown, _isCountHidden) = (Seconds, IsShared && !HaveAllFallen);
        _isUnhurried = _isShopOpen = _hasClickedContinueButton = false;
        BattleManager.Instance?.DisablePauseMenuOpen = true;
        // Just for a single game whose offer will really open; in co-op the others may still be
        // fighting.
        if (IsPossible && _quest.gameMode == GameMode.SINGLE) BattleManager.Instance?.TimeControl(true);
        base.OnStateBegin();
    }

    protected override void OnLoadComplete()
    {
        if (!IsPossible)
        {
            Follow(_retireState);
            return;
        }
        _isEnableState = true;
        // None left is possible here just in a shared room, see IsPossible. The question would be
        // pointless then, so the offer comes at once.
        if (_quest.continuableNumber < 1) ShowOffer();
        else ShowQuestion();
        CountDown(Object.Lifetime).Forget("The count of a continue");
    }

    protected override void OnLoadFailed(Exception error) => Follow(_retireState);

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        (_isEnableState, _showCountDown) = (false, null);
        if (World.IsClosing) return;
        BattleManager.Instance?.TimeControl(false);
        BattleManager.Instance?.DisablePauseMenuOpen = false;
    }

    private void ShowQuestion()
    {
        _question.View.Initialize(new()
        {
            requireGemAmount = _quest.selectedChapter!.ContinueGemAmount,
            isMulti = IsMulti,
            countDownTime = _countDown,
            retireButton = { onClick = Answer(Retire) },
            continueButton =
            {
                onClick = Answer(() =>
                {
                    _question.View.Out();
                    ShowOffer();
                }),
            },
        });
        ShowCountIn(_question.View.SetCountDown);
    }

    private void ShowOffer()
    {
        // Tests the game mode and not the room, so a co-op player who has lost his connection is
        // still counted down.
        if (!IsMulti) _isUnhurried = _isCountHidden = true;
        var (before, after, isEnough) = Gems();
        _offer.View.Initialize(new()
        {
            requireGemAmount = _quest.selectedChapter!.ContinueGemAmount,
            beforeGemAmount = before,
            afterGemAmount = after,
            isEnoughGem = isEnough,
            isContinueLimit = _quest.selectedChapter.MaxContinueCount > 0,
            continuableNumber = _quest.continuableNumber,
            canContinue = _quest.continuableNumber > 0,
            countDownTime = _countDown,
            isMulti = IsMulti,
            retireButton = { onClick = Answer(Retire) },
            continueButton = { onClick = Answer(() => ContinueAsync(Object.Lifetime).Forget("Continuing a battle")) },
            purchaseButton = { onClick = Answer(OpenShop) },
        });
        ShowCountIn(_offer.View.SetCountDown);
    }

    /// <summary>
    /// The check is made at the click, not when the button is filled in, so a late or second click
    /// does nothing.
    /// </summary>
    private Action Answer(Action action) => () =>
    {
        if (TakesAnswers) action();
    };

    /// <summary>
    /// Hands the count over to the modal now open, which starts at the current value: at 7 the
    /// offer shows 7, not 10. -1 stands for a hidden count.
    /// </summary>
    private void ShowCountIn(Action<int> show) => (_showCountDown = show)(_isCountHidden ? -1 : _countDown);

    /// <summary>
    /// With 30 gems and a price of 50 this gives (30, 0, false), with 50 gems (50, 0, true). The
    /// amount after is 0 in both, so the flag must tell them apart.
    /// </summary>
    private (int Before, int After, bool IsEnough) Gems()
    {
        var (held, cost) =
            (_pointRepository.GetGemSync()?.CurrentQuantity ?? 0, _quest.selectedChapter!.ContinueGemAmount);
        return (held, Math.Max(0, held - cost), held >= cost);
    }

    private void OpenShop()
    {
        // Holds the local count while the shop is open; a room's shared count goes on.
        _isShopOpen = true;
        OpenWith(_hcShopState, new HcShopTopStateParam { OnUpdateGem = UpdateGem })
            .Ended += () => _isShopOpen = false;
    }

    private void UpdateGem()
    {
        var (before, after, isEnough) = Gems();
        // The shop may report after this state has ended, when the offer must be left alone.
        if (_isEnableState) _offer.View.UpdateGem(before, after, isEnough);
    }

    private async Task CountDown(CancellationToken visit)
    {
        // Once before the first wait, so the room learns at once whether the count runs: a master
        // at 10 writes 9 if all have fallen, else -1.
        if (IsShared) UpdateMultiCountDown();
        while (true)
        {
            await Wait.Seconds(1, visit);
            // After a lost connection the count goes on here, from where the room's stood.
            if (IsShared) UpdateMultiCountDown();
            else if (TakesAnswers && !_isUnhurried && !_isShopOpen && !World.App.IsPaused
                && !ServerRequest.CurrentStatus.CurrentValue.isBusy)
            {
                SetCountDownTime(_countDown - 1);
            }
        }
    }

    /// <summary>Nobody is hurried while a team still fights, or while someone pays.</summary>
    private void UpdateMultiCountDown()
    {
        // One client alone may lower the shared count, or it would drop once for each player.
        if (!Roomnet.IsMasterClient) return;
        // Nothing is written while someone pays, so the room's count stands still at its last
        // value.
        if (Roomnet.Players.Any(player => GetPlayerStatus(player) == MultiPlayerStatus.Continue)) return;
        SetContinueCountDown(HaveAllFallen ? Math.Max(0, _countDown - 1) : -1);
    }

    /// <summary>While a payment is on its way the count decides nothing: the answer does.</summary>
    private void SetCountDownTime(int time)
    {
        (_countDown, _isCountHidden) = (time < 0 ? Seconds : time, time < 0);
        // The view gets the raw time, while the field gets ten for a negative one. After -1 the
        // view hides the count and _countDown is 10, so the master's next step down writes 9.
        _showCountDown?.Invoke(time);
        if (time == 0 && !_hasClickedContinueButton) Follow(_retireState);
    }

    private async Task ContinueAsync(CancellationToken visit)
    {
        // Set before the request goes out, so that a second click can't pay twice.
        _hasClickedContinueButton = true;
        SetPlayerStatus(MultiPlayerStatus.Continue);
        try
        {
            _quest.SetContinues((await _questDomainService.ContinueAsync()).remainingContinueCount);
        }
        catch when (!visit.IsCancellationRequested)
        {
            _hasClickedContinueButton = false;
            // The count may have reached 0 during the payment, when SetCountDownTime didn't
            // retire. Without this the player would be stuck, as no answers are taken at 0.
            if (IsCountdownCompleted) Follow(_retireState);
            throw;
        }
        finally
        {
            // Also after a failure or a cancelled visit, as a status left at Continue would hold
            // the count for the whole room.
            SetPlayerStatus(MultiPlayerStatus.Playing);
        }
        // The remaining continues are stored by now; a visit that has ended just doesn't go on to
        // the next state.
        visit.ThrowIfCancellationRequested();
        // The party is about to stand again, so the room's count is hidden and goes back to ten.
        if (IsShared && Roomnet.IsMasterClient) SetContinueCountDown(-1);
        SoundManager.Instance.PlayRebornVoice(BattleManager.Instance?.CurrentPlayerData?.Data.SoundId ?? 0);
        Follow(_continueState);
    }

    private void Retire()
    {
        // Does nothing outside co-op, so both modes can retire through here.
        LeaveRoom(_quest, _screens);
        Follow(_retireState);
    }
}
