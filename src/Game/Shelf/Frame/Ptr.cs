/*
 * Runs a function on a reference that may be null: C throws then, Safe gives the default value.
 */
namespace Tarnel;

/// <summary>Calls on what may be missing.</summary>
public static class Ptr
{
    public static R C<T, R>(string? errorMessage, T? pointer, Func<T, R> action) where T : class =>
        action(pointer ?? throw new InvalidOperationException($"{typeof(T).FullName}型のポインターがnullです。{errorMessage}"));

    /// <summary>
    /// For a value type the default isn't null: a function that returns int gives 0.
    /// </summary>
    public static R? Safe<T, R>(T? pointer, Func<T, R> action) where T : class =>
        pointer is null ? default : action(pointer);
}

public static class FuncUtility
{
    /// <summary>
    /// Asks f anew at each call.
    /// </summary>
    public static Func<bool> Not(Func<bool> f) => () => !f();
}
