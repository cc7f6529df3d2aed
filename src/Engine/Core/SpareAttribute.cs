namespace Tarnel.Engine;

/// <summary>
/// Nothing calls this yet. It is a word of the system, and stays for the screens, scenes and tools that will; of a type,
/// for all its members.
/// </summary>
[AttributeUsage(AttributeTargets.All, Inherited = false)]
public sealed class SpareAttribute : Attribute;
