/*
 * Stores a number and a vector side by side, and PropertyType decides which of them ModifyMaterial
 * writes. Set stores its value without switching the type, so a vector set while the type is FLOAT
 * does not reach the material.
 */
namespace VkoUI;

/// <summary>Changes a number, or a vector such as a colour.</summary>
public sealed class UIMaterialPropertyMutator : UIMaterialMutator
{
    public enum MutatorType { FLOAT, VECTOR4 }

    [Field] public MutatorType PropertyType { get; set => Change(ref field, value); }
    [Field] public Vector4 VectorProperty { get; set => Change(ref field, value); }
    [Field] public float FloatProperty { get; set => Change(ref field, value); }

    public void Set(Vector4 vector) => VectorProperty = vector;
    public void Set(float value) => FloatProperty = value;

    protected override void ModifyMaterial(Material material)
    {
        if (PropertyType == MutatorType.FLOAT) material.Set(PropertyName, FloatProperty);
        else material.Set(PropertyName, VectorProperty);
    }
}
