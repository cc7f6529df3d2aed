namespace VkoUI;

/// <summary>
/// Marks a child part of a view or composite part. It gets a field of the same name in the record, is set from that,
/// and is found in the document by that name.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public class PartAttribute : FieldAttribute
{
    public PartAttribute() => Owns = true;
}

/// <summary>
/// Marks a part that takes another kind of value than it usually does, such as a text that shows a number.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PartAttribute<TValue> : PartAttribute;
