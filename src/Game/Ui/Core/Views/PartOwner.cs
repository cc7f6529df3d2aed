namespace VkoUI;

/// <summary>What views and composite parts share: a record that is handed out to their parts.</summary>
public abstract class PartOwner : Component, INeedsParts, IHasButtons
{
    private object? _empty;

    /// <summary>Whether the last Set was given a record.</summary>
    public bool HasEntity => Record is not null;

    public RectTransform rectTransform => Object.Rect;

    internal object? Record { get; private set; }

    /// <summary>How often it has been set.</summary>
    internal int SetCount { get; private set; }

    /// <summary>Runs when all parts have their values.</summary>
    public virtual void OnSet() { }

    public virtual void In() { }

    /// <summary>Its buttons and those of its parts, in the order declared.</summary>
    public virtual List<XIUIButton> GetButtons() => [];

    /// <summary>For what is wired up once: runs before the first <see cref="OnSet"/>, also while hidden.</summary>
    protected virtual void OnFirstSet() { }

    protected virtual void SetParts(object? record) { }

    /// <summary>What the generated Set does; one that is written by hand calls it.</summary>
    protected void SetRecord(object? record)
    {
        Record = record;
        SetParts(record);
        if (SetCount++ == 0) OnFirstSet();
        OnSet();
    }

    protected T RecordAs<T>() where T : class, new() => Record as T ?? _empty as T ?? (T)(_empty = new T());
}
