using PelkKestLib;

namespace Tarnel.StandIns;

/// <summary>One native class, as the desktop plays it.</summary>
public interface INativePlugin
{
    string ClassName { get; }

    object? Call(string method, object?[] args);
}

/// <summary>The services of a phone on a desktop. What has to outlive the device lives in the local server.</summary>
public sealed class PhoneStandIn(IEnumerable<INativePlugin> plugins) : INativeBridge
{
    private readonly Dictionary<string, INativePlugin> _plugins = plugins.ToDictionary(plugin => plugin.ClassName);

    public object? Call(string className, string method, params object?[] args) =>
        _plugins[className].Call(method, args);
}
