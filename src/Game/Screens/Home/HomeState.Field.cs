/*
 * Runs the village square behind home and ties its events to the menus. OpenFieldAsync loads the
 * field, puts the hero before the door he last left by, and subscribes to events; CloseField takes
 * those subscriptions back. Walking and talking hide the menus through ShowMenus, and an EXIT
 * event brings them back. A TRANSITION event goes to EnterAsync, which either leaves through the
 * door or calls LetGo, whose EXIT returns to OnFieldObjectEvent.
 */
using Tarnel.Fadv;
using static Tarnel.Fadv.FieldObjcetEvent;
using GameMode = VkoUI.UIBattleConstant.GameMode;

namespace Tarnel;

// The square: where the hero stands in it, how the menus give way to a walk or a talk, and where its doors lead.
public sealed partial class HomeState
{
    private const string Ambience = "EVENT_AMBIENT_VILLAGE01";

    [Field] private readonly StateLink? formationState = null, refineState = null, blacksmithState = null;

    [Inject] private readonly UserLinkLevelRepository _userLinkLevelRepository = null!;

    private FieldScript? _field;
    private IDisposable? _menuMessages;
    /// <summary>
    /// ShowMenus compares against this, so a repeated request doesn't slide the menus twice.
    /// </summary>
    private bool _areMenusAway;

    private FrontViewState Front => field ??= Object.GetAbove<FrontViewState>()!;

    /// <summary>
    /// Place serves both ways: Leave stores it on the way out, and OpenFieldAsync looks the door up
    /// by it on return. Menu entries that pass the same UIIndex therefore bring the hero back to
    /// the same door. The first match wins, so each place should appear once.
    /// </summary>
    private Door[] Doors =>
    [
        new(TransitionType.FORMATION, "Feature.Formation", formationState, UIIndex.FormationTop),
        new(TransitionType.LOTTERY, "Feature.Lottery", lotteryState, UIIndex.Lottery),
        new(TransitionType.QUEST, "Feature.Quest", questState, UIIndex.QuestTop,
            () => _userInfo.currentQuestInfo.CurrentQuestViewType = QuestViewType.QuestChapterSelect),
        new(TransitionType.REFINE, "Feature.Refine", refineState, UIIndex.RefineTop),
        new(TransitionType.BLACKSMITH, "Feature.Blacksmith", blacksmithState, UIIndex.BlacksmithTop),
        new(TransitionType.SHOP, "Feature.Shop", shopState, UIIndex.ShopTop, () =>
            container.RebindInstance(new ShopConfig())),
        new(TransitionType.MISSION, "Feature.Mission", missionState, UIIndex.Mission,
            () => _userInfo.currentMissionInfo.MissionCategory = MissionCategory.Daily),
        new(TransitionType.FRIEND, "Feature.Friend", friendState, UIIndex.Friend),
    ];

    /// <summary>Without its field, home stands before the plain background, and its menus lead everywhere.</summary>
    private async Task OpenFieldAsync(CancellationToken visit)
    {
        var guests = _characterRepository.Models.Values.Where(character => !character.IsMaterialCharacter());
        var links = await _userLinkLevelRepository.GetOrLoadAsync().During(visit);
        // The menus count as shown at the start of a visit, so the first walk can hide them.
        _areMenusAway = false;
        // The field is stored before its opening is awaited, so CloseField can reach it even if
        // the opening is cut short.
        await (_field = FieldScript.Home())
            .OpenAsync(Host, visit, guests.Select(character => new FadvNpcData(character)));
        SoundManager.Instance.PlayAmbient(Ambience, fadeTime: 1);
        if (FadvHolder.Instance is not { } square) return;

        square.UserLinkLevels = links ?? square.UserLinkLevels;
        square.MoveStartAction = () => ShowMenus(false);
        // After a walk the menus come back unless a talk holds the lock; with no object holder
        // they come back too.
        square.MoveEndAction = () => ShowMenus(FadvFieldObjectHolder.Instance?.IsLockNovelTalk != true);
        // No door has UIIndex.None, so after leaving by an entry without a place, such as gifts,
        // the hero isn't moved.
        var cameFrom = Array.Find(Doors, door => door.Place == _userInfo.currentUIInfo.HomeCharacterPositionIndex);
        if (cameFrom is not null && FadvFieldObjectHolder.Instance is { } doors)
            square.GetPlayableCharacterHolder()?.SetPosition(doors.GetSpawnPosition(cameFrom.Type));
        EventDispatcher.I.AddEventListener<FieldObjcetEvent>(OnFieldObjectEvent);
        Front.OnClickMenuButton = OpenGlobalMenu;
        _menuMessages = World.Messages.Subscribe<OutGameMessage>(_ => LetGo());
    }

    private void CloseField()
    {
        EventDispatcher.I.RemoveEventListener<FieldObjcetEvent>(OnFieldObjectEvent);
        _menuMessages?.Dispose();
        Front.OnClickMenuButton = null;
        _field?.Close();
        LuaScriptManager.Instance.ResetHomeIn();
        SoundManager.Instance.StopAmbient();
    }

    /// <summary>
    /// The talk lock is taken before the modal opens, and a tap while it is already held does
    /// nothing.
    /// </summary>
    private void OpenGlobalMenu()
    {
        if (FadvFieldObjectHolder.Instance is { IsLockNovelTalk: true }) return;
        FadvFieldObjectHolder.Instance?.LockNovelTalk();
        Front.ShowGlobalMenuModal();
    }

    private void ShowMenus(bool areShown)
    {
        // Equal values mean a change is due: with the menus away (true), a request to show (true)
        // goes on, while with the menus present (false) the same request stops here.
        if (_viewHandler is null || _areMenusAway != areShown) return;
        _areMenusAway = !areShown;
        if (areShown)
        {
            _uiFront.ShowHeader();
            View.SlideIn();
        }
        else
        {
            _uiFront.HideHeader();
            View.SlideOut();
        }
    }

    private void OnFieldObjectEvent(FieldObjcetEvent e)
    {
        // TALK hides the menus and EXIT shows them.
        if (e.eventType is EventType.TALK or EventType.EXIT) ShowMenus(e.eventType == EventType.EXIT);
        else if (e.eventType == EventType.TRANSITION)
            Guard(visit => EnterAsync(Array.Find(Doors, door => door.Type == e.transitionType)!, visit));
    }

    /// <summary>
    /// Shows the conditions if the door is locked, otherwise asks before leaving. Both a closed
    /// notice and a refusal end in LetGo; a confirmed departure returns early, so no EXIT brings
    /// the menus back while the screen is being covered.
    /// </summary>
    private async Task EnterAsync(Door door, CancellationToken visit)
    {
        var texts = _messageRepository;
        if (door.Type == TransitionType.QUEST) _userInfo.ChangeQuestMode(GameMode.SINGLE);
        if (LockQuestOf(door) is { } quest) await OpenConditionsModal(quest, door.Feature).ClosedAsync(visit);
        else
        {
            var question = texts.GetMessage("Feature.Transition", texts.GetMessage(door.Feature));
            if (await _dialogs.AskAsync(this, "General.Confirm", question, visit))
            {
                Leave(door.Link, door.Place, door.Prepare);
                return;
            }
        }
        LetGo();
    }

    /// <summary>
    /// Gives the quest that still bars the door, or null when it is open. Only the blacksmith and
    /// the missions are checked: a locked MISSION gives MissionLockQuest, while LOTTERY gives null.
    /// </summary>
    private long? LockQuestOf(Door door) => door.Type switch
    {
        TransitionType.BLACKSMITH when _featureLockService.IsEquipmentChangeLocked() =>
            _featureLockService.EquipmentLockQuest(),
        TransitionType.MISSION when _featureLockService.IsMissionLocked() => _featureLockService.MissionLockQuest(),
        _ => null,
    };

    private static void LetGo() => EventDispatcher.I.RaiseEvent(new FieldObjcetEvent(EventType.EXIT));

    /// <param name="Place">By which the hero is put back before it.</param>
    private sealed record Door(
        TransitionType Type, string Feature, StateLink? Link, UIIndex Place, Action? Prepare = null);
}
