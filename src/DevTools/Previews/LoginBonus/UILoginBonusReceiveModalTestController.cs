/*
 * Shows the modal for a received bonus, with its entity built by the modal's own CreateEntity and
 * no OK handler.
 */
namespace VkoUI;

public sealed class UILoginBonusReceiveModalTestController
    : VkoUITestControllerInOutBase<UILoginBonusReceiveModal, UILoginBonusReceiveModal.Entity>
{
    protected override UILoginBonusReceiveModal.Entity CreateEntity() => UILoginBonusReceiveModal.CreateEntity(
        "Hearth loaf", new() { count = 3, thumbIcon = { thumb = "Item_0010_HearthLoaf" } }, onOk: null);
}
