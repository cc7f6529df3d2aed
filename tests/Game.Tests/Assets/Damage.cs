/*
 * Reads a file whole, deletes it, and then, according to the name of the fault, leaves it missing
 * or writes a spoilt version in its place.
 */
namespace Tarnel.Tests.Assets;

/// <summary>What can happen to a file.</summary>
static class Damage
{
    public static void Do(string fault, string path, string? foreign = null)
    {
        var bytes = File.ReadAllBytes(path);
        File.Delete(path);
        if (fault == "missing") return;
        if (fault == "changed") bytes[bytes.Length / 4] ^= 1;
        // A cut needs at least 100 bytes to start from, or the range throws.
        File.WriteAllBytes(path, fault switch
        {
            "changed" => bytes,
            "cut" => bytes[..100],
            "longer" => [.. bytes, 0],
            "foreign" => File.ReadAllBytes(foreign!),
            _ => throw new ArgumentException($"No such fault: {fault}"),
        });
    }
}
