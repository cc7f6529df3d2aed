namespace Tarnel;

/// <summary>A bundle or a catalogue could not be brought from the server.</summary>
public sealed class AddressableBundleDownloadException(string message, Exception? cause = null)
    : Exception(message, cause);
