using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel;

/// <summary>Sells one step of room. It closes itself, after it has told its opener.</summary>
public sealed class PossessionLimitExtendModalState : ModalState<UIPossessionFrameExpansionModal>
{
    [Field] private readonly GraphTemplate hcShopState = null!;

    [Inject] private readonly PossessionLimitExtendModalConfig _config = null!;
    [Inject] private readonly Masters _masters = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly UserService _userService = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;

    private (UserExtendsType Type, Possession Rule, int Limit) Kind => _config.RewardType switch
    {
        RewardType.Character => (UserExtendsType.Character, Possession.Characters, Status.GetLimitCharacterHasCount()),
        RewardType.MemoryGem => (UserExtendsType.MemoryGem, Possession.MemoryGems, Status.GetLimitMemoryGemHasCount()),
        _ => (UserExtendsType.Equipment, Possession.Equipment, Status.GetLimitEquipmentHasCount()),
    };

    private UserStatus Status => _userStatusRepository.GetUserStatus();

    protected override IRepository[] Needs => [_messageRepository, _pointRepository, _userStatusRepository];

    protected override void Show()
    {
        var (type, rule, limit) = Kind;
        if (limit >= rule.Ceiling(_masters))
        {
            view.Object.ActiveSelf = false;
            Close();
            return;
        }
        view.Initialize(new UIPossessionFrameExpansionModal.Entity
        {
            title = _messageRepository.GetMessage($"Gift.Extend{type}MaxCount"),
            beforePossessionFrame = limit,
            afterPossessionFrame = limit + rule.Step(_masters),
            confirmMessage = rule.GemsPerStep(_masters),
            cancelButton = { onClick = Close },
            modal = { onClickBackground = Close },
            okButton = { onClick = OnClickOk },
        });
        UpdateGem();
    }

    protected override void OnLoadFailed(Exception error) => Close();

    private void UpdateGem()
    {
        var entity = view.entity;
        entity.beforeGem = _pointRepository.GetGemSync()?.CurrentQuantity ?? 0;
        entity.afterGem = entity.beforeGem - entity.confirmMessage;
        view.UpdateGem();
        view.okButton.SetLabel(
            _messageRepository.GetMessage(entity.afterGem < 0 ? "HcShop.PurchaseGem" : "General.Yes"));
    }

    private void OnClickOk()
    {
        if (view.entity.afterGem < 0)
            OpenWith(hcShopState, new HcShopTopStateParam { OnUpdateGem = UpdateGem });
        else
            Act(_ => ExtendAsync());
    }

    private async Task ExtendAsync()
    {
        var (type, title) = (Kind.Type, view.entity.title);
        await _userService.Extends(type);
        if (!IsRunning) return;
        _config.OnExpandComplete?.Invoke();
        Exit();
        var message = _messageRepository.GetMessage($"Gift.Extend{type}MaxCountComplete");
        _dialogs.Open(UIGenericModal.CreateAlertEntity(title, message, _messageRepository.Ok(), topLevelModal: true));
    }

    private void Close()
    {
        _config.OnRemoveModal?.Invoke();
        Exit();
    }
}
