namespace Tarnel.Battle;

/// <summary>Finds what the switches of quality work on, anywhere in its stage and also where it is hidden.</summary>
public sealed class FieldVFXCollector : Component
{
    private readonly List<FieldVFX> _fieldVFXList = [];
    private readonly List<LightingSwitcher> _lightingSwitcherList = [];

    public IReadOnlyList<FieldVFX> SearchFieldVFXList(bool research) => Search(_fieldVFXList, research);

    public IReadOnlyList<LightingSwitcher> SearchLightingSwitcherList(bool research) =>
        Search(_lightingSwitcherList, research);

    public GlobalLightingManager? SearchGlobalLightingManager() =>
        Object.Find("Lighting")?.Get<GlobalLightingManager>();

    private List<T> Search<T>(List<T> known, bool research) where T : Component
    {
        if (!research && known.Count > 0) return known;
        known.Clear();
        known.AddRange((Object.Parent ?? Object).GetBelow<T>());
        return known;
    }
}
