namespace Tarnel;

// The quest that the player was in when the game last ended.
public sealed partial class OutGameRootState
{
    [Field] private readonly StateLink battleContinueState = null!;

    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly MissionRepository _missionRepository = null!;
    [Inject] private readonly UserGiftRepository _userGiftRepository = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;

    /// <summary>Asks once a run. True when the player is on the way back into the quest.</summary>
    private async Task<bool> ResumeQuestAsync(CancellationToken visit)
    {
        var status = await _questDomainService.GetResuspendStatus().During(visit);
        await _questDomainService.ClearResuspendStatus().During(visit);
        // The opening's battles are no open quests.
        if (!_tutorialRepository.IsReadAllForcedTutorial()) return false;
        if (status is null)
        {
            // The server knows of every win, though its answer may have been lost. One that stayed would be taken for that
            // of the quest's next run.
            UnreportedWin.Forget();
            return false;
        }

        var isShared = status.questMultiRoomId is not null;
        var won = UnreportedWin.Of(status.masterQuestChapterId, isShared);
        // The others have long gone on.
        if (isShared && won is null) return false;
        if (won is null && !await AskToResumeAsync(visit))
        {
            await _questDomainService.CancelAsync().During(visit);
            return false;
        }
        await RestoreQuestAsync(status, visit);
        await RestorePartyAsync(status, visit);
        if (won is not null) _userInfo.currentQuestInfo.TakeUp(won);
        if (isShared) _userInfo.ChangeQuestMode(UIBattleConstant.GameMode.MULTI);
        Follow(battleContinueState);
        return true;
    }

    /// <summary>A tap beside the dialog must not throw the quest away.</summary>
    private Task<bool> AskToResumeAsync(CancellationToken visit) =>
        _dialogs.AskAsync(this, "General.Confirm", "Quest.ReturnFromSuspension", visit, insists: true, isYesUsual: true);

    private async Task RestoreQuestAsync(Struct.QuestStatus status, CancellationToken visit)
    {
        // The result adds to them, and once a new day has begun they can't be fetched any more.
        await Task.WhenAll(_missionRepository.LoadAsync(), _userGiftRepository.LoadAsync()).During(visit);
        var quest = _userInfo.currentQuestInfo;
        await _questDomainService.SetupQuestInfo(status.masterQuestChapterId).During(visit);
        await quest.LoadQuestEnemiesAsync().During(visit);
        quest.UpdateQuestEnemies(status.enemies);
        Root.nextScenePath = quest.nextScenePath;
        quest.AutoRepeatResultClear();
        quest.SetContinues((quest.selectedChapter?.MaxContinueCount ?? 0) - status.continueCount);
    }

    private async Task RestorePartyAsync(Struct.QuestStatus status, CancellationToken visit)
    {
        var party = _userInfo.currentPartyInfo;
        var boosts =
            await Task.WhenAll((status.boostItemIds ?? []).Select(id => _itemRepository.Get(id))).During(visit);
        party.boostItems = [.. boosts.OfType<UserItem>()];
        party.SortiePartyId = status.partyId;
        if (status.friendSupporters is not [var supporter, ..]) return;
        party.questFriendSupporterInfo.questFriendSupporter = supporter;
        party.questFriendSupporterInfo.selectedIndex = status.partyId;
    }
}
