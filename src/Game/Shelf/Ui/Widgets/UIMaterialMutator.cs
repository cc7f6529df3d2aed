/*
 * Works on a copy of the graphic's material, so others that share the base material keep their
 * look. Setters only store a value and mark the graphic as changed; the value is written when
 * GetModifiedMaterial is called, through the subclass's ModifyMaterial.
 */
namespace VkoUI;

/// <summary>Changes one value of the material of the graphic on its object, for that graphic alone.</summary>
public abstract class UIMaterialMutator : Component, IMaterialModifier
{
    private Material? _materialInstance;

    [Field] public string PropertyName { get; set => Change(ref field, value); } = "";

    public Graphic? graphic => field ??= Object?.Get<Graphic>();

    public virtual Material GetModifiedMaterial(Material baseMaterial)
    {
        if (!Object.IsActive || !baseMaterial.Has(PropertyName)) return baseMaterial;
        // The copy is reused while the base stays the same; another base, or none copied yet,
        // makes a new one.
        if (_materialInstance?.Basis != baseMaterial) _materialInstance = new Material(baseMaterial);
        ModifyMaterial(_materialInstance);
        return _materialInstance;
    }

    public virtual void UpdateValue() => graphic?.MarkChanged();

    /// <summary>Forgets what it wrote under another name.</summary>
    public void UpdateProperty()
    {
        // Values written under the former PropertyName would stay in the copy, so the next request
        // has to start from a new one.
        _materialInstance = null;
        UpdateValue();
    }

    protected abstract void ModifyMaterial(Material material);

    protected override void OnEnable() => UpdateValue();
    protected override void OnDisable() => UpdateValue();

    protected void Change<T>(ref T setting, T value)
    {
        setting = value;
        UpdateValue();
    }
}
