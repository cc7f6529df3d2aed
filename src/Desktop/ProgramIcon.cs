namespace Tarnel.Desktop;

/// <summary>The sign in the window's frame, which comes with the program.</summary>
internal static class ProgramIcon
{
    public static byte[][] Read() => Array.ConvertAll(["large.png", "small.png"], name =>
    {
        using var stream = typeof(ProgramIcon).Assembly.GetManifestResourceStream(name)!;
        var icon = new byte[stream.Length];
        stream.ReadExactly(icon);
        return icon;
    });
}
