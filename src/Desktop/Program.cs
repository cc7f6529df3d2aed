using Tarnel;
using Tarnel.Desktop;
using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Gallery;
using Tarnel.Engine.Preferences;
using Tarnel.Engine.Raylib;
using Tarnel.Master;
using Tarnel.Repositories;
using Tarnel.Server;

try
{
    var options = Options.Read(args);
    if (options.Help)
    {
        Console.WriteLine(Options.Usage);
        return 0;
    }
    var language = options.Language is null
        ? null
        : TPLanguage.GetLanguage(options.Language) ?? throw new OptionException($"There is no language \"{options.Language}\"");
    var script = options.Drive is null ? null : DriveScript.Load(options.Drive);
    Log.Written += line =>
    {
        if (line.Level > LogLevel.Debug) Console.Error.WriteLine(line);
    };

    if (options.Sheet is not null) return SheetRun.Save(options.Sheet, options.Clips);

    using var data = new DataFolder(options.Data, options.Fresh, forGallery: options.Gallery is not null);
    using var gameLog = new LogFile(data.Log("game"));
    using var serverLog = new LogFile(data.Log("server"));
    Log.Written += line => gameLog.Write(line.ToString());
    if (script is null) return Play(options, data, language, serverLog, script: null) ? 0 : 1;
    return script.Runs().All(run => Play(options, data, language, serverLog, run)) ? 0 : 1;
}
catch (Exception e) when (e is OptionException or DriveException or IOException or InvalidDataException or DocumentException)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}

// From opening the window to closing it; false when a step of the drive didn't hold.
static bool Play(Options options, DataFolder data, TPLanguage.Language? language, LogFile serverLog, DriveScript? script)
{
    var (width, height) = options.WindowSize;
    using var preferences = new PreferenceStore(data.Preferences);
    var content = ContentFolder.OfProgram();
    using var served = new BuiltInContent(content);
    // The server comes up while the window opens.
    var serverOptions = new LocalServerOptions { DataDirectory = data.Server, Content = served, Log = serverLog.Write };
    var starting = Task.Run(() => LocalServer.StartAsync(serverOptions));
    using var window = new GameWindow(new WindowOptions { Title = "Orvane", Width = width, Height = height, Fast = options.Fast });
    using var server = starting.GetAwaiter().GetResult();
    server.Assets.TrialDuration = TimeSpan.FromSeconds(6);
    if (options.Download) server.Assets.AnnouncedHash = served.BuildInfo.TrialAssetHash;
    var host = new GameHost(preferences, content, data.Location, server.Address) { ServerControl = server };
    using var game = GameComposition.Compose(script is null ? host with { Browser = new VkoUI.SystemBrowser() } : host);
    if (language is not null) game.Resolve<UserStartupStatusRepository>().SetSelectedLanguage(language.Code);
    game.Resolve<LanguageSwitch>().RestoreAsync().Forget("Loading the texts");
    using var watch = new ContentWatch(window.World, game.Resolve<AssetStore>(), content);
    window.World.Overlay.Listen();
    window.World.Overlay.IsOpen = options.Overlay;
    var starter = game.Resolve<GameStarter>();
    if (options.Gallery is null)
    {
        starter.StartAsync().Forget("The start");
    }
    else
    {
        starter.Prepare();
        GalleryView.Open(options.Gallery is "" ? null : options.Gallery, preferences, window.Resize, GamePage.SourceFor(game));
    }

    var run = script is null ? null : new DriveRun(window, script, Path.GetFileNameWithoutExtension(options.Drive!));
    run?.Play().Forget("The drive");
    window.Run();
    return run is not { HasHeld: false };
}
