namespace Tarnel.Engine.Ui;

/// <summary>Toggles of which at most one is on; the player can only switch to another one.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> _toggles = [];

    public Toggle? Current => _toggles.Find(static t => t.IsOn);

    internal void Add(Toggle toggle)
    {
        _toggles.Add(toggle);
        if (toggle.IsOn) SwitchOthersOff(toggle, silent: true);
    }

    internal void Remove(Toggle toggle) => _toggles.Remove(toggle);

    /// <summary>Whether this toggle has to stay on, because no other one is.</summary>
    internal bool Keeps(Toggle toggle) => !_toggles.Exists(t => t != toggle && t.IsOn);

    internal void SwitchOthersOff(Toggle toggle, bool silent)
    {
        foreach (var other in _toggles.ToArray())
        {
            if (other == toggle || !other.IsOn) continue;
            if (silent) other.SetSilently(false);
            else other.IsOn = false;
        }
    }
}
