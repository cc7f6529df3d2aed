namespace Tarnel;

/// <summary>The single-play parties.</summary>
public sealed class PartyFormationState : PartyEditingState, IPartyCarouselScreen
{
    [Inject] private readonly PartyRepository _partyRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;

    private readonly PartyCarousel _carousel = new();

    public PartyFormationCommand Command => new(PartyType.Single);

    public int PartyId
    {
        get => (int)Math.Clamp(_userInfo.currentPartyInfo.selectedIndex, 1, _partyRepository.GetsSync().Count);
        set => _userInfo.currentPartyInfo.selectedIndex = value;
    }

    protected override IStateModule[] Modules => [_carousel, .. base.Modules];

    protected override Task RunAsync(CancellationToken visit) => _carousel.RunAsync(visit);
    protected override void Refresh(PartyFormationCommand changed) => _carousel.Refresh();
    protected override void OnLeaving() => _carousel.OnLeaving();

    protected override async Task FetchAsync()
    {
        await _partyDomainService.RequestPartyGetsAsync();
        // After a start the player's choice is the one that the server has kept.
        if (_userInfo.currentPartyInfo.selectedIndex < 1)
            PartyId = _userStatusRepository.GetUserStatus().userStatus.partyId;
        _userInfo.currentPartyInfo.selectedIndex = PartyId;
    }

    protected override Task SaveParty() => _partyDomainService.SavePartiesAsync(PartyId);

    public XIUIParty.Entity[] CreateParties() =>
        [.. _partyRepository.GetsSync()
            .Select(party => _partyFormationEntityFactory.CreatePartyEntity(party, Command))];
}
