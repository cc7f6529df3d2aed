namespace PelkKestLib;

/// <summary>
/// All that the game asks of the device's own services. What takes time answers later, through
/// <see cref="NativeMessages"/>.
/// </summary>
public interface INativeBridge
{
    /// <param name="args">Texts, numbers, flags, and dictionaries or arrays of them.</param>
    object? Call(string className, string method, params object?[] args);
}

/// <summary>The classes that a bridge serves.</summary>
public static class NativeClass
{
    public const string Core = "EnginePluginCore";
    public const string Payment = "EnginePluginPayment";
    public const string KeywordFilter = "EnginePluginKeywordFilter";
    public const string SocialKit = "SocialKitWrapper";
    public const string Notifications = "Notifications";
    public const string Measurement = "Measurement";
    public const string Activity = "Activity";
}

/// <summary>For static fronts.</summary>
public static class Native
{
    public static object? Call(string className, string method, params object?[] args) =>
        Tarnel.GameServices.Get<INativeBridge>().Call(className, method, args);
}
