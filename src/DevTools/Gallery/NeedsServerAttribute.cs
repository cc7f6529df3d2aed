namespace Tarnel;

/// <summary>Marks a page that talks to the local server: its test starts one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsServerAttribute : Attribute;
