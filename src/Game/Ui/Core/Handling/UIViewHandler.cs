namespace VkoUI;

/// <summary>A background that several screens hold; the last one to let go frees it.</summary>
public interface IBackground
{
    HashSet<IBackground> HandlerCollection { get; }

    /// <summary>Another holder of the same background.</summary>
    IBackground Clone();

    void Destroy();
}

/// <summary>The handler of a view of any class.</summary>
public abstract class UIViewHandler
{
    public enum State { Destroy, Loading, Loaded, Ready, Show, Hide }

    public State currentState { get; private protected set; }

    /// <summary>How many screens have got this very handler from the pool and not given it back.</summary>
    internal int Holders { get; set; }

    public static void SafeDestroy<THandler>(ref THandler? handler) where THandler : UIViewHandler
    {
        var held = handler;
        handler = null;
        held?.Destroy();
    }

    [Spare] public static void SafeDestroyAll<THandler>(ref THandler[]? handlers) where THandler : UIViewHandler?
    {
        var held = handlers ?? [];
        handlers = null;
        foreach (var handler in held) handler?.Destroy();
    }

    public static void LogVerbose(ref LogText<UILogger> message)
    {
        if (message.IsWanted) UILogger.Log($"<color=yellow>{message.ToString()}</color>");
    }

    public bool IsReady() => currentState > State.Loaded;
    [Spare] public bool IsLoading() => currentState == State.Loading;

    /// <summary>Gives it back: the view goes with its last holder, unless the pool keeps it.</summary>
    public abstract void Destroy();

    /// <summary>Destroys the view whoever holds it.</summary>
    public abstract void DestroyView();

    public abstract void UnloadLoader();
}
