namespace Tarnel.Engine.Graphics;

/// <summary>The programs in the folder "Shaders".</summary>
internal static class ShaderFiles
{
    /// <summary>Joins files into one program; a word without a dot is defined for the files after it.</summary>
    public static string Join(params IEnumerable<string> parts) =>
        "#version 330\n" + string.Concat(parts.Select(part => part.Contains('.') ? Read(part) : $"#define {part}\n"));

    public static string Read(string file)
    {
        using var reader = new StreamReader(typeof(ShaderFiles).Assembly.GetManifestResourceStream(file)!);
        return reader.ReadToEnd();
    }
}
