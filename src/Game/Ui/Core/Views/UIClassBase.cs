using Tarnel.Engine.Driving;

namespace VkoUI;

/// <summary>
/// The base of every view and modal: it comes in, goes out and is removed, and takes no touches meanwhile.
/// </summary>
public abstract class UIClassBase : PartOwner, IDisposable, IDrivenView
{
    private readonly DisposableContainer _disposables = new();
    private Action? _inAnimationFinish;
    private Action? _outAnimationFinish;
    private Action<Action?>? _objectDestroyAction;
    private Func<bool>? _isAnimationEnd;
    private bool _isTouchEnable = true;
    private bool _isOut;

    [Field] private bool _autoTouchEnableChange = true;

    public static event Action<UIClassBase>? onIn { add => Shared.In += value; remove => Shared.In -= value; }
    public static event Action<UIClassBase>? onOut { add => Shared.Out += value; remove => Shared.Out -= value; }
    public static event Action<UIClassBase>? onDisable { add => Shared.Off += value; remove => Shared.Off -= value; }

    public Action? onEnabled { get; set; }

    /// <summary>Takes the place of the whole removal; it gets the callback.</summary>
    public Action<Action?>? OverrideRemoveAction { get; set; }

    /// <summary>Whether it fades in and out by itself where its document has no clip for that.</summary>
    [Field] public bool UsesDefaultMotion { get; set; } = true;

    public bool isInAnimationFinish { get; private set; }
    public bool isOutAnimationFinish { get; private set; }
    public bool isPlayingInOutAnimation => animationModule.isPlaying;

    public ClipPlayer? animator => Get<ClipPlayer>();
    public CanvasGroup canvasGroup => field ??= Object.GetOrAdd<CanvasGroup>();

    bool IDrivenView.IsShown => IsSeen && !_isOut && !isPlayingInOutAnimation && (isInAnimationFinish || HasEntity);
    bool IDrivenView.IsPresent => IsSeen && (!_isOut || isPlayingInOutAnimation);

    [Field]
    protected InOutAnimationModule animationModule
    {
        get => field.BoundTo(this);
        private set;
    } = new();

    [Field] protected TriggerAnimationModule triggerAnimationModule { get; private set; } = new();

    private static Events Shared => World.Current.Only<Events>();

    private bool IsSeen => canvasGroup.Alpha > 0;

    public override void In()
    {
        animationModule.EndOut();
        BlockTouch();
        (isInAnimationFinish, isOutAnimationFinish, _isOut) = (false, false, false);
        Object.ActiveSelf = true;
        animationModule.In();
        triggerAnimationModule.In();
        Shared.In?.Invoke(this);
    }

    public virtual void Out()
    {
        animationModule.EndIn();
        BlockTouch();
        _isOut = true;
        animationModule.Out();
        triggerAnimationModule.Out();
        Shared.Out?.Invoke(this);
    }

    public virtual void InAnimationFinish()
    {
        canvasGroup.BlocksTouches = _isTouchEnable;
        isInAnimationFinish = true;
        _inAnimationFinish?.Invoke();
    }

    public void OutAnimationFinish()
    {
        isOutAnimationFinish = true;
        _outAnimationFinish?.Invoke();
    }

    /// <summary>Runs it at once where the view has come in; else at the end of this and every later In.</summary>
    public void AddInAnimationFinishCallBack(Action action)
    {
        if (isInAnimationFinish) action();
        else _inAnimationFinish += action;
    }

    public void AddOutAnimationFinishCallBack(Action action)
    {
        if (isOutAnimationFinish) action();
        else _outAnimationFinish += action;
    }

    public void RemoveInAnimationFinishCallBack(Action action) => _inAnimationFinish -= action;
    public void RemoveOutAnimationFinishCallBack(Action action) => _outAnimationFinish -= action;

    /// <summary>Ends when the view has come in; cancelled where it is destroyed before.</summary>
    public Task WaitInAnimation() => Wait.Until(() => isInAnimationFinish, Object.Lifetime);

    public Task WaitOutAnimation() => Wait.Until(() => isOutAnimationFinish || IsDestroyed);

    /// <summary>Says whether it takes touches while at rest, and applies that at once.</summary>
    public virtual void SetTouchEnable(bool isEnabled) => canvasGroup.BlocksTouches = _isTouchEnable = isEnabled;

    [Spare] public virtual void AutoTouchEnableChange(bool isEnabled) => _autoTouchEnableChange = isEnabled;

    public void SetInAnimationStateName(string name) => animationModule.inAnimationStateName = name;
    public void SetOutAnimationStateName(string name) => animationModule.outAnimationStateName = name;

    /// <summary>For events of clips.</summary>
    [Spare] public virtual void AnimationFunction(int num) { }

    /// <summary>Has it disposed with the view.</summary>
    public void AddDisposable(IDisposable disposable) => _disposables.Add(disposable);

    /// <summary>Takes the place of destroying the object at the end of a removal; it gets the callback.</summary>
    public void SetObjectDestroyAction(Action<Action?> objectDestroyAction) =>
        _objectDestroyAction = objectDestroyAction;

    /// <summary>Lets a removal wait for a condition before the view goes out.</summary>
    public void SetObjectDestroyAction(Func<bool> isAnimationEndFunc) => _isAnimationEnd = isAnimationEndFunc;

    /// <summary>Plays it out, where it is shown, and destroys it.</summary>
    public virtual void Remove(Action? callBack = null)
    {
        if (IsDestroyed) callBack?.Invoke();
        else if (OverrideRemoveAction is { } remove) remove(callBack);
        else if (Object.ActiveSelf) AnimationRemove(callBack).Forget($"Removing {this}");
        else DestroyObject(callBack);
    }

    public virtual void Dispose() => Remove();

    /// <summary>Its handler shows it again without playing it in: what the default motion hid comes back.</summary>
    internal void Reveal()
    {
        if (_isOut && animationModule.UndoDefaultOut()) _isOut = false;
    }

    /// <summary>With a new record it comes in again.</summary>
    protected override void SetParts(object? record) => animationModule.IsIn = false;

    protected virtual async Task AnimationRemove(Action? callBack)
    {
        if (_isAnimationEnd is { } hasEnded) await Wait.Until(() => IsDestroyed || hasEnded());
        if (!IsDestroyed)
        {
            var gone = new TaskCompletionSource();
            Action finish = () => gone.TrySetResult();
            _outAnimationFinish += finish;
            Out();
            await gone.Task;
            _outAnimationFinish -= finish;
        }
        if (IsDestroyed) callBack?.Invoke();
        else DestroyObject(callBack);
    }

    protected override void OnCreate()
    {
        _ = canvasGroup;
        Object.GetOrAdd<ViewGrowth>();
    }

    protected override void OnEnable()
    {
        if (_autoTouchEnableChange) canvasGroup.BlocksTouches = _isTouchEnable;
        onEnabled?.Invoke();
    }

    protected override void OnStart() => animationModule.Start();
    protected override void OnDisable() => Shared.Off?.Invoke(this);
    protected override void OnDestroy() => _disposables.Dispose();

    private void BlockTouch()
    {
        if (_autoTouchEnableChange) canvasGroup.BlocksTouches = false;
    }

    private void DestroyObject(Action? callBack)
    {
        if (_objectDestroyAction is { } destroy)
        {
            destroy(callBack);
            return;
        }
        Object.Destroy();
        callBack?.Invoke();
    }

    private sealed class Events
    {
        public Action<UIClassBase>? In, Out, Off;
    }
}
