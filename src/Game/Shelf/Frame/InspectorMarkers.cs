/*
 * Declares attributes that mark fields and properties and do nothing themselves; two abstract
 * bases set those for data and for style apart from the rest.
 */
namespace QRBLib;

// Hints for tools that edit fields. The running game reads none of them.

[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class CustomPropertyAttribute : Attribute;

public abstract class CustomPropertyDataAttribute : CustomPropertyAttribute;

public abstract class CustomPropertyStyleAttribute : CustomPropertyAttribute;

public sealed class EnumFlagsAttribute : CustomPropertyDataAttribute;

public sealed class SceneAssetAttribute : CustomPropertyDataAttribute;

public sealed class ReadOnlyAttribute : CustomPropertyStyleAttribute;

public sealed class CustomArrayAttribute : CustomPropertyAttribute;

public sealed class SortingLayerAttribute : CustomPropertyAttribute;

public sealed class PersistentAmongPlayModeAttribute : CustomPropertyAttribute;

/// <summary>
/// Unlike EnumFlagsAttribute, it derives straight from the common base and can carry a name, null
/// when none is given.
/// </summary>
public sealed class EnumFlagAttribute(string? enumName = null) : CustomPropertyAttribute
{
    public string? EnumName => enumName;
}
