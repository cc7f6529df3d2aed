using static VkoUI.UIMultiPartyFormationView;
using static VkoUI.XIUIMemberBase;

namespace Tarnel;

/// <summary>A room over which the co-op parties are chosen. It is hidden while they lead to other screens.</summary>
public interface IPartyFormationHost
{
    void SetShown(bool isShown);
}

/// <summary>The co-op parties: a screen, or a modal over a waiting room. The one in front goes along.</summary>
public sealed class MultiPartyFormationState : PartyEditingState
{
    [Inject] private readonly MultiPartyRepository _multiPartyRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;

    private readonly ViewModule<UIMultiPartyFormationView> _view = new();
    private bool _holdsLock;

    /// <summary>What he saw of the members when he left for another screen.</summary>
    private DisplayPanelType _panel;

    private IPartyFormationHost? Room => Object.GetAbove<IPartyFormationHost>();

    private PartyFormationCommand Command => new(PartyType.Multi)
    {
        MasterQuestEpisodeId = Room is null ? 0 : _userInfo.currentQuestInfo.SelectedMasterEpisodeId,
    };

    protected override IRepository[] Needs => [_multiPartyRepository, _userStatusRepository];
    protected override IStateModule[] Modules => [_view, .. base.Modules];

    protected override void OnStateBegin()
    {
        uiFade.LockTouch(_holdsLock = true);
        base.OnStateBegin();
    }

    protected override async Task RunAsync(CancellationToken visit)
    {
        if (!await PrepareAsync(visit)) return;
        var entity = _partyFormationEntityFactory.CreateMultiPartyFormationEntity(Command);
        entity.uiViewType = Room is null ? UIViewType.VIEW : UIViewType.MODAL;
        entity.partySelection.onSlideFinished = ChooseParty;
        entity.modal.closeButton.onClick = entity.modal.onClickBackground = SaveAndGoBack;
        Room?.SetShown(true);
        _view.Handler.FadeIn(0);
        _view.View.Initialize(entity);
        for (; _panel > 0; _panel--) _view.View.partySelection.toggleButton.OnClick!();
        Listen(visit);
        visit.Register(World.Messages.Subscribe<PartyFormationCommand>(OnActivePartyChange).Dispose);
        Unlock();
        await UncoverAsync(SaveAndGoBack, visit, Room is null
            ? "Common/background_home"
            : _userInfo.currentMultiInfo.room?.Chapter?.PreviewObjectBg ?? CommonBackground);
    }

    protected override void OnStateEnd()
    {
        Unlock();
        base.OnStateEnd();
    }

    /// <summary>Where it fails, the parties that are known serve.</summary>
    protected override async Task FetchAsync() => await _partyDomainService.RequestMultiPartyGetsAsync().Settled();

    protected override Task SaveParty() => _partyDomainService.RequestMultiPartySetsAsync();

    protected override void OnLeaving()
    {
        _panel = _view.View.partySelection.partyList.CurrentItem!.team.main.displayPanel;
        Room?.SetShown(false);
    }

    protected override void Refresh(PartyFormationCommand changed)
    {
        if (_multiPartyRepository.GetSync(changed.PartyId) is { } party)
            _view.View.partySelection.SetParty(
                changed.PartyId, _partyFormationEntityFactory.CreateMultiPartyEntity(party, Command));
    }

    /// <summary>The room below has never been covered.</summary>
    protected override async Task GoBackAsync(CancellationToken visit)
    {
        if (Room is null)
        {
            await base.GoBackAsync(visit);
            return;
        }
        _view.View.Out();
        await _view.View.WaitOutAnimation().During(visit);
        Follow(backState);
    }

    /// <summary>An empty party can be looked at and filled, but nobody would come along with it.</summary>
    private void ChooseParty(int partyId)
    {
        if (_multiPartyRepository.GetSync(partyId)?.MainSlot?.ModelCharacter is not null)
            World.Messages.Publish(Command with { CommandType = CommandType.ActivePartyChange, PartyId = partyId });
    }

    /// <summary>The server learns it with the next save.</summary>
    private void OnActivePartyChange(PartyFormationCommand command)
    {
        if (command.CommandType != CommandType.ActivePartyChange) return;
        _userStatusRepository.GetUserStatus().userStatus.multiPartyId = command.PartyId;
        _multiPartyRepository.CurrentPartyId = command.PartyId;
    }

    private void Unlock()
    {
        if (_holdsLock && uiFade.Exists()) uiFade.LockTouch(false);
        _holdsLock = false;
    }
}
