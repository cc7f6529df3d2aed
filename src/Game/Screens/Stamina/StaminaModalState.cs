namespace Tarnel;

/// <summary>Published when the player has read that a gauge is refilled.</summary>
public sealed class StaminaRecovered;

/// <summary>
/// A link in the chain of modals that refill a gauge. It follows the gauges as they grow, and closes with all the
/// others when the recovery is done.
/// </summary>
public abstract class StaminaModalState<TView> : ModalState<TView> where TView : UIClassBase
{
    [Inject] protected readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] protected readonly PointRepository _pointRepository = null!;
    [Inject] protected readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;

    private (int Normal, int Event)? _shown;

    protected UserStatus Status => _userStatusRepository.GetUserStatus();

    protected StaminaType Kind =>
        _userInfo.SelectedRecoverStaminaType == StaminaType.Event ? StaminaType.Event : StaminaType.Normal;

    protected UIConstant.StaminaType Icon => QuestTexts.IconOf(Kind);
    protected UserStamina Gauge => Status.GetStamina(Kind);
    protected string GaugeName => _messageRepository.GetStaminaName(Kind);
    protected int Gems => _pointRepository.GetGemSync()?.CurrentQuantity ?? 0;

    /// <summary>Below 0 when no more recoveries are sold today.</summary>
    protected int GemPrice => Status.GetRequiredStaminaRecoverGemCount(Kind);

    protected int StaminaForGems => _defineValueRepository.GetInt("STAMINA_RECOVERY_AMOUNT");
    protected int ItemUsesLeft => _defineValueRepository.GetMaxRecoveryCount(Kind) - Gauge.RecoveryCountByItem;

    private (int, int) Quantities => (Status.Stamina.Quantity, Status.EventStamina.Quantity);

    protected virtual void OnGaugeChanged() { }

    protected override IRepository[] Needs =>
        [_messageRepository, _defineValueRepository, _pointRepository, _itemRepository, _userStatusRepository];

    protected override void OnLoadComplete()
    {
        base.OnLoadComplete();
        _shown = Quantities;
        AddDisposableList(World.Messages.Subscribe<StaminaRecovered>(_ => Exit()));
    }

    protected override void OnStateUpdate()
    {
        base.OnStateUpdate();
        if (!IsRunning || _shown is null || _shown == Quantities) return;
        _shown = Quantities;
        OnGaugeChanged();
    }
}
