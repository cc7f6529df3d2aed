namespace Tarnel;

public sealed class AutoFormationSettingModalState : ModalState<UIAutoFormationSettingModal>
{
    [Inject] private readonly AutoFormationSettingModal _config = null!;

    protected override void Show() => view.Initialize(new()
    {
        attributeCheckEntities = [new() { type = UIConstant.AttributeType.NONE, isChecked = true }],
        modal = { onClickBackground = Exit },
        cancelButton = { onClick = Exit },
        okButton = { onClick = Confirm },
    });

    private void Confirm()
    {
        if (view.attributeCheckedCount > 0) _config.UpdateRecommendParty?.Invoke(view.GetCheckedAttributeTypes(true));
        Exit();
    }
}
