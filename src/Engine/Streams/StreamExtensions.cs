namespace Tarnel.Engine;

public static class StreamExtensions
{
    /// <summary>Disposes a subscription, or anything else, when the object is destroyed.</summary>
    public static T AddTo<T>(this T disposable, SceneObject owner) where T : IDisposable
    {
        owner.Lifetime.UnsafeRegister(static owned => ((IDisposable)owned!).Dispose(), disposable);
        return disposable;
    }

    public static T AddTo<T>(this T disposable, Component owner) where T : IDisposable =>
        disposable.AddTo(owner.Object);
}
