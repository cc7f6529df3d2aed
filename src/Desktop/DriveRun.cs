/*
 * Plays a script against a running window, prints each step, and keeps in HasHeld whether it got
 * through.
 */
using Tarnel.Engine.Driving;
using Tarnel.Engine.Raylib;

namespace Tarnel.Desktop;

/// <summary>Plays a file of steps against the window and tells how it went.</summary>
internal sealed class DriveRun(GameWindow window, DriveScript script, string name)
{
    /// <summary>Whether all steps have been played and held.</summary>
    public bool HasHeld { get; private set; }

    public async Task Play(Task? after = null)
    {
        using var driver = new Driver(window.World, new ObjectStage(window.World), window);
        driver.Playing += step => Console.WriteLine($"{step.Place}: {step}");
        driver.Saying += Console.WriteLine;
        try
        {
            // Awaited inside the try, so that a start that fails ends the drive like a failed
            // step, with a message and a picture.
            if (after is not null) await after;
            var quits = await driver.Play(script);
            HasHeld = true;
            // A cancellation isn't caught below: it goes to the caller, and HasHeld stays false.
            if (quits) window.World.App.Quit();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            window.World.App.Quit();
            var picture = $"out/failed-{name}.png";
            Console.Error.WriteLine($"{e.Message}\nThe window at that moment: {picture}");
            window.SavePicture(picture);
        }
    }
}
