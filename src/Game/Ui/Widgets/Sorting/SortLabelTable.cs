using static VkoUI.UIConstant;

namespace VkoUI;

/// <summary>The words for the keys and orders of lists. What it lacks reads as empty.</summary>
public sealed class SortLabelTable
{
    [Field] public List<SortLabelData<SortKey>> sortKeyList { get; set; } = [];
    [Field] public List<SortLabelData<SortOrder>> sortOrderList { get; set; } = [];

    public string LabelBySortKey(SortKey key) => Label(sortKeyList, key);
    [Spare] public string LabelBySortOrder(SortOrder order) => Label(sortOrderList, order);

    /// <summary>Both in one, as after "Stars" a German writes "absteigend" and a Frenchman ", décroissant".</summary>
    public string LabelOf(SortKey key, SortOrder order) =>
        LocalizeTranslator.Translate($"List.Sorted.{order}", LabelBySortKey(key));


    private static string Label<T>(List<SortLabelData<T>> rows, T key) where T : struct, Enum =>
        rows.Find(row => row.key.Equals(key)) is { } found ? LocalizeTranslator.Translate(found.label) : "";

    public sealed record SortLabelData<T>(T key, string label);
}
