namespace Pelk.Animation;

/// <summary>Shows the objects of one pattern and hides those of all others.</summary>
public sealed class PatternActiveSwitcher : Component
{
    [Field] private readonly List<Pattern> _patterns = [];
    [Field] private readonly bool _lowerThanIndexAlsoActive = false;
    [Field] private string _currentKey = "Default";

    private Routine? _hiding;

    [Field] public int currentIndex { get; private set; }

    [Spare] public void SetKey(string key) => _currentKey = key;
    public void SetIndex(int index) => Switch(_currentKey, index);

    /// <param name="index">Counts the patterns of that key. One that there isn't changes nothing.</param>
    /// <param name="delay">Seconds for which the others stay; -1 hides them at once.</param>
    public void Switch(string key, int index, float delay = -1)
    {
        (_currentKey, currentIndex) = (key, index);
        var set = _patterns.FindAll(pattern => pattern.Key == key);
        if (index < 0 || index >= set.Count) return;
        var shown = set[(_lowerThanIndexAlsoActive ? 0 : index)..(index + 1)].SelectMany(one => one.Shows).ToList();
        shown.ForEach(part => part.ActiveSelf = true);
        _hiding?.End();
        if (delay < 0 || !Object.IsActive) HideAllBut(shown);
        else _hiding = StartRoutine(NonActiveObjectRoutine(shown, delay));
    }

    protected override void OnCreate() => SetIndex(currentIndex);

    private IEnumerator<Yield> NonActiveObjectRoutine(List<SceneObject> shown, float delay)
    {
        yield return Yield.Seconds(delay);
        HideAllBut(shown);
    }

    private void HideAllBut(List<SceneObject> shown)
    {
        foreach (var part in _patterns.SelectMany(pattern => pattern.Shows).Except(shown)) part.ActiveSelf = false;
    }

    public sealed class Pattern
    {
        [Field] public string Key { get; set; } = "Default";
        [Field] public List<SceneObject> Shows { get; set; } = [];
    }
}
