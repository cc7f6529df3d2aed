namespace Tarnel;

/// <summary>Shows and removes a dialog's graph when it is told to.</summary>
public sealed class ErrorUIState : VkoStateBehaviour
{
    [Field] public readonly SubStateModule modalSubState = new();

    public void AddGenericModal()
    {
        RemoveGenericModal();
        AddModule(modalSubState);
    }

    public void RemoveGenericModal() => RemoveModule(modalSubState);
}
