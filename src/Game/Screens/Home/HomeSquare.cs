using Tarnel.Fadv;
using static Tarnel.Fadv.FieldObjcetEvent;
using GameMode = VkoUI.UIBattleConstant.GameMode;

namespace Tarnel;

/// <summary>
/// The square: where the hero stands in it, how the menus give way to a walk or a talk, and where its doors lead.
/// </summary>
public sealed class HomeSquare : HomePart
{
    private const string Ambience = "EVENT_AMBIENT_VILLAGE01";

    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly UserLinkLevelRepository _userLinkLevelRepository = null!;
    [Inject] private readonly UIFrontView _uiFront = null!;

    private FieldScript? _field;
    private IDisposable? _menuMessages;
    private bool _areMenusAway;

    public override IEnumerable<IRepository> Repositories => [_characterRepository];

    private FrontViewState Front => field ??= Screen.Object.GetAbove<FrontViewState>()!;

    private Door[] Doors =>
    [
        new(TransitionType.FORMATION, "Feature.Formation", Screen.formationState, UIIndex.FormationTop),
        new(TransitionType.LOTTERY, "Feature.Lottery", Screen.lotteryState, UIIndex.Lottery),
        new(TransitionType.QUEST, "Feature.Quest", Screen.questState, UIIndex.QuestTop,
            () => userInfo.currentQuestInfo.Show(QuestViewType.QuestChapterSelect)),
        new(TransitionType.REFINE, "Feature.Refine", Screen.refineState, UIIndex.RefineTop),
        new(TransitionType.BLACKSMITH, "Feature.Blacksmith", Screen.blacksmithState, UIIndex.BlacksmithTop),
        new(TransitionType.SHOP, "Feature.Shop", Screen.shopState, UIIndex.ShopTop, () =>
            Screen.HandOn(new ShopConfig())),
        new(TransitionType.MISSION, "Feature.Mission", Screen.missionState, UIIndex.Mission,
            () => userInfo.currentMissionInfo.OpenAt(MissionCategory.Daily)),
        new(TransitionType.FRIEND, "Feature.Friend", Screen.friendState, UIIndex.Friend),
    ];

    /// <summary>Without its field, home stands before the plain background, and its menus lead everywhere.</summary>
    public async Task OpenAsync(CancellationToken visit)
    {
        var guests = _characterRepository.Models.Values.Where(character => !character.IsMaterialCharacter());
        var links = await _userLinkLevelRepository.GetOrLoadAsync().During(visit);
        _areMenusAway = false;
        await (_field = FieldScript.Home())
            .OpenAsync(Screen.Host, visit, guests.Select(character => new FadvNpcData(character)));
        SoundManager.Instance.PlayAmbient(Ambience, fadeTime: 1);
        MarkMenu(_userLinkLevelRepository.Models.Values.Count(bond => bond.CanItemReceived()));
        if (FadvHolder.Instance is not { } square) return;

        square.UserLinkLevels = links ?? square.UserLinkLevels;
        square.MoveStartAction = () => ShowMenus(false);
        square.MoveEndAction = () => ShowMenus(FadvFieldObjectHolder.Instance?.IsLockNovelTalk != true);
        var cameFrom = Array.Find(Doors, door => door.Place == userInfo.currentUIInfo.HomeCharacterPositionIndex);
        if (cameFrom is not null && FadvFieldObjectHolder.Instance is { } doors)
            square.GetPlayableCharacterHolder()?.SetPosition(doors.GetSpawnPosition(cameFrom.Type));
        EventDispatcher.I.AddEventListener<FieldObjcetEvent>(OnFieldObjectEvent);
        Front.OnClickMenuButton = OpenGlobalMenu;
        _menuMessages = Screen.World.Messages.Subscribe<OutGameMessage>(_ => LetGo());
    }

    public void Close()
    {
        EventDispatcher.I.RemoveEventListener<FieldObjcetEvent>(OnFieldObjectEvent);
        _menuMessages?.Dispose();
        Front.OnClickMenuButton = null;
        MarkMenu(0);
        _field?.Close();
        LuaScriptManager.Instance.ResetHomeIn();
        SoundManager.Instance.StopAmbient();
    }

    /// <summary>What waits with the people is the only thing in the menu that home has no entry for.</summary>
    private void MarkMenu(int presents) => _uiFront.menuBadge.Set(_uiFront.entity.menuBadge = new()
    {
        badgeValue = presents,
        badgeType = presents > 0 ? XIUIBadge.BadgeType.VALUE : XIUIBadge.BadgeType.NONE,
    });

    private void OpenGlobalMenu()
    {
        if (FadvFieldObjectHolder.Instance is { IsLockNovelTalk: true }) return;
        FadvFieldObjectHolder.Instance?.LockNovelTalk();
        Front.ShowGlobalMenuModal();
    }

    private void ShowMenus(bool areShown)
    {
        if (!Screen.HasView || _areMenusAway != areShown) return;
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
        if (e.eventType is EventType.TALK or EventType.EXIT) ShowMenus(e.eventType == EventType.EXIT);
        else if (e.eventType == EventType.TRANSITION)
            Screen.Guard(visit => EnterAsync(Array.Find(Doors, door => door.Type == e.transitionType)!, visit));
    }

    private async Task EnterAsync(Door door, CancellationToken visit)
    {
        if (door.Type == TransitionType.QUEST) userInfo.ChangeQuestMode(GameMode.SINGLE);
        if (LockQuestOf(door) is { } quest) await OpenConditionsModal(quest, door.Feature).ClosedAsync(visit);
        else
        {
            var question = texts.GetMessage("Feature.Transition", texts.GetMessage(door.Feature));
            if (await dialogs.AskAsync(Screen, "General.Confirm", question, visit, isYesUsual: true))
            {
                Screen.Leave(door.Link, door.Place, door.Prepare);
                return;
            }
        }
        LetGo();
    }

    private long? LockQuestOf(Door door) => door.Type switch
    {
        TransitionType.BLACKSMITH when locks.IsEquipmentChangeLocked() =>
            locks.EquipmentLockQuest(),
        TransitionType.MISSION when locks.IsMissionLocked() => locks.MissionLockQuest(),
        _ => null,
    };

    private static void LetGo() => EventDispatcher.I.RaiseEvent(new FieldObjcetEvent(EventType.EXIT));

    /// <param name="Place">By which the hero is put back before it.</param>
    private sealed record Door(
        TransitionType Type, string Feature, StateLink Link, UIIndex Place, Action? Prepare = null);
}
