using static Tarnel.CharacterSelectionConfig;
using static Tarnel.MemoryGemSelectionConfig;

namespace Tarnel;

/// <summary>A carousel of parties. The one in front when the player leaves is his choice.</summary>
public abstract class PartyCarouselState : PartyEditingState
{
    [Field] private readonly StateLink? characterState = null, equipmentChangeCharacterCollectionState = null;
    [Field] private readonly StateLink? memoryGemListState = null, supportFormationState = null;

    [Inject] private readonly FeatureLockService _featureLockService = null!;

    private readonly ViewModule<UIPartyFormationView> _view = new();

    protected abstract int PartyId { get; set; }

    /// <summary>What every command of its parties has in common.</summary>
    protected abstract PartyFormationCommand Command { get; }

    protected abstract XIUIParty.Entity[] CreateParties();

    protected override void OnStateAwake()
    {
        AddModule(_view);
        base.OnStateAwake();
    }

    protected override async Task RunAsync(CancellationToken visit)
    {
        SoundManager.Instance.PlayFormationBGM();
        if (!await PrepareAsync(visit)) return;

        // One who was borrowed for the last sortie is no member.
        _userInfo.currentPartyInfo.questFriendSupporterInfo.Clear();
        _view.Handler.FadeIn(0);
        _view.View.partySelection.SetFormationLayout(
            Command.IsTrio ? UIConstant.PartyFormationType.TRIO : UIConstant.PartyFormationType.SEXTET);
        _view.View.Initialize(CreateEntity());
        _view.View.partySelection.ResetDisplayPanels();
        _view.View.equipmentChangeButton.isLock = _featureLockService.IsEquipmentChangeLocked();
        _view.View.equipmentChangeButton.uiButton?.onRefusedClick =
            () => TellOpening(_featureLockService.EquipmentLockQuest(), "Equipment.ListView");
        Listen(visit);
        await UncoverAsync(SaveAndGoBack, visit, "Common/background_home");
    }

    protected override void Refresh(PartyFormationCommand changed) =>
        _view.View.partySelection.Refresh(CreateParties());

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
}
