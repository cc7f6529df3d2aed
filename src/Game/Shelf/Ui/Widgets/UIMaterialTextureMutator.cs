/*
 * Writes scale and offset together as the tiling of the texture called PropertyName. Changing
 * either one marks the graphic through the base class, and the unchanged one is written again with
 * it.
 */
namespace VkoUI;

/// <summary>Changes how often a texture repeats, and where it begins.</summary>
public sealed class UIMaterialTextureMutator : UIMaterialMutator
{
    [Field] public Vector2 TextureScale { get; set => Change(ref field, value); } = Vector2.One;
    [Field] public Vector2 TextureOffset { get; set => Change(ref field, value); }

    public void SetScale(Vector2 scale) => TextureScale = scale;
    public void SetOffset(Vector2 offset) => TextureOffset = offset;

    protected override void ModifyMaterial(Material material) =>
        material.SetTiling(PropertyName, TextureScale, TextureOffset);
}
