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
/// What he doesn't want to read again is passed over.
/// </summary>
public sealed class BattleFailedHintModalState : ModalState<UIBattleFailedHintModal>
{
    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly EventRepository _eventRepository = null!;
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

    private ModelEvent? Ranking =>
        _eventRepository.GetEventByQuestEpisodeId(_userInfo.currentQuestInfo.SelectedMasterEpisodeId) is
            { IsRanking: true } ranking ? ranking : null;

    /// <summary>Whether somebody has stayed at home for whom a pair had a place. A supporter takes one, too.</summary>
    private bool HasFreePlace =>
        _userInfo.currentPartyInfo.teams.Sum(team => team.MemberCount)
            < PartyDraft.MaxSlotCount * PartyDraft.MaxMemberCountPerSlot
        && _userInfo.currentQuestInfo.selectedChapter is { PartyType: PartyConditionType.None }
        && Ranking is not { IsRankingHalfParty: true }
        && Fighters is var there && _characterRepository.GetsSync().Any(one => !one.IsMaterialCharacter()
            && !Array.Exists(there, member => member.MasterIdentityId == one.MasterIdentityId));

    private bool CanRise => Array.Exists(Fighters, member => !member.IsCurrentLvMaxByRarityAndLimitBreak);

    private bool HasDiaries => _itemRepository.GetsSync(
        item => item is { ItemCategory: ItemCategory.CharacterExp, Quantity: > 0 }).Any();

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
        [_questChapterRepository, _tutorialRepository, _characterRepository, _itemRepository, _eventRepository];

    protected override void OnLoadComplete()
    {
        if (GetBattleHint() is { } hint)
        {
            _hint = hint;
            base.OnLoadComplete();
        }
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

    private BattleHint? GetBattleHint()
    {
        if (IsAllowed(BattleHint.PARTY) && HasFreePlace) return BattleHint.PARTY;
        if (IsAllowed(BattleHint.CHARACTER_REFINE) && HasDiaries) return BattleHint.CHARACTER_REFINE;
        var opened = ClearedCheckTable.Where(row => _questChapterRepository.IsClearedChapter(row.ChapterId));
        BattleHint[] hints =
            [.. opened.Select(row => row.Hint).Prepend(BattleHint.CHARACTER_REFINE).Where(IsAllowed)];
        return hints is [] ? null : hints[World.Current.Chance.Next(hints.Length)];
    }

    private static string AllowKey(BattleHint hint) => $"AllowShowFailedHintModal_{(int)hint}";

    private bool IsAllowed(BattleHint hint) =>
        _prefs.GetInt(AllowKey(hint), 1) == 1 && (hint != BattleHint.CHARACTER_REFINE || CanRise);

    private void Silence(bool isChecked)
    {
        _prefs.SetInt(AllowKey(_hint), isChecked ? 0 : 1);
        PrefsRepository.Store.Flush();
    }

    private void Accept()
    {
        var screen = _hint switch
        {
            // A ranking has parties of its own, which are changed before it sets out.
            BattleHint.PARTY => Ranking is null ? UIIndex.SkipFormationTopParty : UIIndex.QuestSortie,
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
