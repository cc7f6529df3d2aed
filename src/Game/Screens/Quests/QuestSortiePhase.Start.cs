namespace Tarnel;

// What the start button checks, and the hand-over to the battle.
public sealed partial class QuestSortiePhase
{
    [Inject] private readonly AbyssCharacterRepository _abyssCharacterRepository = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;
    [Inject] private readonly MasterManager _masterManager = null!;

    private async Task StartAsync(CancellationToken visit)
    {
        if (Chapter.HasEnded || (IsAbyssSortie && Abyss is not { IsActive: true }))
        {
            await Screen.ReturnFromEndedQuestAsync(visit);
        }
        else if (!IsAbyssSortie && Gauge.Quantity < _price)
        {
            userInfo.SelectStamina(Episode.StaminaType);
            await Screen.Open(Screen.staminaRecoverConfirmModalState).ClosedAsync(visit);
            UpdateStamina();
        }
        else if (IsOverEquipmentLimit())
        {
            return;
        }
        else if (SelectedParty is not { } party || !CheckTeams(party))
        {
            await TellAsync("Quest.SortieConditionConfirm", Text("Quest.Sortie.NoLeader"), visit);
        }
        else if (await AcceptsConditionsAsync(party, visit))
        {
            await LaunchAsync(party, visit);
        }
    }

    /// <summary>Whether the player has too much equipment to set out. Then he is offered to sell some.</summary>
    public bool IsOverEquipmentLimit()
    {
        var limit = _userStatusRepository.GetUserStatus().GetLimitEquipmentHasCount();
        if (_equipmentRepository.Models.Count <= limit) return false;
        Screen.OpenWith(Screen.equipmentLimitExcessModalState, new EquipmentLimitExcessModalConfig
        {
            TransitionBlacksmithEquipmentSellState = () => Screen.Leave(Screen.blacksmithEquipmentSellState),
        });
        return true;
    }

    /// <summary>There is a leader, and no partner without a fighter before him.</summary>
    private bool CheckTeams(IParty party) =>
        party.PartySlots is [{ MainCharacterId: not "" }, ..] slots && slots.Index().All(place =>
            place.Item is { MainCharacterId: not "" } or { SubCharacterId: "" }
            || (place.Index == ModelParty.SupporterSlot && Party.questFriendSupporterInfo.isSupportUserId));

    private bool CheckAbyssTeams() =>
        SelectedParty is { } party && Abyss is { DefaultCharacterUseCount: var uses } && CheckTeams(party)
        && party.FindCharacterIds().Select(id => _characterRepository.GetSync(id)).OfType<ModelCharacter>()
            .All(member => _abyssCharacterRepository.CanSortieAbyssCharacter(member, uses));

    private async Task<bool> AcceptsConditionsAsync(IParty party, CancellationToken visit) =>
        GetConditionDialogMessage(party) is not [_, ..] conditions
        || await Screen.AskAsync("Quest.SortieConditionConfirm", conditions, visit);

    private string GetConditionDialogMessage(IParty party)
    {
        var chapter = Chapter.masterChapter;
        var barred = _masterManager.GetQuestUnUseMasterItemIdList(chapter.MasterQuestUnuseItemGroupId);
        var conditions = new List<string>();
        if (chapter.PartyType == PartyConditionType.MainOnly
            && party.PartySlots.Any(slot => slot.SubCharacterId != ""))
            conditions.Add(Text("Quest.SortieConditions.SubMember"));
        if (party.FindBattleItems().Any(item => chapter.CanUseItem == 0 || barred.Contains(item.MasterBattleItemId)))
            conditions.Add(Text("Quest.SortieConditions.Item"));
        return string.Join("\n\n", conditions);
    }

    private async Task LaunchAsync(IParty party, CancellationToken visit)
    {
        if (_characterRepository.GetSync(party.PartySlots[0].MainCharacterId) is { } leader)
            SoundManager.Instance.PlaySortieVoice(leader.SoundId);
        await Screen.ShowLoadingAsync(visit);
        try
        {
            await Quest.LoadQuestEnemiesAsync().During(visit);
            await SaveParty().During(visit);
            await _questDomainService.RequestQuestStartAsync(
                Quest.masterQuestChapterId, Quest.GetQuestAllEnemies(), [.. Party.boostItems],
                Party.questFriendSupporterInfo.questFriendSupporter, isRetry: false, _price).During(visit);
        }
        catch when (!visit.IsCancellationRequested && !Screen.World.IsClosing)
        {
            // The player has been told why, and may try again.
            Screen.CloseLoading();
            throw;
        }

        Quest.AutoRepeatResultClear();
        Quest.AutoRepeatPlay = AutoRepeat.IsOn ? AutoRepeatPlayCondition.Ongoing : AutoRepeatPlayCondition.None;
        (AutoRepeat.RepeatCount, AutoRepeat.IsLast, AutoRepeat.MostStamina) = (0, false, _price);
        userInfo.AutoRepeatRecoverItemInfo.RecoveryItemCount = 0;
        Screen.Root.nextScenePath = Quest.nextScenePath;
        Screen.Follow(Screen.nextState);
    }
}
