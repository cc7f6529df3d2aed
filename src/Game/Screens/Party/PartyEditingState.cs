namespace Tarnel;

/// <summary>
/// A screen of parties, which follows their buttons to other screens and is come back to. It saves on every way out.
/// </summary>
public abstract class PartyEditingState : OutGameScreenState
{
    [Field] protected readonly StateLink backState = null!;
    [Field] private readonly StateLink characterCollectionState = null!, memoryGemEditState = null!;
    [Field] private readonly StateLink characterDetailState = null!, memoryGemDetailState = null!;

    // Where the buttons beside the carousel lead.
    [Field] internal readonly StateLink? characterState = null, equipmentChangeCharacterCollectionState = null;
    [Field] internal readonly StateLink? memoryGemListState = null, supportFormationState = null;

    [Inject] protected readonly PartyDomainService _partyDomainService = null!;
    [Inject] protected readonly PartyFormationEntityFactory _partyFormationEntityFactory = null!;

    private readonly PartyModalsModule _modals = new();

    protected abstract Task FetchAsync();
    protected abstract Task SaveParty();

    /// <summary>A modal has changed a party.</summary>
    protected abstract void Refresh(PartyFormationCommand changed);

    /// <summary>Under the cover, for another screen from which the player comes back here.</summary>
    protected virtual void OnLeaving() { }

    protected virtual Task GoBackAsync(CancellationToken visit) => LeaveAsync(backState, visit);

    protected override IStateModule[] Modules => [_modals];

    protected override void OnStateAwake() => _modals.Accepts = _ => !IsActing;

    /// <summary>False where the parties can't be had: the player is then on the way back.</summary>
    protected internal async Task<bool> PrepareAsync(CancellationToken visit)
    {
        await _partyFormationEntityFactory.Initialize().During(visit);
        if (await FetchAsync().SucceedsAsync(visit)) return true;
        Follow(backState);
        return false;
    }

    protected internal void Listen(CancellationToken visit)
    {
        visit.Register(World.Messages.Subscribe<PartyFormationCommand>(OnPartyFormationCommand).Dispose);
        visit.Register(World.Messages.Subscribe<OutGameTransition>(OnTransitionRequest).Dispose);
    }

    /// <summary>The parties are fetched anew on the way back.</summary>
    protected internal void Visit(StateLink? link, Action? prepare = null) => Leave(link!, () =>
    {
        OnLeaving();
        _partyDomainService.LetFinish(SaveParty());
        prepare?.Invoke();
    });

    protected internal void SaveAndGoBack() => Act(async visit =>
    {
        await SaveParty().During(visit);
        await GoBackAsync(visit);
    });

    private void OnPartyFormationCommand(PartyFormationCommand command)
    {
        if (command.CommandType == CommandType.RefreshParty) Refresh(command);
        if (IsActing || !_modals.Prepare(command)) return;
        Visit(command.CommandType switch
        {
            CommandType.CharacterEdit => characterCollectionState,
            CommandType.MemoryGemEdit => memoryGemEditState,
            CommandType.MemoryGemDetail => memoryGemDetailState,
            _ => characterDetailState,
        });
    }

    private void OnTransitionRequest(OutGameTransition jump)
    {
        // An error that leads to the title may be that of a save.
        if (jump.index is not (UIIndex.Init or UIIndex.SkipFormationTopParty) && !ErrorManager.Instance.IsBusy)
            _partyDomainService.LetFinish(SaveParty());
    }
}
