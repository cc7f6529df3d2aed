/*
 * Starts and resets the view's movement through its animation controller, and passes the
 * controller's finished events on to the entity.
 */
namespace VkoUI;

/// <summary>A view that a script brings in and takes away.</summary>
public abstract partial class UIScriptedView : UIClassBase
{
    [Field] protected readonly UIScriptInOutBase _animationController;

    public bool isAnimation => _animationController.isAnimation;

    public void ResetAnimation() => _animationController.Wait();

    public void StartInAnimation()
    {
        // A request during a movement is dropped, not queued.
        if (!isAnimation) _animationController.In();
    }

    public void StartOutAnimation()
    {
        if (!isAnimation) _animationController.Out();
    }

    protected override void OnFirstSet()
    {
        _animationController.Initialize(true);
        // The entity's callback is read when the event fires, so one assigned after this still
        // gets called.
        _animationController.onFinishedIn += () => entity.onFinishedIn?.Invoke();
        _animationController.onFinishedOut += () => entity.onFinishedOut?.Invoke();
    }

    public partial class Entity
    {
        public Action? onFinishedIn, onFinishedOut;
    }
}
