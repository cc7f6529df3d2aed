/*
 * Notes the part's resting position and size once, so that Wait can put it back there whatever a
 * movement did to it. Subclasses supply the routines and can place the part relative to that
 * position.
 */
namespace VkoUI;

/// <summary>Moves one part, which is clear and takes no touches while it waits or has gone.</summary>
public abstract class UIPartsInOutBase : UIScriptInOutBase
{
    /// <summary>Its own object unless another is named.</summary>
    [Field] protected CanvasGroup _target = null!;

    protected RectTransform _targetTransform = null!;
    protected Vector2 _initPosition;
    protected Vector2 _initSize;

    public override void Initialize(bool isNormalInit)
    {
        if (_targetTransform is null)
        {
            _target ??= Object.GetOrAdd<CanvasGroup>();
            _targetTransform = _target.Object.Rect;
            (_initPosition, _initSize) = (_targetTransform.AnchoredPosition, _targetTransform.SizeDelta);
        }
        // The first call runs Wait from the base, which already needs the fields filled above.
        base.Initialize(isNormalInit);
    }

    public override void Wait()
    {
        Initialize(false);
        (_target.Alpha, _target.BlocksTouches) = (0, false);
        (_targetTransform.AnchoredPosition, _targetTransform.SizeDelta) = (_initPosition, _initSize);
        base.Wait();
    }

    public override void In()
    {
        Initialize(false);
        _target.BlocksTouches = true;
        base.In();
    }

    public override void FinishedAnimation()
    {
        // The base turns OUT into OUT_LOOP, so the state has to be read before it.
        if (state == State.OUT) _target.BlocksTouches = false;
        base.FinishedAnimation();
    }
}
