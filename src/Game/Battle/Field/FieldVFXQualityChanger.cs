/*
 * Remembers three switches of quality and applies them to the lights and adornments that the
 * collector finds in the stage. Each Enable method stores its state before passing it on, so
 * SetupQuality can apply all three again later. That happens once at the start, with a fresh
 * search.
 */
namespace Tarnel.Battle;

/// <summary>The three switches that fit a stage's look to the machine.</summary>
public sealed class FieldVFXQualityChanger : Component
{
    [Field] public bool IsEnabledLighting { get; private set; } = true;
    [Field] public bool IsEnableLowSpecMode { get; private set; }
    [Field] public bool IsEnabledFieldVFX { get; private set; } = true;

    private FieldVFXCollector Collector => field ??= Get<FieldVFXCollector>() ?? Object.Add<FieldVFXCollector>();

    /// <summary>Sets all three again as they stand, for what has come into the stage since.</summary>
    public void SetupQuality(bool forceUpdate)
    {
        EnableLighting(IsEnabledLighting);
        EnableLowSpecMode(IsEnableLowSpecMode);
        EnableFieldVFX(IsEnabledFieldVFX, forceUpdate);
    }

    public void EnableLighting(bool enable)
    {
        IsEnabledLighting = enable;
        Collector.SearchGlobalLightingManager()?.EnableLighting(enable);
        // Searched anew each time, so that switchers added since the last call are reached as
        // well.
        foreach (var switcher in Collector.SearchLightingSwitcherList(research: true)) switcher.Switch(enable);
    }

    public void EnableLowSpecMode(bool enable)
    {
        IsEnableLowSpecMode = enable;
        Collector.SearchGlobalLightingManager()?.IsLowSpecMode = enable;
    }

    public void EnableFieldVFX(bool enable, bool forceResearch = false)
    {
        IsEnabledFieldVFX = enable;
        foreach (var effect in Collector.SearchFieldVFXList(forceResearch))
        {
            // The remembered list may hold effects that are gone by now, hence the check. Those
            // not marked for the low mode keep their state whatever the switch says.
            if (effect.Exists() && effect.IsDisableLowSpecMode) effect.Object.ActiveSelf = enable;
        }
    }

    [Spare] public void SwitchLighting() => EnableLighting(!IsEnabledLighting);
    [Spare] public void SwitchLowSpecMode() => EnableLowSpecMode(!IsEnableLowSpecMode);
    [Spare] public void SwitchFieldVFX() => EnableFieldVFX(!IsEnabledFieldVFX);

    protected override void OnStart() => SetupQuality(forceUpdate: true);
}
