using Tarnel.Engine.Driving;
using Tarnel.Engine.Raylib;

namespace Tarnel.Desktop;

/// <summary>Plays a file of steps against the window and tells how it went.</summary>
internal sealed class DriveRun(GameWindow window, DriveScript script) : IPictureSaver
{
    private const string FailurePicture = "out/failed.png";

    /// <summary>Whether all steps have been played and held.</summary>
    public bool HasHeld { get; private set; }

    public async Task Play()
    {
        using var driver = new Driver(window.World, new ObjectStage(window.World), this);
        driver.Playing += step => Console.WriteLine($"{step.Place}: {step}");
        try
        {
            var quits = await driver.Play(script);
            HasHeld = true;
            if (quits) window.Close();
        }
        catch (DriveException e)
        {
            Save(FailurePicture);
            Console.Error.WriteLine($"{e.Message}\nThe window at that moment: {FailurePicture}");
            window.Close();
        }
    }

    public void Save(string file) => window.SaveScreenshot(file);
}
