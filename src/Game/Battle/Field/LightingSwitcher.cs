/*
 * Shows, hides or moves its object to another layer when told whether lighting is on, and shows a
 * substitute while it is off.
 */
namespace Tarnel.Battle;

/// <summary>Something of a stage that is otherwise when lamps give no light.</summary>
public sealed class LightingSwitcher : Component
{
    public enum LightingModeLayer { NotSwitch, Light, ExcludeNearLight }

    [Field] private readonly bool _disableInLightingOFF = false;
    [Field] private readonly LightingModeLayer _layerInLightingON = LightingModeLayer.NotSwitch;

    /// <summary>What stands in for it.</summary>
    [Field] public SceneObject? EnableObjectInLightingOFF { get; set; }

    public void Switch(bool enableLighting)
    {
        // Whether it is hidden and whether it has a substitute are separate settings: either works
        // without the other.
        if (_disableInLightingOFF) Object.ActiveSelf = enableLighting;
        EnableObjectInLightingOFF?.ActiveSelf = !enableLighting;
        if (_layerInLightingON == LightingModeLayer.NotSwitch) return;
        var lit = _layerInLightingON == LightingModeLayer.Light ? Layers.Light : Layers.ExcludeNearLight;
        // Without lighting it takes its parent's layer, or the default one if it has no parent.
        // Everything below it moves along.
        Object.SetLayerRecursively(enableLighting ? lit : Object.Parent?.Layer ?? Layers.Default);
    }
}
