using R3;

namespace VkoUI;

/// <summary>Small helpers of views.</summary>
public static class Utils
{
    public static Action CallOnce(Action? action) => () => Interlocked.Exchange(ref action, null)?.Invoke();

    public static Action<T> CallOnce<T>(Action<T>? action) =>
        value => Interlocked.Exchange(ref action, null)?.Invoke(value);

    /// <summary>Calls after so many seconds, unless the answer is disposed or the object destroyed before.</summary>
    public static IDisposable Wait(float waitTime, Action onNextCallback, SceneObject owner) =>
        Observable.Timer(TimeSpan.FromSeconds(waitTime)).Subscribe(_ => onNextCallback()).AddTo(owner);

    /// <summary>The same after so many frames.</summary>
    public static IDisposable Wait(int waitFrame, Action onNextCallback, SceneObject owner) =>
        Observable.TimerFrame(waitFrame).Subscribe(_ => onNextCallback()).AddTo(owner);

    /// <summary>Where a point in space appears within a rectangle.</summary>
    public static Vector3 WorldToScreenSpaceCamera(Camera worldCamera, RectTransform canvas, Vector3 worldPosition) =>
        new(canvas.FromPicture(worldCamera.WorldToScreen(worldPosition).AsVector2()), 0);

    public static Vector2 ConvertLocalPosition(RectTransform target, Vector2 screenPosition) =>
        target.FromPicture(screenPosition);

    public static void LogWithTime(string message) =>
        UILogger.Log(FormattableString.Invariant($"{World.Current.Clock.Time:n5} :{message}"));

    /// <summary>Empty where there is no such message.</summary>
    public static string GetTranslation(string term) =>
        LocalizeTranslator.Translate(term) is var text && text != term ? text : "";
}
