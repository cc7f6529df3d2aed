/*
 * Takes a run from its options to an exit code. Run deals with developer tools that need no game,
 * RunOrTell repeats a refused start if the player agrees to it, RunOnData holds the data folder
 * and its logs, and RunWindow opens the window while the server starts on another thread. Play
 * then composes the game and stays in the window's loop until it closes. The nesting carries the
 * order of release: game and world go before the server, and the server before the folder.
 */
using HTTPComm;
using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Injection;
using Tarnel.Engine.Preferences;
using Tarnel.Engine.Raylib;
using Tarnel.Repositories;
using Tarnel.StandIns;

namespace Tarnel.Desktop;

/// <summary>
/// One run of the program: the window first, the local server beside it, then the game or the gallery.
/// </summary>
internal static class GameRun
{
    /// <summary>Answers the exit code.</summary>
    public static int Run(Options options)
    {
        // Loaded first, so that a script that can't be read stops the run before a window or a
        // folder is touched.
        var script = options.Drive is null ? null : DriveScript.Load(options.Drive);
        Log.Written += line =>
        {
            if (line.Level >= LogLevel.Warning) Console.Error.WriteLine(line);
        };
        // Null means that no such tool was asked for and the run goes on.
        if (Tools.Run(options) is { } code) return code;
        GameWindow.Prepare();
        return RunOrTell(options, script);
    }

    /// <param name="damaged">A player whom the last try couldn't read, and who gives way to a new one.</param>
    private static int RunOrTell(Options options, DriveScript? script, string? damaged = null)
    {
        try
        {
            // The using declarations of the refused try have been unwound by now, so its lock on
            // the folder is released before the player's files are moved.
            if (damaged is not null) DataFolder.SetAside(damaged);
            // With a script the damaged player is set aside, but the drive isn't played on a new
            // one: the answer is 2.
            return damaged is null || script is null ? RunOnData(options, script) : 2;
        }
        catch (RefusedStartException refusal)
        {
            // Tell decides whether to try again. If so, the location from the refusal becomes the
            // damaged one of the next try.
            return RefusedStart.Tell(refusal, options, script) ? RunOrTell(options, script, refusal.Location) : 2;
        }
    }

    private static int RunOnData(Options options, DriveScript? script)
    {
        // A recording gets a fresh folder without a path, which makes it a temporary one that is
        // deleted at the end. The logs lie inside the folder, so they are declared after it and
        // closed before it goes.
        using var data = options.Record
            ? new DataFolder(null, true, forGallery: false)
            : new DataFolder(options.Data, options.Fresh, forGallery: options.Gallery is not null, options.HostCode);
        using var gameLog = data.OpenLog("game");
        using var serverLog = data.OpenLog("server");
        Log.Written += line => gameLog.Write(line.ToString());
        PackageFiles.Check(data);
        OpenSsl.Check(data);
        if (script is null) return RunWindow(options, null, data, serverLog) ? 0 : 1;
        // Each run of the script has its own window and server on the same data. All stops at the
        // first run that fails, so the later ones aren't played.
        return script.Runs().All(run => RunWindow(options, run, data, serverLog)) ? 0 : 1;
    }

    /// <summary>From opening the window to closing it; false when a step of the drive didn't hold.</summary>
    private static bool RunWindow(Options options, DriveScript? script, DataFolder data, LogFile serverLog)
    {
        var content = ContentFolder.OfProgram();
        using var served = new BuiltInContent(content);
        using var end = new EndFromOutside();
        var keyRestoredFrom = data.Using(() => DeviceVault.Mend(data.Location));
        // Runs beside the opening of the window, so that neither waits for the other. An exception
        // stays in the task until its result is asked for.
        var starting = Task.Run(
            () => data.Using(() => GameServer.StartAsync(options, data, served, serverLog).GetAwaiter().GetResult()));
        // Also where no window opens: the server must have let go of the folder before that is removed.
        using var stop = R3.Disposable.Create(() => starting.GetAwaiter().GetResult().Dispose());

        var preferences = ReadPreferences(data);
        using var window = OpenWindow(options, data, preferences);
        // If the system asked for the end while the window was opening, this quits at once.
        end.Ends(window.World.App);
        // Blocks until the server is up, and throws here what made it fail. GetResult gives that
        // exception itself, not an AggregateException.
        var server = starting.GetAwaiter().GetResult();
        // OfType drops the nulls, so this holds none, one or two copies. Own is null when the game
        // is on another's server.
        Mended[] restored = [.. new[] { server.Own?.RestoredFrom, keyRestoredFrom }.OfType<Mended>()];
        // A run for the first frame alone ends here as a success, without composing a game.
        return options.FirstFrame || Play(options, script, window, data, preferences, content, server, restored);
    }

    private static PreferenceStore ReadPreferences(DataFolder data)
    {
        var preferences = data.Using(() => new PreferenceStore(data.Preferences));
        // Home is set only for a guest whose folder is neither fresh nor temporary.
        if (data.Home is not null) HomePlayer.BringSettings(data.Home, preferences);
        return preferences;
    }

    private static GameWindow OpenWindow(Options options, DataFolder data, PreferenceStore preferences)
    {
        var (width, height) = options.WindowSize;
        // Only these two kinds of failure become a refusal with a label for the player; any other
        // exception passes through.
        try
        {
            return new GameWindow(new WindowOptions
            {
                Title = Application.Title, Icons = ProgramIcon.Read(), Width = width, Height = height,
                Place = options.KeepsWindow ? WindowPlace.Read(preferences) : default,
                Fast = options.Fast, Sparse = options.Sparse, WallClock = options.WallClock,
                Opened = options.FirstFrame ? () => Console.WriteLine("first frame") : null,
            });
        }
        catch (Exception e) when (e is IOException or DllNotFoundException)
        {
            var label = GameWindow.HasScreen ? "Error.NoWindow" : "Error.NoScreen";
            throw new RefusedStartException(e.Message, label, data.Location, e) { LeavesWindow = false };
        }
    }

    private static bool Play(
        Options options, DriveScript? script, GameWindow window, DataFolder data, PreferenceStore preferences,
        ContentFolder content, GameServer server, Mended[] restored)
    {
        // Declared first and so disposed last, after the game and the world that may still use it.
        using var stored = preferences;
        // HostCode can't be null here: the data folder sets Home only if it was given one.
        var home = data.Home is { } folder ? HomePlayer.Read(folder, options.HostCode!) : null;
        var host = new GameHost(preferences, content, data.Location, server.Address)
        {
            Traveller = home?.Player, FirstKey = home?.Key,
            ServerControl = server.Own, HostCode = server.Own?.HostCode?.ToString(),
            Invitation = options.HostCode?.Secret, SystemLanguage = options.SystemLanguage,
        };
        using var desktop = SystemDesktop.Create();
        // A scripted run keeps the host as it is, without the system's browser and desktop.
        using var game = Tools.Compose(
            script is null ? host with { Browser = new VkoUI.SystemBrowser(), Desktop = desktop } : host);
        // Its objects go while the services that they use are still there.
        using var world = window.World;
        using var tools = Tools.AddTo(window, game, content, options);
        // A static switch, so it is set in both cases.
        Battle.BattleManager.IsAutoPauseEnabled = script is null;
        // Runs before the window's loop: what the start awaits goes on while Run below is
        // stepping.
        var started = Start(options, game, window);
        if (restored is not []) RefusedStart.TellOfCopyAsync(restored, data.Location).Forget("Telling of the copy");
        if (server.Host is { } another) RefusedStart.TellOfHostAsync(another).Forget("Telling of the host");

        // Drive isn't null where there is a script, since the script was loaded from it. A drive
        // on steps/shop.txt would name its picture failed-shop.png.
        var drive = script is null
            ? null
            : new DriveRun(window, script, Path.GetFileNameWithoutExtension(options.Drive!));
        (drive?.Play(started) ?? started).Forget("The start");
        // Returns when the app has quit, by the player, the script or the system.
        window.Run();
        if (options.KeepsWindow) window.Place.Write(preferences);
        // True without a drive, or with one that held. A window closed in the middle of a drive
        // leaves HasHeld false, and so the exit code is 1.
        return drive is not { HasHeld: false };
    }

    /// <summary>Ends where a drive begins.</summary>
    private static Task Start(Options options, Container game, GameWindow window)
    {
        // The language is chosen before RestoreAsync is called, which would otherwise begin with
        // the earlier choice.
        if (options.Language is { } code) game.Resolve<UserStartupStatusRepository>().SetSelectedLanguage(code);
        game.Resolve<LanguageSwitch>().RestoreAsync().Forget("Loading the texts");
        // A start that the tools take over skips the two steps below: new players keep their
        // default, and GameStarter isn't started here.
        if (Tools.Start(options, game, window) is { } started) return started;
        // Set before the game starts. Without a server of its own ServerControl is null, and
        // nothing is assigned.
        if (!options.NoTutorials) game.Resolve<GameHost>().ServerControl?.NewPlayers = PlayerStart.Opening;
        game.Resolve<GameStarter>().StartAsync().Forget("The start");
        // The start isn't waited for, so a drive begins at once and plays while the game is still
        // starting.
        return Task.CompletedTask;
    }
}
