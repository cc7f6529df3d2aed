namespace Tarnel;

/// <summary>Stands in a graph for a modal that is still to be built.</summary>
public sealed class NotYetModalState : ModalState<UIGenericModal>
{
    /// <summary>The label of its name.</summary>
    [Field] private readonly string place = "";

    [Inject] private readonly MessageRepository _messages = null!;

    protected override void Show() => view.Initialize(UIGenericModal.CreateAlertEntity(
        _messages.GetMessage(place), _messages.GetMessage("Home.NotYet"), _messages.Close(), Exit));
}
