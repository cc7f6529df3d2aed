namespace Tarnel;

/// <summary>A modal that changes what the player has chosen for a character: weapon, costume or strategy.</summary>
public abstract class CharacterOutfitModalState<TView> : ModalState<TView> where TView : UIClassBase
{
    [Inject] protected readonly CharacterRepository _characterRepository = null!;
    [Inject] protected readonly CharacterDomainService _characterDomainService = null!;

    protected virtual string? CharacterId => _userInfo.selectedCharacterId;
    protected ModelCharacter Character => _characterRepository.Require(CharacterId ?? "");

    /// <summary>After a failure it stays open, unless it has no other way out.</summary>
    protected virtual bool ClosesOnFailure => false;

    /// <summary>Sends a change, tells the opener and closes. A second one is dropped while the first runs.</summary>
    protected void Save(Func<Task> request, Action? saved) => Act(async _ =>
    {
        try
        {
            await request();
        }
        catch (OperationCanceledException) when (ClosesOnFailure)
        {
            saved = null;
        }
        if (!IsRunning) return;
        saved?.Invoke();
        Exit();
    });
}
