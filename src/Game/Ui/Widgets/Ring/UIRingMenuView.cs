namespace VkoUI;

/// <summary>The first screen of a house of the village: a ring of its menus before the field.</summary>
public abstract partial class UIRingMenuView : UIScriptedView
{
    [Part] public readonly XIUITopMenuCircleSelector circleSelector;

    /// <param name="isLocked">Is asked with each button's item type.</param>
    public void UpdateLocks(Func<int, bool> isLocked)
    {
        foreach (var button in Object.GetBelow<XIUITopMenuCircleButton>().Where(button => button.HasEntity))
        {
            button.entity.isLock = isLocked(button.entity.itemType);
            button.Set(button.entity);
        }
    }
}
