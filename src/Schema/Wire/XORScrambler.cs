using System.Text;

namespace XORScrambler;

/// <summary>Joins the two stored halves of a secret text.</summary>
public static class Decoder
{
    public static string Decode(byte[] saltBytes, byte[] scrambledBytes)
    {
        var text = new byte[scrambledBytes.Length];
        for (var i = 0; i < text.Length; i++) text[i] = (byte)(scrambledBytes[i] ^ saltBytes[i]);
        return Encoding.ASCII.GetString(text);
    }
}
