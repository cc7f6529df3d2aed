namespace VkoUI;

/// <summary>Has the cells of a list play "In" one after the other, outwards from one of them.</summary>
public sealed class ScrollItemAnimationController : Component
{
    private Routine?[] _routineList = [];

    public enum ItemState { DisableAndVisible, DisableAndInvisible, Enable }

    [Field] public ItemState itemState { get; set; }

    /// <summary>The cell that comes first.</summary>
    [Field] public int index { get; set; }

    /// <summary>Seconds from one cell to the next.</summary>
    [Field] public float delay { get; set; }

    public void SetRoutineList(int length)
    {
        StopRoutines();
        _routineList = new Routine?[length];
    }

    public void SetItemAnimation(ClipPlayer animator, int itemIndex)
    {
        if (itemIndex >= _routineList.Length) Array.Resize(ref _routineList, itemIndex + 1);
        _routineList[itemIndex]?.End();
        if (itemState == ItemState.Enable) _routineList[itemIndex] = StartRoutine(PlayIn(animator, itemIndex));
        else animator.Play(itemState == ItemState.DisableAndVisible ? "Visible" : "Invisible");
    }

    private IEnumerator<Yield> PlayIn(ClipPlayer animator, int itemIndex)
    {
        yield return Yield.Seconds(delay * Math.Abs(index - itemIndex));
        if (animator.Object.ActiveSelf) animator.Play("In");
    }
}
