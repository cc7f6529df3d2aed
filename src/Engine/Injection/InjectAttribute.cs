namespace Tarnel.Engine.Injection;

/// <summary>Marks what a container fills after construction: fields and methods, private and inherited ones
/// included. On a constructor it picks the one to use where a class has several.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Method | AttributeTargets.Constructor)]
public sealed class InjectAttribute : Attribute;
