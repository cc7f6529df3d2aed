namespace Tarnel;

/// <summary>An action that does nothing, to stand where none is given.</summary>
public static class EmptyAction
{
    public static readonly Action Instance = static () => { };
}

public static class EmptyAction<T>
{
    public static readonly Action<T> Instance = static _ => { };
}

public static class EmptyAction<T1, T2>
{
    public static readonly Action<T1, T2> Instance = static (_, _) => { };
}

public static class EmptyAction<T1, T2, T3>
{
    public static readonly Action<T1, T2, T3> Instance = static (_, _, _) => { };
}

public static class EventActionUtility
{
    /// <summary>Drops all who listen.</summary>
    public static void Dispose<T>(ref T? action) where T : Delegate => action = null;
}
