using System.Runtime.CompilerServices;

namespace VkoUI;

/// <summary>Shows one of several frames, chosen by its number, by its name or by a value of an enumeration.</summary>
public abstract class XIUIFrameBase : XIUIData, IPart<int>
{
    /// <summary>The number of the frame that is shown; what was asked for, or -1, where none is.</summary>
    [Field] private int _num;

    [Field] private string _label = "";

    public int Num { get => _num; set => Set(value); }

    /// <summary>The name of the frame that is shown; empty where none is.</summary>
    public string Label { get => _label; set => Set(value); }

    protected bool HasBeenSet { get; private set; }

    protected abstract int Count { get; }

    public void Set(int index)
    {
        if (!HasBeenSet || index != _num) ChangeByIndex(index);
    }

    public void Set(string? label)
    {
        if (!HasBeenSet || label != _label) ChangeByLabel(label);
    }

    /// <summary>The first frame is for false, the second for true.</summary>
    public void Set(bool isOn) => SetEnum(isOn ? 1 : 0);

    public void Set<TEnum>(TEnum value) where TEnum : struct, Enum =>
        SetEnum(Unsafe.SizeOf<TEnum>() == sizeof(int) ? Unsafe.As<TEnum, int>(ref value) : Convert.ToInt32(value));

    /// <summary>Shows the frame even where it is the present one.</summary>
    public void SetEnum(int index) => ChangeByIndex(index);

    public void ChangeByIndex(int index)
    {
        HasBeenSet = true;
        (_num, _label) = (index, index >= 0 && index < Count ? NameOf(index) : "");
        for (var i = 0; i < Count; i++) Show(i, i == index);
        OnChanged();
    }

    /// <summary>Shows all frames of that name.</summary>
    public void ChangeByLabel(string? label)
    {
        HasBeenSet = true;
        (_num, _label) = (-1, "");
        for (var i = 0; i < Count; i++)
        {
            var matches = NameOf(i) == label;
            if (matches) (_num, _label) = (i, label!);
            Show(i, matches);
        }
        OnChanged();
    }

    protected abstract string NameOf(int index);

    protected virtual void Show(int index, bool isShown) { }

    protected virtual void OnChanged() { }
}
