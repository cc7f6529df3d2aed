namespace VkoUI;

/// <summary>What all lists and carousels do with their cells.</summary>
internal static class Cells
{
    /// <summary>A hidden copy of the template, named "cell" and its number.</summary>
    public static TItem Copy<TItem>(TItem template, SceneObject parent, int number) where TItem : Component
    {
        template.SetActive(false);
        var copy = template.Object.Copy(parent, active: false);
        copy.Name = $"cell{number}";
        return copy.Get<TItem>()!;
    }

    public static void Set<TData>(Component cell, TData data)
    {
        if (cell is not IPart<TData> part)
            throw new InvalidOperationException($"{cell} has no Set for a {typeof(TData)}");
        part.Set(data);
    }

    /// <summary>Keeps the next record of a cell from inheriting the actions of the last.</summary>
    public static void ForgetRecord(SceneObject cell)
    {
        cell.Get<XIUIButton>()?.ForgetRecords();
        for (var i = 0; i < cell.Children.Count; i++) ForgetRecord(cell.Children[i]);
    }

    public static List<XIUIButton> ButtonsOf(IEnumerable<Component> cells) =>
        [.. cells.OfType<IHasButtons>().SelectMany(cell => cell.GetButtons())];

    /// <summary>Takes the placing of its children away from the layout components of an object.</summary>
    public static void StopLayout(SceneObject container)
    {
        if (container.Get<LayoutGroup>() is { } group) group.Enabled = false;
        if (container.Get<SizeFitter>() is { } fitter) fitter.Enabled = false;
    }

    /// <summary>The remainder that is never negative.</summary>
    public static int Wrap(int number, int count) => (number % count + count) % count;
}
