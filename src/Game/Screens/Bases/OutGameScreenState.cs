namespace Tarnel;

/// <summary>
/// A screen of the village under the header. It does one thing at a time: while a request runs or it is being left,
/// further ones are dropped.
/// </summary>
public abstract class OutGameScreenState : VkoStateBehaviour
{
    protected const string CommonBackground = "Common/background_common";

    /// <summary>Between two dialogs there is a moment without any.</summary>
    private const double SecondsOfPeace = 0.3;

    [Inject] protected readonly UserInfo _userInfo = null!;
    [Inject] protected readonly MessageRepository _messageRepository = null!;
    [Inject] private readonly UIGenericModalStateFactory _genericModals = null!;
    [Inject] private readonly FeatureLockService _locks = null!;
    [Inject] private readonly QuestChapterRepository _quests = null!;
    [Inject] private readonly Leftovers _leftovers = null!;

    private double _busyAt;
    private float? _place;

    protected internal OutGameState Host => field ??= Object.GetAbove<OutGameState>()!;

    /// <summary>
    /// The list whose entries have screens of their own. Who comes back from one of those finds it where he left it.
    /// </summary>
    protected virtual IScrolledList? MainList => null;

    /// <summary>Whether a notice that nobody has asked for is in nobody's way.</summary>
    protected virtual bool IsIdle => !IsActing && !HasOpened && !uiFade.canvasGroup.BlocksTouches;

    protected abstract override Task RunAsync(CancellationToken visit);

    protected override void OnStateUpdate()
    {
        base.OnStateUpdate();
        if (!_leftovers.Any || !IsIdle) _busyAt = Object.Clock.Time;
        else if (Object.Clock.Time - _busyAt > SecondsOfPeace) TellLeftovers();
    }

    /// <summary>Says what has gone to the present box because a bag is full, whatever the player got it by.</summary>
    protected SubStateModule? TellLeftovers() =>
        _leftovers.Any ? Alert("General.Confirm", _leftovers.Take(), "General.Close") : null;

    /// <summary>Puts up background and header, and ends when the screen is uncovered.</summary>
    protected internal async Task UncoverAsync(
        Action onBack, CancellationToken visit, string? background = CommonBackground)
    {
        GoBackToPlace();
        Host.PushBackgroundUI(background);
        Host.SetFrontUI(onBack: onBack);
        await Host.WaitForBackgroundAsync(visit);
        await uiFade.FadeInAsync(visit);
    }

    /// <summary>Covers the screen and follows a link.</summary>
    /// <param name="prepare">Runs under the cover, to bind what the next screen is told.</param>
    protected internal void Leave(StateLink link, Action? prepare = null) => Act(visit => LeaveAsync(link, visit, prepare));

    protected internal async Task LeaveAsync(StateLink link, CancellationToken visit, Action? prepare = null)
    {
        // Without this, a link that is missing would leave the player under the cover.
        ArgumentNullException.ThrowIfNull(link);
        await uiFade.FadeOutAsync(visit);
        _place = MainList?.scrollPositionY;
        prepare?.Invoke();
        Follow(link);
    }

    /// <summary>Scrolls the main list, once it is filled, to where the player has left it.</summary>
    protected void GoBackToPlace()
    {
        if (_place is { } place) MainList?.scrollPositionY = place;
        _place = null;
    }

    /// <summary>For a way out after which the list begins at its top again, though the screen's state lives on.</summary>
    protected void ForgetPlace() => _place = null;

    /// <inheritdoc cref="UsualDialogs.Ask"/>
    protected internal void Ask(
        string title, string question, Action onYes, Action? onNo = null, float aside = 0) =>
        _genericModals.Ask(this, title, question, onYes, onNo, aside);

    protected internal Task<bool> AskAsync(
        string title, string question, CancellationToken visit, bool isYesUsual = false) =>
        _genericModals.AskAsync(this, title, question, visit, isYesUsual: isYesUsual);

    /// <inheritdoc cref="UsualDialogs.Tell"/>
    protected internal SubStateModule Alert(
        string title, string message, string button = "General.OK", Action? onRead = null) =>
        _genericModals.Tell(this, title, message, button, onRead);

    /// <summary>
    /// Shows a page that nobody has asked for. Touches are locked at once, so that nothing opens over it; the modal frees
    /// them when it has come in.
    /// </summary>
    protected SubStateModule ShowNotice(GraphTemplate webModal, string url)
    {
        uiFade.LockTouch(true);
        return this.OpenWebModal(webModal, url);
    }

    /// <summary>Says at a locked button which quest opens it, where it is that which the player misses.</summary>
    protected internal void TellOpening(long lockQuest, string featureLabel)
    {
        if (_quests.GetSync(lockQuest) is not { IsCleared: false }) return;
        Alert("General.Notice", _locks.ConditionMessage(lockQuest, featureLabel), "General.Close");
    }

    /// <summary>Equipment may also wait for its lesson only.</summary>
    protected internal void TellEquipmentOpening()
    {
        if (!_locks.IsEquipmentChangeLocked()) return;
        var condition = _locks.ConditionMessage(_locks.EquipmentLockQuest(), "Equipment.ListView");
        Alert("General.Notice", condition, "General.Close");
    }
}
