namespace Tarnel;

public sealed class CharacterSellConfirmState()
    : QuestionModalState<UICharacterSellConfirmModal, UICharacterSellConfirmModal.Entity>(
        it => (it.decideButton, it.cancelButton, it.modal));

public sealed class CharacterSellResultState()
    : SaleResultState<UICharacterSellResultModal, UICharacterSellResultModal.Entity>(
        it => (it.closeButton, it.modal));
