namespace PelkKestLib;

/// <summary>Takes the results of the payment plug-in, and keeps what <see cref="Payment"/> remembers.</summary>
public sealed class WyvReceiver : ResultReceiver
{
    public const string Name = "WyvReceiver";

    public WyvReceiver(NativeMessages messages) : base("SUCCESS") => messages.Listen(Name, this);

    internal bool IsInitialized { get; set; }

    /// <summary>All that have been listed so far, by id.</summary>
    internal Dictionary<string, Product> Products { get; } = [];
}
