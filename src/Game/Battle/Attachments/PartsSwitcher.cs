namespace Tarnel.Battle;

/// <summary>Shows one of several sets of a figure's parts, the first from the beginning.</summary>
public sealed class PartsSwitcher : Component
{
    [Field] public List<SceneObject> PartsObjects { get; set; } = [];

    /// <summary>The number of the set that each of the objects belongs to.</summary>
    [Field] public List<int> PartsIndex { get; set; } = [];

    public void Show(int index)
    {
        if (PartsObjects.Count != PartsIndex.Count) return;
        foreach (var part in PartsObjects) part.ActiveSelf = false;
        for (var i = 0; i < PartsObjects.Count; i++)
        {
            if (PartsIndex[i] == index) PartsObjects[i].ActiveSelf = true;
        }
    }

    public void ShowAll()
    {
        foreach (var part in PartsObjects) part.ActiveSelf = true;
    }

    protected override void OnCreate() => Show(0);
}
