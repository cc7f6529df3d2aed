using static Tarnel.MultiTopStateConfig;

namespace Tarnel;

/// <summary>The lobby: the player's co-op parties, and the ways to quests and rooms.</summary>
public sealed class MultiTopState : OutGameScreenState
{
    [Field] private readonly StateLink _partyFormationState = null!, _backState = null!, _joinState = null!;
    [Field] private readonly StateLink questState = null!;
    [Field] private readonly GraphTemplate _roomListState = null!, _roomJoinState = null!;

    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly MultiPartyRepository _multiPartyRepository = null!;
    [Inject] private readonly QuestMultiDomainService _questMultiDomainService = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;
    [Inject] private readonly Masters _masters = null!;
    [Inject] private readonly GameHost _host = null!;
    [Inject] private readonly MultiTopStateConfig _config = null!;

    private readonly ViewModule<UIMultiTopView> _view = new();
    private ModelMultiParty[] _parties = [];
    private UIMultiTopView.Entity? _entity;

    private QuestInfo Quest => _userInfo.currentQuestInfo;

    protected override IRepository[] Needs =>
        [_multiPartyRepository, _characterRepository, _userStatusRepository, _messageRepository];

    protected override IStateModule[] Modules => [_view];

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _partyDomainService.RequestMultiPartyGetsAsync().During(visit);
        _questMultiDomainService.Reset();
        if (_config.TransitionType == MultiTopTransitionType.Episode)
        {
            _config.TransitionType = MultiTopTransitionType.None;
            Quest.Show(QuestViewType.QuestChapterSelect);
            Follow(questState);
            return;
        }

        SoundManager.Instance.PlayQuestBGM((int)Quest.gameMode);
        Host.CheckForceSyncMultiParty();
        visit.Register(World.Messages.Subscribe<MultiRoomJoined>(_ => Leave(_joinState)).Dispose);
        _view.View.Initialize(_entity = CreateEntity());
        visit.Register(World.Messages.Subscribe<OutGameTransition>(_ => KeepParty(_entity.focusedPartyNumber)).Dispose);
        await UncoverAsync(() => Leave(_backState), visit, "Common/background_multi_top");
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        if (_entity is { } entity && !World.IsClosing) KeepParty(entity.focusedPartyNumber);
        _entity = null;
    }

    /// <summary>The party that was shown last goes along from now on, unless nobody is in it.</summary>
    private void KeepParty(int number)
    {
        if (_parties.ElementAtOrDefault(number - 1) is not { MainSlot.ModelCharacter: not null, PartyId: var id }
            || id == _multiPartyRepository.CurrentPartyId) return;
        _userStatusRepository.GetUserStatus().userStatus.multiPartyId = _multiPartyRepository.CurrentPartyId = id;
        _partyDomainService.LetFinish(_partyDomainService.RequestMultiPartySetsAsync());
    }

    private UIMultiTopView.Entity CreateEntity()
    {
        _parties = [.. _multiPartyRepository.GetsSync().OrderBy(party => party.PartyId)];
        var chosen = Array.FindIndex(_parties, party => party.PartyId == _multiPartyRepository.CurrentPartyId);
        return new()
        {
            parties = Array.ConvertAll(_parties, CreateParty),
            focusedPartyNumber = Math.Max(0, chosen) + 1,
            // A line may end after each group of it: also before a digit, where none would by itself.
            hostCode = _host.HostCode?.Replace("-", "-\u200B"),
            questSelectionButton = { onClick = GoToQuests },
            partyFormationButton = { onClick = () => Leave(_partyFormationState) },
            roomNumberButton = { onClick = OpenRoomJoin },
            roomListButton = { onClick = OpenRoomList },
            copyCodeButton = { onClick = CopyCode },
        };
    }

    private void CopyCode()
    {
        World.Input.Clipboard.Text = _host.HostCode!;
        Alert("Other.UserIdCopy", _messageRepository.GetMessage("Multi.Lobby.CodeCopied"), "General.Close");
    }

    private XIUIMultiTopParty.Entity CreateParty(ModelMultiParty party)
    {
        var (main, first, second) = (party.MainSlot, party.SubSlot1, party.SubSlot2);
        return new()
        {
            member1 = ModelOf(main), member2 = ModelOf(first), member3 = ModelOf(second),
            combatPowerMember1 = main?.MainCombatPower ?? 0,
            combatPowerMember2 = first?.MainCombatPower ?? 0,
            combatPowerMember3 = second?.MainCombatPower ?? 0,
            animationNameList1 = MotionsOf(main), animationNameList2 = MotionsOf(first),
            animationNameList3 = MotionsOf(second),
            onLoadCompleteMember1 = Arm(main), onLoadCompleteMember2 = Arm(first), onLoadCompleteMember3 = Arm(second),
        };

        static string ModelOf(ModelMultiPartySlot? slot) => slot?.ModelCharacter?.UIAssetPath ?? "";
        static List<string> MotionsOf(ModelMultiPartySlot? slot) => [.. slot?.ModelCharacter?.IdleMotions ?? []];

        Action<XIUILoadSceneObjectRender>? Arm(ModelMultiPartySlot? slot) => slot?.ModelCharacter is { } character
            ? render => render.Arm(_masters.Weapon.Find(character.EquippedMasterWeaponId))
            : null;
    }

    private void GoToQuests()
    {
        _questMultiDomainService.Reset();
        Leave(questState, () => Quest.Show(QuestViewType.EpisodeSelect));
    }

    private void OpenRoomJoin()
    {
        _questMultiDomainService.Reset();
        Open(_roomJoinState);
    }

    /// <summary>Without a chapter the list has rooms of every quest.</summary>
    private void OpenRoomList()
    {
        _questMultiDomainService.Reset();
        Quest.ClearSelectedChapter();
        OpenWith(_roomListState, new MultiRoomListConfig());
    }
}
