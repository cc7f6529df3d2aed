/*
 * Fills one seat of a waiting room from its entity and keeps its status display and the fading EP
 * badges up to date. OnSet writes the title and hands the members out by place, then calls
 * RefreshView, which can also be called alone once playerStatus has changed. RefreshView switches
 * the containers and starts or ends one looping tween, whose alpha passes through SetEpAlpha to
 * the member cells and on to the component that draws the member. That component is a
 * MultiWaitingRoomTeamMember, with one subclass for a scene figure and one for a thumbnail. Stamps
 * and messages run apart from this, as bubbles that close by themselves.
 */
namespace VkoUI;

/// <summary>One seat of a waiting room: empty, or with a player and the three who go along with him.</summary>
public sealed partial class XIUIMultiWaitingRoomPlayerCell : XIUICustomBase
{
    public enum PlayerStatus
    {
        /// <summary>
        /// WAITING comes first and so is the default: a new Entity shows as an empty seat until a
        /// status is set.
        /// </summary>
        WAITING, PREPARING, READY,

        /// <summary>Not back from the last quest.</summary>
        AWAY,
    }

    private const float EpFadeSeconds = 1.2f, BubbleSeconds = 2;

    [Part] public readonly XIUIText userName;
    [Part<int>] public readonly XIUIText playerNumber;
    [Part] public readonly XIUILoadAssetImage leaderImage;
    [Part] public readonly XIUIButtonExtends detailsButton;

    /// <summary>
    /// Matched with entity.members by place, so their order here decides which cell shows the main
    /// member.
    /// </summary>
    [Field] private readonly XIUIMultiWaitingRoomTeamMember[] _members = [];
    [Field] private readonly SceneObject _playerParts, _waitingParts, _readyContainer, _awayContainer;
    [Field] private readonly SceneObject _hostIcon, _selfLabelImage, _noTitle;
    [Field] private readonly UITitleTrophy _titleTrophy;
    [Field] private readonly XIUILoadAssetImage _stamp;
    [Field] private readonly XIUIText _message, _userTitleName;
    [Field] private readonly ClipPlayer _stampAnimation, _messageAnimation;

    /// <summary>
    /// Whether it is running is the only record that the badges are fading; FadeBonuses compares
    /// against it.
    /// </summary>
    private Tween _epFade;

    public override void OnSet()
    {
        _titleTrophy.SetTitleData(entity.titleTrophyType, entity.titleName);
        _userTitleName.Set(entity.titleName);
        // Reads what SetTitleData has just left active, so it has to come after that call.
        _noTitle.ActiveSelf = !_titleTrophy.Object.ActiveSelf;
        _selfLabelImage.ActiveSelf = entity.isSelf;
        // Goes by the cells and not by the data: with three cells and two members the third gets a
        // new Entity, whose null character blanks it. Members beyond the last cell are not shown.
        foreach (var (place, member) in _members.Index())
            member.Set(entity.members.ElementAtOrDefault(place) ?? new());
        RefreshView();
    }

    /// <summary>
    /// Reads the entity afresh but leaves title and members alone, so it is enough after a change
    /// of playerStatus.
    /// </summary>
    public void RefreshView()
    {
        var isWaiting = entity.playerStatus == PlayerStatus.WAITING;
        (_playerParts.ActiveSelf, _waitingParts.ActiveSelf) = (!isWaiting, isWaiting);
        _readyContainer.ActiveSelf = entity.playerStatus == PlayerStatus.READY;
        _awayContainer.ActiveSelf = entity.playerStatus == PlayerStatus.AWAY;
        // An empty seat loses the host icon here. A taken seat keeps what SetHost last gave it, as
        // the status says nothing about the host.
        if (isWaiting) SetHost(false);
        FadeBonuses(!isWaiting && entity.members.Any(member => member.isDisplayEpInfo));
    }

    public void SetHost(bool isHost) => _hostIcon.ActiveSelf = isHost;

    public void ShowStamp(string? stamp)
    {
        _stamp.Set(stamp);
        ShowBubble(_stampAnimation);
    }

    public void ShowMessage(string? text)
    {
        _message.Set(text);
        ShowBubble(_messageAnimation);
    }

    /// <summary>
    /// The fade repeats without an end of its own, so it has to be ended with the cell that it
    /// writes to.
    /// </summary>
    protected override void OnDestroy() => _epFade.End();

    private void ShowBubble(ClipPlayer bubble)
    {
        UISoundPlayer.Play(UISoundPlayer.SEList.BTL_SYS_NOTICE);
        bubble.Play("In");
        // Counted from the start of "In", not from its end: the bubble has its two seconds with
        // the opening clip included.
        World.Tweens.Call(bubble, BubbleSeconds, () => bubble.Play("Out"));
    }

    /// <summary>All badges come and go together, and a refresh leaves them at it.</summary>
    private void FadeBonuses(bool fades)
    {
        // When the fade already is as wanted, nothing is touched; a restart at each refresh would
        // throw the badges back to alpha 0.
        if (fades == _epFade.IsRunning) return;
        _epFade.End();
        if (fades)
        {
            // One way takes 1.2 seconds and the way back as long, so a badge is at its brightest
            // every 2.4 seconds. One tween for the whole cell keeps the members in step.
            _epFade = World.Tweens.Run(this, 0f, 1f, EpFadeSeconds, static (cell, alpha) => cell.SetEpAlpha(alpha))
                .With(Ease.QuartInOut).Repeat(pingPong: true);
        }
    }

    private void SetEpAlpha(float alpha)
    {
        foreach (var member in _members) member.PlayEpFadeAnimation(alpha);
    }

    public partial class Entity
    {
        public string? titleName;
        public UIConstant.TitleTrophyType titleTrophyType = UIConstant.TitleTrophyType.GOLD;

        /// <summary>The main member first. Places without one stay blank.</summary>
        public XIUIMultiWaitingRoomTeamMember.Entity[] members = [];

        public PlayerStatus playerStatus;
        public bool isSelf;
        public int playerActorNumber;
    }
}

/// <summary>One of the three who go along with a player.</summary>
public sealed partial class XIUIMultiWaitingRoomTeamMember : XIUICustomBase
{
    [Part] public readonly XIUICombatPower combatPower;
    [Part<int>] public readonly XIUIText level;
    /// <summary>
    /// Which subclass sits here decides whether the member appears as a figure or as a thumbnail;
    /// the code of this cell is the same for both.
    /// </summary>
    [Field] private readonly MultiWaitingRoomTeamMember _teamMember;

    public override void OnSet()
    {
        _teamMember.SetCharacter(entity);
        SetBlankDisplay(string.IsNullOrEmpty(entity.character));
        // PlayEpFadeAnimation passes over members without EP info, so a badge left half visible by
        // an earlier entity would stay that way if it weren't cleared here.
        if (!entity.isDisplayEpInfo) _teamMember.SetEpAlpha(0);
    }

    public void SetBlankDisplay(bool isBlank)
    {
        _teamMember.SetBlank(isBlank);
        combatPower.Object.ActiveSelf = level.Object.ActiveSelf = !isBlank;
    }

    public void PlayEpFadeAnimation(float alpha)
    {
        if (entity.isDisplayEpInfo) _teamMember.SetEpAlpha(alpha);
    }

    public partial class Entity
    {
        /// <summary>A figure for the main member, a picture for the others.</summary>
        public string? character;

        public List<string> animationNameList = [];
        public int rarity, epPercentage;
        public bool isDisplayEpInfo;
        /// <summary>
        /// Invoked by the main member's component only; the one for sub members reads neither this
        /// nor animationNameList.
        /// </summary>
        public Action<XIUILoadSceneObjectRender>? onLoadComplete;
    }
}

/// <summary>How a member is shown.</summary>
public abstract class MultiWaitingRoomTeamMember : Component
{
    public abstract void SetCharacter(XIUIMultiWaitingRoomTeamMember.Entity member);
    public abstract void SetBlank(bool isBlank);
    public abstract void SetEpAlpha(float alpha);
}

public sealed class MultiWaitingRoomTeamMainMember : MultiWaitingRoomTeamMember
{
    [Field] private readonly XIUILoadSceneObjectRender _thumb = null!;
    [Field] private readonly UIRarityStar _rarityStar = null!;
    [Field] private readonly UIEpBonus _epBonus = null!;
    [Field] private readonly XIUIText _epBonusValue = null!;

    public override void SetCharacter(XIUIMultiWaitingRoomTeamMember.Entity member)
    {
        _thumb.animationNameList = member.animationNameList;
        // Set before the loading starts, so that the callback of this member is the one that gets
        // called and not that of the member before.
        _thumb.onComplete = () => member.onLoadComplete?.Invoke(_thumb);
        // A figure that is there already isn't loaded again, yet onLoadComplete still has to run
        // for the new entity, so it is called by hand.
        if (_thumb.IsLoaded(member.character)) _thumb.onComplete();
        else _thumb.Set(member.character);
        _rarityStar.Set(member.rarity);
        _epBonusValue.Set(member.epPercentage);
    }

    public override void SetBlank(bool isBlank) => _thumb.Object.ActiveSelf = _rarityStar.Object.ActiveSelf = !isBlank;
    public override void SetEpAlpha(float alpha) => _epBonus.SetAlpha(alpha);
}

public sealed class MultiWaitingRoomTeamSubMember : MultiWaitingRoomTeamMember
{
    [Field] private readonly XIUICharacterThumbnail _thumb = null!;

    /// <summary>
    /// Passes the EP values along with the picture, while the badge's alpha comes separately
    /// through SetEpAlpha.
    /// </summary>
    public override void SetCharacter(XIUIMultiWaitingRoomTeamMember.Entity member) => _thumb.Set(new()
    {
        thumb = member.character, rarity = member.rarity, attributeIcon = -1,
        isDisplayEpInfo = member.isDisplayEpInfo, epPercentage = member.epPercentage,
    });

    public override void SetBlank(bool isBlank)
    {
        _thumb.SetBlank(isBlank);
        _thumb.SetContentsActive(!isBlank);
    }

    public override void SetEpAlpha(float alpha) => _thumb.SetEpContainerAlpha(alpha);
}
