/*
 * Offers to skip the opening where the startup status allows it, and follows one of two links by
 * the answer. Before a skip goes ahead, FillPartyAsync puts companions into the party and saves
 * it, as the player will not pass the steps that do so. When the skip is declined or not on offer,
 * nothing is written.
 */
namespace Tarnel;

/// <summary>On a device that has been through it before, the opening may be skipped up to its draw.</summary>
public sealed class TutorialSkipModalState : VkoStateBehaviour
{
    [Field] private readonly StateLink nextState = null!, skipState = null!;

    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;
    [Inject] private readonly UserStartupStatusRepository _startup = null!;
    [Inject] private readonly TutorialFlagManager _tutorialFlagManager = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;
    [Inject] private readonly PartyRepository _partyRepository = null!;
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        // The question is asked only when skipping is available; otherwise the short circuit leads
        // straight to nextState.
        var skips = _startup.GetTutorialSkipAvailable()
            && await _dialogs.AskAsync(this, "General.Confirm", "Other.TutorialSkipConfirm", visit, insists: true);
        if (skips)
        {
            // The party is saved before the skip status changes, so a failure here leaves that
            // status untouched.
            await FillPartyAsync(visit);
            await _tutorialFlagManager.ChangeTutorialSkipStatus().During(visit);
        }
        Follow(skips ? skipState : nextState);
    }

    /// <summary>A companion leads each of the hero's further teams, as one of the skipped steps would have it.</summary>
    private async Task FillPartyAsync(CancellationToken visit)
    {
        // The draft is built from all three repositories, so all must be loaded first.
        await Task.WhenAll(
            _partyRepository.LoadAsync(), _characterRepository.LoadAsync(), _memoryGemRepository.LoadAsync())
            .During(visit);
        var draft = new PartyDraft(_partyRepository.Require(1), _characterRepository, _memoryGemRepository);
        // Those already in the draft are left out, so nobody is placed twice.
        var companions =
            _characterRepository.GetsSync(friend => draft.GetMemberIdByCharacter(friend) == PartyDraft.NoMember);
        // Team 0 is passed over. With a team size of 4, team 1 selects index 4 and takes the first
        // companion, and team 2 selects index 8 and takes the second.
        for (var team = 1; team < PartyDraft.MaxSlotCount; team++)
        {
            draft.Selected = team * draft.TeamSize;
            // A filled slot is kept and its companion goes unused, as the index follows the team.
            // With too few companions the slot stays empty.
            if (draft.SelectedMember is null && companions.ElementAtOrDefault(team - 1) is { } companion)
                draft.SetPartyCharacter(companion);
        }
        await _partyDomainService.SaveAsync(draft).During(visit);
    }
}
