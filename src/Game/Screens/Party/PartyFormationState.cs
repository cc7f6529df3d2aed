using static Tarnel.CharacterSelectionConfig;
using static Tarnel.MemoryGemSelectionConfig;

namespace Tarnel;

/// <summary>The carousel of the single-play parties. The one in front when the player leaves is his choice.</summary>
public sealed class PartyFormationState : OutGameScreenState
{
    [Field] private readonly StateLink? backState = null, characterCollectionState = null, memoryGemEditState = null;
    [Field] private readonly StateLink? characterDetailState = null, memoryGemDetailState = null;
    [Field] private readonly StateLink? characterState = null, equipmentChangeCharacterCollectionState = null;
    [Field] private readonly StateLink? memoryGemListState = null, supportFormationState = null;

    [Inject] private readonly PartyRepository _partyRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly FeatureLockService _featureLockService = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;
    [Inject] private readonly PartyFormationEntityFactory _partyFormationEntityFactory = null!;
    [Inject] private readonly UserInfo _userInfo = null!;

    private readonly ViewModule<UIPartyFormationView> _view = new();
    private readonly PartyModalsModule _modals = new();

    private int PartyId
    {
        get => (int)Math.Clamp(_userInfo.currentPartyInfo.selectedIndex, 1, _partyRepository.GetsSync().Count);
        set => _userInfo.currentPartyInfo.selectedIndex = value;
    }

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
        await _partyDomainService.RequestPartyGetsAsync().During(visit);

        // After a start the player's choice is the one that the server has kept.
        if (_userInfo.currentPartyInfo.selectedIndex < 1)
            PartyId = _userStatusRepository.GetUserStatus().userStatus.partyId;
        _userInfo.currentPartyInfo.selectedIndex = PartyId;

        // One who was borrowed for the last sortie is no member.
        _userInfo.currentPartyInfo.questFriendSupporterInfo.Clear();
        _view.Handler.FadeIn(0);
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
            onClick = () => Leave(characterState, () =>
                GameServices.Rebind(new CharacterSelectionConfig { SelectionType = CharacterSelectionType.Detail })),
        },
        memoryGemButton =
        {
            onClick = () => Leave(memoryGemListState, () =>
                GameServices.Rebind(new MemoryGemSelectionConfig { SelectionType = MemoryGemSelectionType.Refine })),
        },
        equipmentChangeButton = { onClick = () => Leave(equipmentChangeCharacterCollectionState) },
        supportFormationButton = { onClick = () => Leave(supportFormationState) },
    };

    private XIUIParty.Entity[] CreateParties() =>
    [
        .. _partyRepository.GetsSync()
            .Select(party => _partyFormationEntityFactory.CreatePartyEntity(party, new(PartyType.Single))),
    ];

    private void Recommend() => World.Messages.Publish(
        new PartyFormationCommand(PartyType.Single) { CommandType = CommandType.RecommendParty, PartyId = PartyId });

    private void OnPartyFormationCommand(PartyFormationCommand command)
    {
        if (command.CommandType == CommandType.RefreshParty) _view.View.partySelection.Refresh(CreateParties());
        if (IsActing || !_modals.Prepare(command)) return;
        Leave(command.CommandType switch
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

    private Task SaveParty() => _partyDomainService.SavePartiesAsync(PartyId);

    private async Task BackAsync(CancellationToken visit)
    {
        await SaveParty().During(visit);
        await LeaveAsync(backState, visit);
    }
}
