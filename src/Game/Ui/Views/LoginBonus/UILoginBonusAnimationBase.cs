namespace VkoUI;

/// <summary>A breath, the stamping, another breath. A card without a stamp for today comes to its end too.</summary>
public abstract class UILoginBonusAnimationBase : UIScriptInOutBase, INeedsParts
{
    [Field] private float _waitForInTime = 0.5f;
    [Field] private float _waitForInLoopTime = 0.5f;

    protected abstract IEnumerable<Yield> Stamp();

    protected sealed override IEnumerator<Yield> DoIn()
    {
        DoWait();
        yield return Yield.Seconds(_waitForInTime);
        foreach (var wait in Stamp()) yield return wait;
        yield return Yield.Seconds(_waitForInLoopTime);
        FinishedAnimation();
    }

    protected sealed override IEnumerator<Yield> DoOut()
    {
        DoWait();
        yield return Yield.NextFrame;
        FinishedAnimation();
    }
}
