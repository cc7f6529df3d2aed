/*
 * Opens a small window, draws the named assets onto a contact sheet while stepping the window's
 * world, and saves the picture.
 */
using Tarnel.Engine.Content;
using Tarnel.Engine.Raylib;

namespace Tarnel.Desktop;

/// <summary>Saves a contact sheet, with neither game nor server around it.</summary>
internal static class SheetRun
{
    private const string File = "out/sheet.png";

    public static int Save(string names, string? clips)
    {
        using var window = new GameWindow(new WindowOptions { Title = "Sheet", Width = 320, Height = 180 });
        var content = ContentFolder.OfProgram();
        var drawing = new ContactSheet(content, AssetsInstaller.CreateStore(content)).DrawAsync(
            names.Split(','), clips?.Split(','));
        // The drawing is asynchronous and gets on as the world steps; false means that it hadn't
        // completed when the steps ran out.
        if (!window.World.StepUntil(() => drawing.IsCompleted))
        {
            throw new IOException("The content didn't load in time");
        }
        // It has completed by now, so this doesn't block, but throws the drawing's own exception
        // if it failed.
        drawing.GetAwaiter().GetResult().Save(File);
        Console.WriteLine(File);
        return 0;
    }
}
