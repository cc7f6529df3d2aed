namespace VkoUI;

/// <summary>Plays a view in or out and calls back once.</summary>
public static class UIClassBaseExtensions
{
    [Spare] public static void InWithAnimation(this UIClassBase view, Action? onCompleted = null)
    {
        // Only In forgets that the last one has ended.
        view.In();
        view.AddInAnimationFinishCallBack(Once);

        void Once()
        {
            view.RemoveInAnimationFinishCallBack(Once);
            onCompleted?.Invoke();
        }
    }

    public static void OutWithAnimation(this UIClassBase view, Action? onCompleted = null)
    {
        view.AddOutAnimationFinishCallBack(Once);
        view.Out();

        void Once()
        {
            view.RemoveOutAnimationFinishCallBack(Once);
            onCompleted?.Invoke();
        }
    }
}
