using static VkoUI.UIConstant;

namespace Tarnel;

public sealed class BattleFailedHintModal
{
    /// <summary>It is given the screen that the hint speaks of.</summary>
    public Action<UIIndex>? OnPositiveButtonCallback { get; set; }

    /// <summary>Whether "Again" costs nothing now. Whoever leaves the result for the hint loses that offer.</summary>
    public bool IsRetryFree { get; set; }
}

/// <summary>
/// After a lost battle, the way to grow stronger that lies nearest, or else one of those that are open to the player.
/// </summary>
public sealed class BattleFailedHintModalState : ModalState<UIBattleFailedHintModal>
{
    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly FeatureLockService _locks = null!;
    [Inject] private readonly BattleFailedHintModal _battleFailedHintModal = null!;

    private readonly PrefsRepository _prefs = new();
    private BattleHint _hint;

    /// <summary>Who has fought, as far as they are the player's own.</summary>
    private ModelCharacter[] Fighters =>
    [
        .. _userInfo.currentPartyInfo.teams.SelectMany(team => team.ValidMembers)
            .Select(member => _characterRepository.GetSync(member.UniqueCharacterId)).OfType<ModelCharacter>(),
    ];

    /// <summary>Whether somebody has stayed at home for whom there was a place.</summary>
    private bool HasFreePlace =>
        Fighters is { Length: < PartyDraft.MaxSlotCount * PartyDraft.MaxMemberCountPerSlot } there
        && _userInfo.currentQuestInfo.selectedChapter is { PartyType: PartyConditionType.None }
        && !_userInfo.currentPartyInfo.questFriendSupporterInfo.isSupportUserId
        && _characterRepository.GetsSync().Any(one => !one.IsMaterialCharacter()
            && !Array.Exists(there, member => member.MasterIdentityId == one.MasterIdentityId));

    private bool HasUseForDiaries => Array.Exists(Fighters, member => !member.IsCurrentLvMaxByRarityAndLimitBreak)
        && _itemRepository.GetsSync(
            item => item is { ItemCategory: ItemCategory.CharacterExp, Quantity: > 0 }).Any();

    private string AllowKey => $"AllowShowFailedHintModal_{(int)_hint}";

    /// <summary>The chapter whose clear opens what each hint speaks of.</summary>
    private (long ChapterId, BattleHint Hint)[] ClearedCheckTable =>
    [
        (_locks.TrainingTabLockQuest(), BattleHint.AUMRA_BOARD),
        (_tutorialRepository.QuestChapterId(MasterTutorialIds.DoneTutorialCharacterEvolveUnlocked),
            BattleHint.EVOLUTION),
        (_locks.EquipmentDropDungeonLockQuest(), BattleHint.EQUIPEMNT_REFINE),
        (_locks.TrainingTabLockQuest(), BattleHint.QUEST),
    ];

    protected override IRepository[] Needs =>
        [_questChapterRepository, _tutorialRepository, _characterRepository, _itemRepository];

    protected override void OnLoadComplete()
    {
        _hint = GetBattleHint();
        if (_prefs.GetInt(AllowKey, 1) == 1) base.OnLoadComplete();
        else Exit();
    }

    protected override void Show() => view.Initialize(new UIBattleFailedHintModal.Entity
    {
        hint = _hint,
        isRetryFree = _battleFailedHintModal.IsRetryFree,
        checkBox = { onValueChanged = Silence },
        okButton = { onClick = Accept },
        closeButton = { onClick = Exit },
        modal = { onClickBackground = Exit },
    });

    private BattleHint GetBattleHint()
    {
        if (HasFreePlace) return BattleHint.PARTY;
        if (HasUseForDiaries) return BattleHint.CHARACTER_REFINE;
        var opened = ClearedCheckTable.Where(row => _questChapterRepository.IsClearedChapter(row.ChapterId));
        BattleHint[] hints = [BattleHint.CHARACTER_REFINE, .. opened.Select(row => row.Hint)];
        return hints[World.Current.Chance.Next(hints.Length)];
    }

    private void Silence(bool isChecked)
    {
        _prefs.SetInt(AllowKey, isChecked ? 0 : 1);
        PrefsRepository.Store.Flush();
    }

    private void Accept()
    {
        var screen = _hint switch
        {
            BattleHint.PARTY => UIIndex.SkipFormationTopParty,
            BattleHint.EVOLUTION => UIIndex.CharacterEvolve,
            BattleHint.AUMRA_BOARD => UIIndex.AumraBoardRefineCollection,
            BattleHint.QUEST or BattleHint.EQUIPEMNT_REFINE => UIIndex.QuestEpisodeSelect,
            _ => UIIndex.CharacterRefineCollection,
        };
        var training = Array.Find(
            _questChapterRepository.GetQuestEpisodesSync(), some => some.EpisodeType == QuestEpisodeType.Training);
        if (screen == UIIndex.QuestEpisodeSelect && training is not null)
            _userInfo.currentQuestInfo.Select(training.masterEpisode);
        _battleFailedHintModal.OnPositiveButtonCallback?.Invoke(screen);
        if (IsRunning) Exit();
    }
}
