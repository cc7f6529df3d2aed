using System.Globalization;
using HTTPComm;
using Tarnel.Engine;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Injection;
using Tarnel.Engine.Preferences;
using Tarnel.Engine.Raylib;
using Tarnel.Error;
using Tarnel.Master;
using Tarnel.Repositories;
using Tarnel.Services;

namespace Tarnel.Desktop;

/// <summary>The game can't start, and the player can do something about it.</summary>
/// <param name="label">Of the message that tells the player; its title's is the same with "Title".</param>
/// <param name="location">Of the player's data.</param>
internal class RefusedStartException(string message, string label, string location, Exception? cause = null)
    : IOException(message, cause)
{
    public string Label => label;
    public string Location => location;

    /// <summary>Whether the game's own window can still tell it.</summary>
    public bool LeavesWindow { get; init; } = true;
}

/// <summary>The game can't start on its data folder.</summary>
/// <inheritdoc cref="RefusedStartException"/>
internal sealed class DataFolderException(string message, string label, string location, Exception? cause = null)
    : RefusedStartException(message, label, location, cause)
{
    /// <summary>Whether the failure lies with the folder, and not with the program or its content.</summary>
    public static bool Covers(Exception e) =>
        e is UnauthorizedAccessException or (IOException and not (RefusedStartException or FileNotFoundException));

    public static DataFolderException Of(Exception cause, string location) => new(
        cause.Message,
        cause is DamagedFileException ? "Error.DataLost" : IsFull(location) ? "Error.DataFull" : "Error.DataUnwritable",
        location, cause);

    /// <summary>Systems and the database each have their own codes for it, but all tell how much is left.</summary>
    private static bool IsFull(string location)
    {
        const long Least = 1 << 20;
        var folder = location;
        while (!Directory.Exists(folder) && Path.GetDirectoryName(folder) is { } parent) folder = parent;
        try
        {
            var drive = OperatingSystem.IsWindows() ? Path.GetPathRoot(folder)! : folder;
            return new DriveInfo(drive) is { IsReady: true, AvailableFreeSpace: < Least };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return false;
        }
    }
}

/// <summary>Tells a player who has no console why the game doesn't start.</summary>
internal static class RefusedStart
{
    /// <summary>In a small window of its own. Answers whether the player wants to begin anew.</summary>
    public static bool Tell(RefusedStartException refusal, Options options, DriveScript? script)
    {
        Console.Error.WriteLine(refusal.Message);
        if (!refusal.LeavesWindow)
        {
            if (script is null) TellBySystem(refusal, options);
            return false;
        }
        using var window = new GameWindow(
            new WindowOptions
            {
                Title = Application.Title, Icons = ProgramIcon.Read(), Width = 960, Height = 540, Resizable = false,
            });
        window.World.Texts.Language = ChooseLanguage(refusal, options).Code;

        var beginsAnew = false;
        AskAsync().Forget("Telling of the data folder");
        // A drive that was written for the game fails here, and so nobody has to close the window.
        if (script is not null) new DriveRun(window, script, "refused-start").Play().Forget("The drive");
        window.Run();
        return beginsAnew;

        async Task AskAsync()
        {
            try
            {
                var offer = refusal.InnerException is DamagedFileException ? "Error.DataBeginAnew" : null;
                beginsAnew = await ShowAsync(refusal.Label, offer, refusal.Location);
            }
            finally
            {
                window.World.App.Quit();
            }
        }
    }

    private static void TellBySystem(RefusedStartException refusal, Options options)
    {
        // Texts follow the language of a world, and the window that should have made one isn't there.
        using var world = new World();
        ChooseLanguage(refusal, options);
        using var nothingLoaded = new Container();
        var texts = new ErrorTexts(nothingLoaded);
        using var desktop = SystemDesktop.Create();
        desktop.Warn(texts[refusal.Label + "Title"], texts[refusal.Label]);
    }

    private static TPLanguage.Language ChooseLanguage(RefusedStartException refusal, Options options)
    {
        var chosen = options.Language ?? ReadLanguage(refusal.Location);
        return TPLanguage.CurrentLanguage = TPLanguage.GetLanguage(chosen) ?? options.SystemLanguage;
    }

    private static string ReadLanguage(string location)
    {
        try
        {
            return new PreferenceStore(DataFolder.PreferencesIn(location)).GetString(
                UserStartupStatusRepository.LanguageKey);
        }
        catch (IOException)
        {
            // It may be the very file that can't be read.
            return "";
        }
    }

    /// <summary>Once for all, in the game's window. Where that is closed first, the next start tells it.</summary>
    public static async Task TellOfCopyAsync(Mended[] mended, string location)
    {
        await ShowAsync(
            mended[0].IsDamagedKept ? "Error.DataRestored" : "Error.DataFound", null, location,
            PlayerClock.DateAndTime(mended[0].Taken));
        foreach (var one in mended) one.IsTold();
    }

    /// <summary>In the game's window: the host isn't there now, or isn't who he was. The title stays open.</summary>
    public static async Task TellOfHostAsync(HostTunnel host)
    {
        var problem = await host.CheckAsync();
        if (problem == HostProblem.None) return;
        Console.Error.WriteLine($"The host can't be joined: {problem}");
        await ShowAsync(problem == HostProblem.Stranger ? "Error.HostStranger" : "Error.HostUnreachable", null);
    }

    private static async Task<bool> ShowAsync(string label, string? offer, params object[] values)
    {
        using var nothingLoaded = new Container();
        var texts = new ErrorTexts(nothingLoaded);
        return await new BuiltInErrorDialog().OpenAsync(
            texts[label + "Title"], string.Format(CultureInfo.InvariantCulture, texts[label], values),
            offer is null ? null : texts[offer], texts["General.Close"]);
    }
}
