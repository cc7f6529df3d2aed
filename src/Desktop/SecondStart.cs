using Tarnel.Engine;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Injection;
using Tarnel.Engine.Preferences;
using Tarnel.Engine.Raylib;
using Tarnel.Error;
using Tarnel.Master;
using Tarnel.Repositories;

namespace Tarnel.Desktop;

/// <summary>Another run of the program has the data folder.</summary>
internal sealed class AlreadyRunningException(string folder, string preferences)
    : IOException($"The game is already running on {folder}. Close it, or give this one a folder with --data.")
{
    public string Preferences => preferences;
}

/// <summary>
/// Tells a player who has no console that the game is open already. It writes nothing to that one's data.
/// </summary>
internal static class SecondStart
{
    public static void Tell(AlreadyRunningException refusal, Options options, DriveScript? script)
    {
        Console.Error.WriteLine(refusal.Message);
        using var window = new GameWindow(
            new WindowOptions { Title = Application.Title, Width = 960, Height = 540, Resizable = false });
        var stored = new PreferenceStore(refusal.Preferences).GetString(UserStartupStatusRepository.LanguageKey);
        var language = TPLanguage.GetLanguage(options.Language ?? stored) ?? TPLanguage.English;
        TPLanguage.CurrentLanguage = language;
        window.World.Texts.Language = language.Code;

        ShowAsync(window.World).Forget("Telling of the other run");
        // A drive that was written for the game fails here, and so nobody has to close the window.
        if (script is not null) new DriveRun(window, script, "second-start").Play().Forget("The drive");
        window.Run();
    }

    private static async Task ShowAsync(World world)
    {
        try
        {
            using var nothingLoaded = new Container();
            var texts = new ErrorTexts(nothingLoaded);
            await new BuiltInErrorDialog().OpenAsync(
                texts["Error.AlreadyRunningTitle"], texts["Error.AlreadyRunning"], null, texts["General.Close"]);
        }
        finally
        {
            world.App.Quit();
        }
    }
}
