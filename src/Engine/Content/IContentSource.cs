namespace Tarnel.Engine.Content;

/// <summary>Gives the bytes kept at an address, wherever that is: a folder, a bundle, a test's memory.</summary>
public interface IContentSource
{
    /// <summary>Fails with a <see cref="FileNotFoundException"/> naming the address when nothing is there.</summary>
    Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default);
}
