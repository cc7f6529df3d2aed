namespace VkoUI;

/// <summary>A coming or going that is finished when all of its movements are.</summary>
public abstract class UITopMenuCircleAnimation : UIScriptInOutBase
{
    private int _open;

    protected abstract int Movements { get; }

    /// <summary>One movement has finished.</summary>
    internal void Count()
    {
        if (--_open == 0) FinishedAnimation();
    }

    protected abstract void Begin(bool isIn);

    protected override void OnInitialize(bool isNormalInit) => _isDisableTransitSameInOut = true;

    protected sealed override IEnumerator<Yield> DoIn() => Move(isIn: true);
    protected sealed override IEnumerator<Yield> DoOut() => Move(isIn: false);

    private IEnumerator<Yield> Move(bool isIn)
    {
        // The beginning counts as one, so that a ring without entries finishes too.
        _open = Movements + 1;
        Begin(isIn);
        Count();
        yield break;
    }
}
