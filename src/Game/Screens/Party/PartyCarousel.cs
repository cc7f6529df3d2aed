using static Tarnel.CharacterSelectionConfig;
using static Tarnel.MemoryGemSelectionConfig;

namespace Tarnel;

/// <summary>A screen with the parties of a carousel.</summary>
public interface IPartyCarouselScreen
{
    int PartyId { get; set; }

    /// <summary>What every command of its parties has in common.</summary>
    PartyFormationCommand Command { get; }

    XIUIParty.Entity[] CreateParties();
}

/// <summary>A carousel of parties. The one in front when the player leaves is his choice.</summary>
public sealed class PartyCarousel : ViewModule<UIPartyFormationView>
{
    [Inject] private readonly FeatureLockService _featureLockService = null!;
    [Inject] private readonly PartyInfo _party = null!;

    /// <summary>Whether he comes back from where his parties have led him, and goes on with the same panels.</summary>
    private bool _comesBack;

    private PartyEditingState Screen => (PartyEditingState)parent;
    private IPartyCarouselScreen Parties => (IPartyCarouselScreen)parent;

    public async Task RunAsync(CancellationToken visit)
    {
        SoundManager.Instance.PlayFormationBGM();
        if (!await Screen.PrepareAsync(visit)) return;

        // One who was borrowed for the last sortie is no member.
        _party.questFriendSupporterInfo.Clear();
        Handler.FadeIn(0);
        View.partySelection.SetFormationLayout(
            Parties.Command.IsTrio ? UIConstant.PartyFormationType.TRIO : UIConstant.PartyFormationType.SEXTET);
        View.Initialize(CreateEntity());
        if (!_comesBack) View.partySelection.ResetDisplayPanels();
        _comesBack = false;
        View.equipmentChangeButton.isLock = _featureLockService.IsEquipmentChangeLocked();
        View.equipmentChangeButton.uiButton?.onRefusedClick = Screen.TellEquipmentOpening;
        Screen.Listen(visit);
        await Screen.UncoverAsync(Screen.SaveAndGoBack, visit, "Common/background_home");
    }

    public void OnLeaving() => _comesBack = true;

    public void Refresh() => View.partySelection.Refresh(Parties.CreateParties());

    private UIPartyFormationView.Entity CreateEntity() => new()
    {
        partySelection =
        {
            partyList = Parties.CreateParties(),
            focusedIndex = Parties.PartyId,
            onSlideFinished = number => Parties.PartyId = number,
            autoFormationButton = { onClick = Recommend },
        },
        characterCollectionButton =
        {
            onClick = () => Screen.Visit(Screen.characterState, () =>
                Screen.HandOn(new CharacterSelectionConfig { SelectionType = CharacterSelectionType.Detail })),
        },
        memoryGemButton =
        {
            onClick = () => Screen.Visit(Screen.memoryGemListState, () =>
                Screen.HandOn(new MemoryGemSelectionConfig { SelectionType = MemoryGemSelectionType.Refine })),
        },
        equipmentChangeButton = { onClick = () => Screen.Visit(Screen.equipmentChangeCharacterCollectionState) },
        supportFormationButton = { onClick = () => Screen.Visit(Screen.supportFormationState) },
    };

    private void Recommend() => Screen.World.Messages.Publish(
        Parties.Command with { CommandType = CommandType.RecommendParty, PartyId = Parties.PartyId });
}
