using Tarnel.Engine.Figures;

namespace Tarnel;

public interface ISubmitMaterial
{
    void Submit(Material material);
}

/// <summary>
/// Changes the looks of all on and below its object at once, and of nothing else that shares their materials.
/// </summary>
public sealed class MaterialManager : Component
{
    /// <summary>Made at the first change. Graphics that shared a material share its copy.</summary>
    private List<Material> Materials => field ??= CreateInstances();

    private List<Model> Models => field ??= [.. Object.GetBelow<Model>()];

    public void SetFloat(string name, float value) => ForeachMaterials(material => material.Set(name, value));
    public void SetColor(string name, Color color) => ForeachMaterials(material => material.Set(name, color));
    public void SubmitMaterials(ISubmitMaterial setting) => ForeachMaterials(setting.Submit);
    public void ForeachMaterials(Action<Material> action) => Materials.ForEach(action);

    public void SetColorScale(float r, float g, float b) => Models.ForEach(model => model.Tint = new Color(r, g, b));
    public void SetAlphaScale(float a) => Models.ForEach(model => model.Alpha = a);

    private List<Material> CreateInstances()
    {
        var copies = new Dictionary<Material, Material>();
        foreach (var graphic in Object.GetBelow<Graphic>())
        {
            if (graphic.Material is not { } shared) continue;
            copies.TryAdd(shared, new Material(shared));
            graphic.Material = copies[shared];
        }
        return [.. copies.Values];
    }
}
