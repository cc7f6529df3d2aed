using static Tarnel.CharacterSelectionConfig;
using static Tarnel.MemoryGemSelectionConfig;

namespace Tarnel;

/// <summary>A carousel of parties. The one in front when the player leaves is his choice.</summary>
public abstract class PartyCarouselState : OutGameScreenState
{
    [Field] private readonly StateLink? backState = null, characterCollectionState = null, memoryGemEditState = null;
    [Field] private readonly StateLink? characterDetailState = null, memoryGemDetailState = null;
    [Field] private readonly StateLink? characterState = null, equipmentChangeCharacterCollectionState = null;
    [Field] private readonly StateLink? memoryGemListState = null, supportFormationState = null;

    [Inject] private readonly FeatureLockService _featureLockService = null!;
    [Inject] protected readonly PartyDomainService _partyDomainService = null!;
    [Inject] protected readonly PartyFormationEntityFactory _partyFormationEntityFactory = null!;
    [Inject] protected readonly UserInfo _userInfo = null!;

    private readonly ViewModule<UIPartyFormationView> _view = new();
    private readonly PartyModalsModule _modals = new();

    protected abstract int PartyId { get; set; }

    /// <summary>What every command of its parties has in common.</summary>
    protected abstract PartyFormationCommand Command { get; }

    protected abstract Task FetchAsync();
    protected abstract Task SaveParty();
    protected abstract XIUIParty.Entity[] CreateParties();

    /// <summary>For another screen, from which the player comes back here.</summary>
    protected virtual void OnLeaving() { }

    protected override void OnStateAwake()
    {
        _modals.Accepts = _ => !IsActing;
        AddModule(_view);
        AddModule(_modals);
    }

    protected override async Task RunAsync(CancellationToken visit)
    {
        SoundManager.Instance.PlayFormationBGM();
        await _partyFormationEntityFactory.Initialize().During(visit);
        if (!await FetchAsync().SucceedsAsync(visit))
        {
            Follow(backState);
            return;
        }

        // One who was borrowed for the last sortie is no member.
        _userInfo.currentPartyInfo.questFriendSupporterInfo.Clear();
        _view.Handler.FadeIn(0);
        _view.View.partySelection.SetFormationLayout(
            Command.IsTrio ? UIConstant.PartyFormationType.TRIO : UIConstant.PartyFormationType.SEXTET);
        _view.View.Initialize(CreateEntity());
        _view.View.partySelection.ResetDisplayPanels();
        _view.View.equipmentChangeButton.isLock = _featureLockService.IsEquipmentChangeLocked();
        visit.Register(World.Messages.Subscribe<PartyFormationCommand>(OnPartyFormationCommand).Dispose);
        visit.Register(World.Messages.Subscribe<OutGameTransition>(OnTransitionRequest).Dispose);
        await UncoverAsync(() => Act(BackAsync), visit, "Common/background_home");
    }

    private UIPartyFormationView.Entity CreateEntity() => new()
    {
        partySelection =
        {
            partyList = CreateParties(),
            focusedIndex = PartyId,
            onSlideFinished = number => PartyId = number,
            autoFormationButton = { onClick = Recommend },
        },
        characterCollectionButton =
        {
            onClick = () => Visit(characterState, () =>
                GameServices.Rebind(new CharacterSelectionConfig { SelectionType = CharacterSelectionType.Detail })),
        },
        memoryGemButton =
        {
            onClick = () => Visit(memoryGemListState, () =>
                GameServices.Rebind(new MemoryGemSelectionConfig { SelectionType = MemoryGemSelectionType.Refine })),
        },
        equipmentChangeButton = { onClick = () => Visit(equipmentChangeCharacterCollectionState) },
        supportFormationButton = { onClick = () => Visit(supportFormationState) },
    };

    private void Recommend() => World.Messages.Publish(
        Command with { CommandType = CommandType.RecommendParty, PartyId = PartyId });

    private void OnPartyFormationCommand(PartyFormationCommand command)
    {
        if (command.CommandType == CommandType.RefreshParty) _view.View.partySelection.Refresh(CreateParties());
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
        if (jump.index is not (UIIndex.Init or UIIndex.Title or UIIndex.SkipFormationTopParty))
            _partyDomainService.LetFinish(SaveParty());
    }

    private void Visit(StateLink? link, Action? prepare = null) => Act(visit =>
    {
        OnLeaving();
        return LeaveAsync(link, visit, prepare);
    });

    private async Task BackAsync(CancellationToken visit)
    {
        await SaveParty().During(visit);
        await LeaveAsync(backState, visit);
    }
}
