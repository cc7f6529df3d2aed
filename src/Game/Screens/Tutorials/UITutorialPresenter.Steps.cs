using Tarnel.Engine.Driving;

namespace Tarnel;

// A step shows while its control can be reached. In between the guard is shut, but never over a dialog and never for
// long: a step that nothing leads to any more must not hold the player.
public sealed partial class UITutorialPresenter
{
    private const double LookSeconds = 0.08, MostGuardedSeconds = 8, LostSeconds = 20, DroppedClickSeconds = 1.5;

    private static readonly string[] s_partsToSee =
    [
        "UIBattleCockpitView/team2/status", "UIBattleCockpitView/team2/sub", "UIBattleCockpitView/team3/status",
        "UIBattleCockpitView/team3/sub", "UIBattleCockpitGameStatusView/moving", "UIBattleCockpitView/pcSelection",
        "UIBattleCockpitView/pcSelection/text",
    ];

    private readonly List<PointerHit> _hits = [];
    private SceneObject? _target;
    private StillTarget? _still;
    private Battle.FaintOverFight? _solid;
    private bool _isAnswered;

    /// <summary>Where the click was that took what is offered.</summary>
    private Vector2? _takenAt;

    /// <summary>The running step's control has been out of reach for long, and no dialog is the reason.</summary>
    public event Action? Lost;

    /// <summary>The one that is to be seen now.</summary>
    public TutorialStep? Step { get; private set; }

    private static double Now => World.Current.RealClock.Time;

    /// <summary>Whether a cover or a dialog keeps the player from going on.</summary>
    public static bool IsPlayerHeld => IsCovered || HasDialogBeside(null);

    /// <summary>Nor does anybody see a minimised window: no lesson begins there, or gives its reader up.</summary>
    private static bool IsCovered => World.Current.App.IsPaused
        || GameServices.Get<UIFade>().canvasGroup is { Alpha: > 0 } or { BlocksTouches: true };

    public bool IsShown(string path) => !IsCovered && Find(path) is { } found && !IsFadedOut(found)
        && ViewOf(found) is IDrivenView { IsShown: true };

    public async Task GuideAsync(TutorialStep step)
    {
        var life = _life.Token;
        var heard = step.Kind == TutorialStepKind.Hint ? broker.WaitEventAsync(step.Key, life) : null;
        await InstantiateViewAsync();
        (_isAnswered, _takenAt) = (false, null);
        OnTouchScreen += Answer;
        VkoUIButton.Clicked += OnClicked;
        keyboard.Changed += SayAnew;
        try
        {
            do await OfferAsync(step, heard, life);
            while (step.Kind == TutorialStepKind.Leave && !await HasLeftAsync(step, life));
        }
        finally
        {
            OnTouchScreen -= Answer;
            keyboard.Changed -= SayAnew;
            if (!World.Current.IsClosing) VkoUIButton.Clicked -= OnClicked;
        }
        if (_takenAt is { } place) FindFramed(place)?.Tap(place);

        void Answer() => _isAnswered = true;

        // With the keys' right names.
        void SayAnew() => Step = null;
    }

    /// <summary>Ends when it is answered.</summary>
    private async Task OfferAsync(TutorialStep step, Task? heard, CancellationToken life)
    {
        var (guards, lastSeen) = (step.Kind != TutorialStepKind.Hint, Now);
        for (_isAnswered = false; !IsOver(); await Wait.Until(After(LookSeconds), life))
        {
            _target = Find(step.Path);
            var isInDialog = HasDialogBeside(_target);
            var isReady = !isInDialog && IsReachable(step, _target);
            if (isReady || isInDialog || IsCovered) lastSeen = Now;
            if (isReady && !guards) LeaveFree(View!.entity.partsToSee);
            if (isReady) Show(step);
            else Withdraw(guards && !isInDialog && Now - lastSeen < MostGuardedSeconds);
            if (!guards || Now - lastSeen < LostSeconds) continue;
            lastSeen = Now - MostGuardedSeconds;
            Lost?.Invoke();
        }
        Withdraw(guards);

        bool IsOver() => heard?.IsCompleted ?? _isAnswered;

        Func<bool> After(double seconds)
        {
            var end = Now + seconds;
            return () => Now >= end || IsOver();
        }
    }

    private async Task<bool> HasLeftAsync(TutorialStep step, CancellationToken life)
    {
        for (var end = Now + DroppedClickSeconds; Now < end; await Wait.NextFrame(life))
        {
            if (!_target.Exists() || !_target.IsActive || !IsReachable(step, _target)) return true;
        }
        return false;
    }

    private void Show(TutorialStep step)
    {
        if (Step is not null && View!.entity.focusData.touchEnableArea == _target?.Rect) return;
        var (area, isRead) = (_target?.Rect, step.Kind is TutorialStepKind.Read or TutorialStepKind.Offer);
        (View!.entity.isHint, View.entity.focusData) = (step.Kind == TutorialStepKind.Hint, new()
        {
            focusList = [new() { area = area }], touchEnableArea = area, pointerArea = isRead ? null : area,
            pointerType = XIUITutorialData.PointerType.SingleTap,
        });
        // What is told of a battle as a whole, or of the place that its camera shows, is looked at meanwhile.
        SetTransparentFocus(area is null && Battle.BattleManager.Instance is not null);
        ShowFocus();
        if (step.Kind != TutorialStepKind.Hint) KeepStill(_target);
        KeepSolid(_target);
        // What the fight tells meanwhile is to be read too.
        Battle.BattleCache.Instance.UiBattleCockpitView?.messageBar.windowAbove =
            step.Kind == TutorialStepKind.Hint ? View.messageContainer.windowRect : null;
        if (Step is null)
        {
            SetTutorialText(
                KeyNames.FillIn(messages.GetMessage(step.Label), World.Current.Input.Actions.Bindings));
            SetWaitTap(isRead);
            ShowMessage(step.Label);
        }
        Step = step;
        // Whoever has read until here presses what it points at.
        if (!isRead) World.Current.Pointers.ForgetClicks();
    }

    /// <summary>
    /// Has a hint make way for the companions' health, the counters, the gauges of bosses and what a chosen item does.
    /// </summary>
    private static void LeaveFree(List<RectTransform> parts)
    {
        parts.Clear();
        parts.AddRange(
            s_partsToSee.Select(Find).OfType<SceneObject>().Where(part => !IsFadedOut(part)).Select(part => part.Rect));
        if (Battle.UIBattleController.Instance is { } gauges) parts.AddRange(gauges.BossGauges);
    }

    private void Withdraw(bool guards)
    {
        Step = null;
        KeepStill(null);
        KeepSolid(null);
        HideMessage();
        if (guards) View!.ResetFocus();
        else View!.Release();
    }

    private void KeepStill(SceneObject? target)
    {
        if (_still.Exists()) _still.Enabled = false;
        _still = target?.GetOrAdd<StillTarget>();
        if (_still is not null) _still.Enabled = true;
    }

    private void KeepSolid(SceneObject? target)
    {
        if (_solid.Exists()) _solid.IsPointedAt = false;
        _solid = target?.GetAbove<Battle.FaintOverFight>();
        if (_solid is not null) _solid.IsPointedAt = true;
    }

    private void OnClicked(VkoUIButton button)
    {
        if (Step?.Kind == TutorialStepKind.Offer && button == View!.messageContainer.touchPanel.button)
        {
            // Also while the words are still being typed. Clicking on is reading, and means no control that lies there.
            var click = button.pointerEventData;
            var isMeant = !click.ClicksOn && FindFramed(click.Position) is not null;
            if (isMeant) (_isAnswered, _takenAt) = (true, click.Position);
            // Whoever has gone to another button means that, and presses it once the words are gone.
            else if (!click.ClicksOn && IsForAnother(click)) World.Current.Pointers.ForgetClicks();
        }
        if (Step?.Kind is not (TutorialStepKind.Tap or TutorialStepKind.Leave)) return;
        _isAnswered |= button.Object.IsWithin(_target) || _target?.IsWithin(button.Object) == true;
    }

    private bool IsReachable(TutorialStep step, SceneObject? target)
    {
        if (IsCovered) return false;
        if (target is null) return step.Path == "";
        if (ViewOf(target) is IDrivenView { IsShown: false } && step.Kind != TutorialStepKind.Hint) return false;
        if (step.Kind is TutorialStepKind.Read or TutorialStepKind.Offer or TutorialStepKind.Hint) return true;
        if (target.Get<XIUIButton>() is { isLock: true }) return false;
        return FindBelow(new ObjectStage(World.Current).PlaceOf(target))?.IsWithin(target) == true;
    }

    /// <summary>What a click there is meant for, if the step has framed it.</summary>
    private VkoUIButton? FindFramed(Vector2 place) =>
        FindBelow(place)?.GetAbove<VkoUIButton>() is { IsEnabled: true } meant && meant.Object.IsWithin(_target) ? meant : null;

    /// <summary>Whether a click is for a button that the step hasn't framed, and not for the words that may cover one.</summary>
    private bool IsForAnother(PointerEvent click)
    {
        var window = View!.messageContainer.windowRect;
        return !window.LocalRect.Contains(click.In(window))
            && FindBelow(click.Position)?.GetAbove<VkoUIButton>() is { IsEnabled: true };
    }

    /// <summary>What lies there below the tutorial.</summary>
    private SceneObject? FindBelow(Vector2 place)
    {
        _hits.Clear();
        World.Current.Pointers.FindAt(place, _hits);
        return _hits.Select(hit => hit.Object).FirstOrDefault(hit => !hit.IsWithin(View!.Object));
    }

    private static bool HasDialogBeside(SceneObject? target) => World.Current.Scenes.All<UIClassBase>().Any(view =>
        view.Object.IsActive && view is IDrivenView { IsPresent: true } && target?.IsWithin(view.Object) != true
        && view.GetType().Name.EndsWith("Modal", StringComparison.Ordinal));

    private static SceneObject? Find(string path) => path == "" ? null : new ObjectStage(World.Current).Find(path);

    private static bool IsFadedOut(SceneObject? part)
    {
        while (part is not null && part.Get<CanvasGroup>() is not { Alpha: <= 0 }) part = part.Parent;
        return part is not null;
    }

    private static UIClassBase? ViewOf(SceneObject part) => part.Get<UIClassBase>() ?? part.GetAbove<UIClassBase>();
}
