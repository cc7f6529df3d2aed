namespace Tarnel;

/// <summary>A loader could not get its asset; the inner exception says why.</summary>
public sealed class AssetLoadException(string message, Exception? cause = null) : Exception(message, cause);
