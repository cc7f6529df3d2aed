namespace Tarnel.Engine.Injection;

/// <summary>A request that a container can't serve; the message tells who asked, up to the first request.</summary>
public sealed class InjectionException(string message) : Exception(message);
