namespace Tarnel;

/// <param name="OnOk">Gets the year and the month as they were typed.</param>
public sealed record HcShopAgeConfirmSetStateParam(Action<string, string>? OnOk);

public sealed record HcShopAgeConfirmStateParam(string Year, string Month, Action? OnOk, Action? OnCancel);

public sealed class HcShopAgeConfirmSetModalState : ModalState<UIHcShopAgeConfirmSetModal>
{
    [Inject] private readonly HcShopAgeConfirmSetStateParam _param = null!;

    protected override void Show() => view.Initialize(new UIHcShopAgeConfirmSetModal.Entity
    {
        thisYear = DateTimeService.ServerTime().Year,
        modal = { onClickBackground = Exit },
        cancelButton = { onClick = Exit },
        okButton = { onClick = ExitAfter(() => _param.OnOk?.Invoke(view.GetYear(), view.GetMonth())) },
    });
}

public sealed class HcShopAgeConfirmModalState : ModalState<UIHcShopAgeConfirmModal>
{
    [Inject] private readonly HcShopAgeConfirmStateParam _param = null!;

    protected override void Show() => view.Initialize(new UIHcShopAgeConfirmModal.Entity
    {
        confirmMessage = _messageRepository.GetMessage("HcShop.DateFormat", _param.Year, _param.Month),
        modal = { onClickBackground = ExitAfter(_param.OnCancel) },
        cancelButton = { onClick = ExitAfter(_param.OnCancel) },
        okButton = { onClick = ExitAfter(_param.OnOk) },
    });
}
