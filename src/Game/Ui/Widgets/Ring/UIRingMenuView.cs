namespace VkoUI;

/// <summary>The first screen of a house of the village: a ring of its menus before the field.</summary>
public abstract class UIRingMenuView : UIClassBase
{
    [Field] protected readonly UIRingMenuAnimation _animationController = null!;

    public bool isAnimation => _animationController.isAnimation;

    public void ResetAnimation() => _animationController.Wait();

    public void StartInAnimation()
    {
        if (!isAnimation) _animationController.In();
    }

    public void StartOutAnimation()
    {
        if (!isAnimation) _animationController.Out();
    }

    /// <param name="isLocked">Is asked with each button's item type.</param>
    public void UpdateLocks(Func<int, bool> isLocked)
    {
        foreach (var button in Object.GetBelow<XIUITopMenuCircleButton>().Where(button => button.HasEntity))
        {
            button.entity.isLock = isLocked(button.entity.itemType);
            button.Set(button.entity);
        }
    }

    protected abstract void OnFinishedIn();
    protected abstract void OnFinishedOut();

    protected override void OnFirstSet()
    {
        _animationController.Initialize(true);
        _animationController.onFinishedIn += OnFinishedIn;
        _animationController.onFinishedOut += OnFinishedOut;
    }
}
