namespace Tarnel.Engine.Trees;

/// <summary>A field of this type takes a plain value, "$Name" for a parameter, or a calculator in braces.</summary>
public interface ITreeValue<out T>
{
    T Value { get; }
}

/// <summary>A value that a tree shares with whoever runs it: a switch, a number, a text or a scene object.</summary>
public sealed class TreeParameter<T>(T value) : ITreeValue<T>
{
    public T Value { get; set; } = value;
}

/// <summary>Works a value out for the fields of other parts, when they read it.</summary>
public abstract class TreeCalculator<T> : TreePart, ITreeValue<T>
{
    private (bool IsKnown, T Value) _last;

    public T Value
    {
        get
        {
            if (!_last.IsKnown || OnCheckDirty()) _last = (true, OnCalculate());
            return _last.Value;
        }
    }

    /// <summary>Whether its last result is out of date.</summary>
    protected virtual bool OnCheckDirty() => true;

    protected abstract T OnCalculate();
}
