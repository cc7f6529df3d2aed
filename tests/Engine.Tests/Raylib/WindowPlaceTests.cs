/*
 * Checks that a window's place survives being written to the preferences and read back, and which
 * size a window then gets on the next screen. WindowPlace.Then gathers the states seen,
 * PreferenceStore carries the result, and ScreenRoom.SizeFor fits it to the screen. States and
 * results are written alike, as in "1600x900,maximized".
 */
using System.Numerics;
using Tarnel.Engine.Preferences;
using Tarnel.Engine.Raylib;

namespace Tarnel.Engine.Tests.Raylib;

public sealed class WindowPlaceTests : IDisposable
{
    /// <summary>
    /// The size a window opens with when no stored one can be used.
    /// </summary>
    private static readonly Vector2 Wish = new(1280, 720);

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();

    private string Preferences => Path.Combine(_folder.FullName, "preferences.json");

    public void Dispose() => _folder.Delete(recursive: true);

    /// <summary>
    /// How a window is seen one after the other, on a screen that enlarges by so much; then the next screen, and how a window
    /// opens there.
    /// </summary>
    [Theory]
    [InlineData("1600x900", 1, "1920x1080", 1, "1600x900")]
    [InlineData("1600x900", 1, "1366x768", 1, "1280x720")]
    [InlineData("1000x1060", 1, "1920x1032", 1, "1280x720")]
    [InlineData("1600x900 1920x1061,maximized", 1, "1920x1080", 1, "1600x900,maximized")]
    [InlineData("1600x900 1920x1061,maximized", 1, "1366x768", 1, "1280x720,maximized")]
    [InlineData("1600x900 1920x1080,full", 1, "1920x1080", 1, "1600x900,full")]
    [InlineData("1600x900 1920x1061,maximized 1920x1080,full", 1, "1920x1080", 1, "1600x900,maximized,full")]
    [InlineData("1920x1080,full 1920x1061,maximized 1100x650", 1, "1920x1080", 1, "1100x650")]
    [InlineData("1920x1080,full", 1, "1920x1080", 1, "1280x720,full")]
    // Enlarged, it keeps its size to the pixel, and on a screen that enlarges otherwise the size that it seems to have.
    [InlineData("1501x851", 1.5f, "1920x1080", 1.5f, "1501x851")]
    [InlineData("1803x1001", 1.25f, "1920x1080", 1.25f, "1803x1001")]
    [InlineData("1500x900", 1.5f, "1920x1080", 1, "1000x600")]
    [InlineData("1500x900", 1, "3840x2160", 2, "3000x1800")]
    [InlineData("1500x900", 1, "1920x1080", 1.5f, "1632x918")]
    public void A_window_opens_as_the_last_one_was_left(
        string seen, float scale, string screen, float nextScale, string opened)
    {
        var place = default(WindowPlace);
        // Sizes are kept free of the screen's scale: 1500x900 at 1.5 is stored as 1000x600 and
        // opens so at scale 1. The fraction must survive, or 1501 / 1.5 wouldn't come back as
        // 1501. In the last case 1500x900 would need 2250x1350, more than the screen has. The wish
        // would fill it at 1920x1080, and 1632x918 is 85 percent of that.
        foreach (var state in seen.Split(' '))
            place = place.Then(Size(state) / scale, state.Contains("maximized"), state.Contains("full"));
        // Disposing the store writes the file, which Open then reads.
        using (var store = new PreferenceStore(Preferences)) place.Write(store);
        Assert.Equal(opened, Open(screen, nextScale));
    }

    /// <summary>
    /// One bad number makes the pair useless, whether too large, too small, negative or not a
    /// number. The window then opens at the wished size rather than at one cut to fit.
    /// </summary>
    [Theory]
    [InlineData("1e30", "900.0")]
    [InlineData("1600.0", "-900.0")]
    [InlineData("30000.0", "900.0")]
    [InlineData("3.0", "3.0")]
    [InlineData("\"wide\"", "900.0")]
    public void A_size_that_makes_no_sense_is_no_size(string width, string height)
    {
        File.WriteAllText(Preferences, $$"""{ "Window.Width": {{width}}, "Window.Height": {{height}} }""");
        Assert.Equal("1280x720", Open("1920x1080", 1));
    }

    private string Open(string screen, float scale)
    {
        using var store = new PreferenceStore(Preferences);
        var place = WindowPlace.Read(store);
        var size = new ScreenRoom(Size(screen), null, scale).SizeFor(Wish, place.Size);
        // A size with a fraction would show in this text and fail the comparison.
        return $"{size.X}x{size.Y}{(place.IsMaximized ? ",maximized" : "")}{(place.FillsScreen ? ",full" : "")}";
    }

    private static Vector2 Size(string state)
    {
        var numbers = state.Split(',')[0].Split('x');
        return new(int.Parse(numbers[0]), int.Parse(numbers[1]));
    }
}
