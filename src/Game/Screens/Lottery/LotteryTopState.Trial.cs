/*
 * Lets the player try a shop's prizes in battle. TrialAsync fetches the lent party, prepares the
 * quest behind the loading screen, has CreateTrialParty fill the teams and leaves for the battle.
 * Mode, quest and teams travel there in the shared _userInfo.
 */
using static VkoUI.UIBattleConstant;

namespace Tarnel;

// A battle with a shop's prizes, lent by the server.
public sealed partial class LotteryTopState
{
    [Field] private readonly StateLink lotteryTrialBattleState = null!;

    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] private readonly MasterManager _masterManager = null!;
    [Inject] private readonly Masters _masters = null!;

    private async Task TrialAsync(CancellationToken visit)
    {
        var shopId = Shop.MasterLotteryShopId;
        var lent = await _lotteryService.GetTrialParty([shopId]).During(visit);
        // Nothing has been changed yet, so without a party it simply stops.
        if (lent.trialParties is not [var party, ..]) return;
        Root.ShowLoadingRandomTips();
        try
        {
            await _masterManager.Load().During(visit);
            _userInfo.ChangeQuestMode(GameMode.LOTTERY_TRIAL);
            await _questDomainService.SetupQuestInfo(_masters.Define("LOTTERY_TRIAL_QUEST_CHAPTER_ID")).During(visit);
            await _userInfo.currentQuestInfo.LoadQuestEnemiesAsync().During(visit);
            await CreateTrialParty(party).During(visit);
        }
        catch
        {
            // The mode must not stay on trial when no trial follows. The exception still goes on
            // to the caller.
            _userInfo.ChangeQuestMode(GameMode.SINGLE);
            if (IsRunning) Root.CloseLoading();
            throw;
        }
        Root.nextScenePath = _userInfo.currentQuestInfo.nextScenePath;
        // Makes TakeWantedPage open this shop again on return.
        Info.OpenAt(shopId);
        await LeaveAsync(lotteryTrialBattleState, visit, Host.HideFrontUI);
    }

    private async Task CreateTrialParty(Struct.LotteryTrialParty party)
    {
        var models = await _characterRepository.CreateUserCharacters(party.characters ?? []);
        var teams = _userInfo.currentPartyInfo.lotteryTrialTeams;
        // The list is shared and may hold an earlier trial's teams. Numbers then start from 1.
        teams.Clear();
        foreach (var slot in party.slots ?? [])
            teams.Add(new BattleTeamData(teams.Count + 1, Member(slot.mainCharacterId), Member(slot.subCharacterId)));

        // An id that matches no lent character gives an empty member with id 0.
        BattleCharacterData Member(string? id) => models.FirstOrDefault(model => model?.CharacterId == id) is { } one
            ? new(one.MasterCharacterId, new OutGameParameters(one, null, null, 0), lotteryTrial: true)
            : new(0, null);
    }
}
