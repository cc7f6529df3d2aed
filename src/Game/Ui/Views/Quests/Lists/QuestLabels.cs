namespace VkoUI;

internal static class QuestLabels
{
    /// <summary>For texts that stand on a plate of their own, which is their parent: without words it goes.</summary>
    public static void HideEmpty(params ReadOnlySpan<XIUIText> texts)
    {
        foreach (var text in texts) text.Object.Parent!.ActiveSelf = !string.IsNullOrEmpty(text.Text);
    }

    /// <summary>Shows a sign for each number, as far as there are places.</summary>
    public static void ShowSigns(XIUIImageChanger[] places, List<int> numbers)
    {
        foreach (var (i, place) in places.Index())
        {
            place.Object.ActiveSelf = i < numbers.Count;
            if (i < numbers.Count) place.Set(numbers[i]);
        }
    }
}
