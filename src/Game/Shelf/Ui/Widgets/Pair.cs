namespace VkoUI;

/// <summary>Two values that all who hold the pair can change.</summary>
public sealed class Pair<T1, T2>(T1 first = default!, T2 second = default!)
{
    public T1 first = first;
    public T2 second = second;
}
