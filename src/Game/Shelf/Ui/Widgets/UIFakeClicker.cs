namespace VkoUI;

public static class UIFakeClicker
{
    /// <summary>Clicks what lies at a place of the screen, if that belongs to the target.</summary>
    public static bool Click(RectTransform target, Vector2 position)
    {
        var hits = new List<PointerHit>();
        target.Object.World.Pointers.FindAt(position, hits);
        if (hits.Count == 0) return false;

        var chain = new List<SceneObject>();
        for (var at = hits[0].Object; at is not null; at = at.Parent) chain.Add(at);
        if (!chain.Contains(target.Object)) return false;

        var click = new PointerEvent(0, position) { PressPosition = position, Over = chain[0], ClickCount = 1 };
        var handlers = chain.Select(HandlersOn).FirstOrDefault(found => found.Length > 0) ?? [];
        foreach (var handler in handlers) handler.OnPointerClick(click);
        return true;
    }

    private static IPointerClick[] HandlersOn(SceneObject node) =>
        [.. node.Components.Where(component => component.IsRunning).OfType<IPointerClick>()];
}
