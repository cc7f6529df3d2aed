using Tarnel.ApiSchema.Struct.Enum;
using GameMode = VkoUI.UIBattleConstant.GameMode;

namespace Tarnel;

/// <summary>
/// From a room that the game server has opened to the player, to the one battle that all who are ready begin together.
/// </summary>
public sealed partial class MultiWaitingRoom : OutGameScreenState, IRoomCallbacks, IPartyFormationHost
{
    /// <summary>The seconds between two reports to the game server.</summary>
    private const double ReportInterval = 10;

    /// <summary>How long news are gathered before they are shown.</summary>
    private const double NewsPause = 0.1;

    [Field] private readonly StateLink _backState = null!, _nextState = null!;
    [Field] private readonly GraphTemplate _uiChatModalSubState = null!;

    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;
    [Inject] private readonly MultiPartyRepository _multiPartyRepository = null!;
    [Inject] private readonly MultiPhraseRepository _multiPhraseRepository = null!;
    [Inject] private readonly MultiStampRepository _multiStampRepository = null!;
    [Inject] private readonly QuestBonusRepository _questBonusRepository = null!;
    [Inject] private readonly QuestCampaignRepository _questCampaignRepository = null!;
    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] private readonly TitleRepository _titleRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] private readonly QuestMultiDomainService _questMultiDomainService = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;
    [Inject] private readonly PartyFormationEntityFactory _partyFormationEntityFactory = null!;
    [Inject] private readonly EnemyLoader _enemyLoader = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;
    [Inject] private readonly GameHost _host = null!;

    private readonly ViewModule<UIMultiWaitingRoomView> _view = new();
    private readonly RoomSeats _seats = new();
    private readonly RoomTalk _talk = new();
    private UIMultiWaitingRoomView.Entity _entity = null!;

    /// <summary>When the room is looked at next, and when the game server is told next.</summary>
    private double _updateAt, _reportAt;

    /// <summary>That of the list which the room was opened from, and which a way back shows again.</summary>
    private GameMode _modeBefore;

    internal QuestInfo Quest => _userInfo.currentQuestInfo;
    internal MultiInfo Multi => _userInfo.currentMultiInfo;
    private RootState Root => field ??= Object.GetAbove<RootState>()!;
    internal UIMultiWaitingRoomView View => _view.View;
    internal MasterQuestChapter Chapter => Multi.room!.Chapter!;
    private StaminaType StaminaType => Multi.room!.Episode?.StaminaType ?? StaminaType.Normal;

    protected override IRepository[] Needs =>
    [
        _characterRepository, _memoryGemRepository, _multiPartyRepository, _multiPhraseRepository,
        _multiStampRepository, _questBonusRepository, _questCampaignRepository, _questChapterRepository,
        _titleRepository, _userStatusRepository, _messageRepository, _equipmentRepository,
    ];

    protected override IStateModule[] Modules => [_view, _seats, _talk];

    protected override async Task RunAsync(CancellationToken visit)
    {
        (_leftRequested, _multiRoomNotFound, _isBattleStarted, _room) = (false, false, false, null);
        if (Multi.room is not { Chapter: not null } room)
        {
            Roomnet.Disconnect();
            Follow(_backState);
            return;
        }

        Multi.Clear();
        Multi.OnLeaveRoom = Leave;
        _modeBefore = Quest.gameMode;
        _userInfo.ChangeQuestMode(GameMode.MULTI);
        SoundManager.Instance.PlayQuestBGM((int)Quest.gameMode);
        Host.CheckForceSyncMultiParty();
        await _partyFormationEntityFactory.Initialize().During(visit);
        await _questDomainService.SetupQuestInfo(Chapter.MasterQuestChapterId).During(visit);
        Root.nextScenePath = Quest.nextScenePath;
        Listen(visit);
        _entity = CreateEntity();
        _entity.enemyPreview = await FindEnemyAsync(visit);
        Enter(room);
        await FollowRoomAsync(visit);
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        if (!World.IsClosing) Host.SetMenuButtonEnabled(true);
    }

    private void Listen(CancellationToken visit)
    {
        var listeners = World.Only<RoomListeners>();
        listeners.Add(this);
        visit.Register(() => listeners.Remove(this));
        visit.Register(World.Messages.Subscribe<ErrorHandlerEvent>(OnMultiRoomNotFound).Dispose);
        visit.Register(World.Messages.Subscribe<OutGameTransition>(OnOutGameTransition).Dispose);
        _multiPartyRepository.OnModelsUpdate += PublishParty;
        visit.Register(() => _multiPartyRepository.OnModelsUpdate -= PublishParty);

        void PublishParty(
            IReadOnlyDictionary<int, ModelMultiParty> before, IReadOnlyDictionary<int, ModelMultiParty> after) =>
            _seats.PublishParty();
    }

    /// <summary>Who comes back from a battle is in the room still.</summary>
    private void Enter(UserQuestMultiRoom room)
    {
        if (Roomnet.InRoom)
        {
            if (Roomnet.IsMasterClient) Roomnet.CurrentRoom!.DestroyObjects();
            OpenRoom();
            Guard(JoinAsync);
            return;
        }

        Roomnet.Client.NickName = _userStatusRepository.GetUserStatus().Name;
        Roomnet.Client.Connect(room.room.roomnetConfig ?? new());
    }

    void IRoomCallbacks.OnConnectedToMaster()
    {
        var (client, room) = (Roomnet.Client, Multi.room!);
        var options = new RoomOptions { MaxPlayers = Math.Max(room.MaxUserCount, 2) };
        if (Multi.roomEntryMode == MultiRoomEntryMode.Join) client.JoinRoom(room.roomnetRoomName);
        else if (Multi.roomEntryMode == MultiRoomEntryMode.Create) client.CreateRoom(room.roomnetRoomName, options);
        else client.JoinOrCreateRoom(room.roomnetRoomName, options);
    }

    void IRoomCallbacks.OnJoinedRoom() => Guard(JoinAsync);

    /// <summary>Shows the others who has come, and the player the room.</summary>
    private async Task JoinAsync(CancellationToken visit)
    {
        _room = Roomnet.CurrentRoom;
        // A battle has made them stronger, and among others another may lead them.
        await _partyDomainService.RequestMultiPartyGetsAsync().SucceedsAsync(visit);
        RoomnetPropertiesUtils.SetPlayerInfo(_seats.CreateHostUser());
        // What he was ready for in the last battle must not count in the next one.
        RoomnetPropertiesUtils.ClearStartFlags();
        RoomnetPropertiesUtils.SetPlayerStatus(MultiPlayerStatus.Waiting);
        RoomnetPropertiesUtils.SetKnowsQuest(
            _questChapterRepository.GetSync(Chapter.MasterQuestChapterId) is { IsCleared: true });
        if (Roomnet.IsMasterClient) SwitchScenarioSkip(_userInfo.isSkippedScenario);
        _seats.PublishParty();
        if (Roomnet.IsMasterClient && !await ReportAsync(QuestMultiRoomStatus.Open, visit))
        {
            Leave();
            return;
        }

        View.Initialize(_entity);
        UpdatePartyFormationButton();
        UpdateRoomInfo();
        if (Root.IsShowingLoading()) Root.CloseLoading();
        await UncoverAsync(OpenLeaveModal, visit, Chapter.PreviewObjectBg ?? CommonBackground);
        Host.SetMenuButtonEnabled(false);
    }

    /// <summary>Looks at the room when something has changed, and keeps the game server's record alive.</summary>
    private async Task FollowRoomAsync(CancellationToken visit)
    {
        _updateAt = _reportAt = World.RealClock.Time + 1;
        while (true)
        {
            var second = World.RealClock.Time + 1;
            await Wait.Until(() => World.RealClock.Time >= Math.Min(_updateAt, second), visit);
            if (World.RealClock.Time < _updateAt)
            {
                // Stamina comes back with time alone.
                UpdateReadyButton();
                continue;
            }
            _updateAt = World.RealClock.Time + ReportInterval;
            UpdateRoomInfo();
            if (World.RealClock.Time < _reportAt || !Roomnet.IsMasterClient || _leftRequested || _isBattleStarted)
                continue;
            _reportAt = _updateAt;
            ReportAsync(null, visit).Forget("Reporting the room");
        }
    }

    private void NoteNews() => _updateAt = Math.Min(_updateAt, World.RealClock.Time + NewsPause);

    /// <summary>False where the game server has refused it, of which the player has been told.</summary>
    /// <param name="status">Without one, the room's stays.</param>
    private Task<bool> ReportAsync(QuestMultiRoomStatus? status, CancellationToken visit) =>
        _questMultiDomainService.UpdateAsync(room => room with
        {
            status = status ?? room.status, kickUserIds = [.. Multi.kickedUserIdList],
        }).SucceedsAsync(visit);

    private UIMultiWaitingRoomView.Entity CreateEntity() => new()
    {
        information = CreateInformation(),
        playes = [.. Enumerable.Range(0, Multi.room!.MaxUserCount).Select(_ => RoomSeats.EmptySeat())],
        hint = Chapter.Tips,
        isClosed = _host.IsClosed,
        leaveRoomButton = { onClick = OpenLeaveModal },
        partyFormationButton = { onClick = OpenPartyFormation },
        chatButton = { onClick = () => _talk.Open(_uiChatModalSubState) },
        readyButton = { icon = QuestTexts.IconOf(StaminaType), onClick = () => Act(GetReadyAsync) },
        stampWindow = _talk.CreateStampWindow(),
    };

    private async Task<string?> FindEnemyAsync(CancellationToken visit)
    {
        if (Chapter.PreviewObject is { Length: > 0 } chosen) return chosen;
        if (_questChapterRepository.GetSync(Chapter.MasterQuestChapterId) is not { } chapter) return null;
        var stages = await _enemyLoader.LoadStageEnemies(chapter).During(visit);
        return _enemyLoader.GetPreview(stages).Paths.FirstOrDefault();
    }

    private string Text(string label) => _messageRepository.GetMessage(label);
}
