namespace Tarnel.Engine.Content;

public static class WholeFile
{
    /// <summary>Writes beside the old file and then takes its place: who reads it sees the one or the other.</summary>
    public static void Write(string path, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path + ".new", bytes);
        File.Move(path + ".new", path, overwrite: true);
    }
}
