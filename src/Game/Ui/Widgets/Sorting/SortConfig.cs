using static VkoUI.UIConstant;

namespace VkoUI;

/// <summary>The order of a list. With a base name it is kept, and shared by all lists of that name.</summary>
public sealed class SortConfig : PrefsRepository
{
    private readonly string? _baseName;
    private SortKey _key;
    private SortOrder _order;

    public SortConfig(string? baseName, SortKey key, SortOrder order)
    {
        _baseName = baseName;
        _key = IsKept ? (SortKey)GetInt(KeyName, (int)key) : key;
        _order = IsKept ? (SortOrder)GetInt(OrderName, (int)order) : order;
    }

    public string KeyName => _baseName + "SortKey";
    public string OrderName => _baseName + "SortOrder";
    public SortKey Key { get => _key; set => Keep(KeyName, (int)(_key = value)); }
    public SortOrder Order { get => _order; set => Keep(OrderName, (int)(_order = value)); }

    private bool IsKept => !string.IsNullOrEmpty(_baseName);

    private void Keep(string name, int value)
    {
        if (IsKept) SetInt(name, value);
    }
}
