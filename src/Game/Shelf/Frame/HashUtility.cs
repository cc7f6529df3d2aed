using System.Security.Cryptography;
using System.Text;

namespace Tarnel;

/// <summary>MD5 digests as text: good for telling contents apart, not for keeping anything safe.</summary>
public static class HashUtility
{
    /// <summary>In small letters; nothing where there is no such file.</summary>
    public static string? ComputeHashFromFile(string fileName)
    {
        if (!File.Exists(fileName)) return null;
        using var file = File.OpenRead(fileName);
        return Convert.ToHexStringLower(MD5.HashData(file));
    }

    /// <summary>In capital letters.</summary>
    public static string ComputeHashString(string text) =>
        Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
