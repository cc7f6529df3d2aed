namespace Tarnel;

/// <summary>Marks a page whose steps make things fail on purpose: its test takes no offence at logged errors.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ProvokesErrorsAttribute : Attribute;
