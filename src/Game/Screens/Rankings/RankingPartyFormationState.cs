namespace Tarnel;

/// <summary>The parties that are kept for the selected ranking event: of six, or of three, as it asks.</summary>
public sealed class RankingPartyFormationState : PartyEditingState, IPartyCarouselScreen
{
    [Inject] private readonly EventRepository _eventRepository = null!;
    [Inject] private readonly RankingPartyRepository _rankingPartyRepository = null!;

    private readonly PartyCarousel _carousel = new();

    private long EpisodeId => _userInfo.currentQuestInfo.SelectedMasterEpisodeId;
    private ModelRankingParty[] Parties => _rankingPartyRepository.FindByMasterQuestEpisodeId(EpisodeId);

    public PartyFormationCommand Command => new(PartyType.Ranking)
    {
        MasterQuestEpisodeId = EpisodeId,
        IsTrio = _eventRepository.GetEventByQuestEpisodeId(EpisodeId) is { IsRankingHalfParty: true },
    };

    public int PartyId
    {
        get => Array.Find(Parties, party => party.IsSelected)?.PartyId ?? 1;
        set
        {
            _userInfo.currentPartyInfo.SetSelectedRankingPartyIndex(EpisodeId, value);
            foreach (var party in Parties) party.IsSelected = party.PartyId == value;
        }
    }

    protected override IStateModule[] Modules => [_carousel, .. base.Modules];

    protected override Task RunAsync(CancellationToken visit) => _carousel.RunAsync(visit);
    protected override void Refresh(PartyFormationCommand changed) => _carousel.Refresh();
    protected override void OnLeaving() => _carousel.OnLeaving();

    protected override Task FetchAsync() => _partyDomainService.RequestRankingPartyGetsAsync(EpisodeId);
    protected override Task SaveParty() => _partyDomainService.RequestRankingPartySetsAsync();

    public XIUIParty.Entity[] CreateParties() => Array.ConvertAll(Parties, party => Command.IsTrio
        ? _partyFormationEntityFactory.CreateRankingHalfPartyEntity(party, Command)
        : _partyFormationEntityFactory.CreateRankingFullPartyEntity(party, Command));
}
