namespace Tarnel;

/// <summary>Shows the record that the list has bound, and closes as the sale begins.</summary>
public sealed class CharacterSellConfirmState : ModalState<UICharacterSellConfirmModal>
{
    [Inject] private readonly UICharacterSellConfirmModal.Entity _entity = null!;

    protected override void Show()
    {
        _entity.decideButton.onClick += Exit;
        _entity.cancelButton.onClick = _entity.modal.onClickBackground = Exit;
        view.Initialize(_entity);
    }
}

public sealed class CharacterSellResultState : ModalState<UICharacterSellResultModal>
{
    [Inject] private readonly UICharacterSellResultModal.Entity _entity = null!;

    protected override void Show()
    {
        _entity.closeButton.onClick = _entity.modal.onClickBackground = Exit;
        view.Initialize(_entity);
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_SHOP_SELL);
    }
}
