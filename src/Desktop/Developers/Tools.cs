using HTTPComm;
using Tarnel.Engine.Content;
using Tarnel.Engine.Gallery;
using Tarnel.Engine.Injection;
using Tarnel.Engine.Preferences;
using Tarnel.Engine.Raylib;

namespace Tarnel.Desktop;

/// <summary>What a run has for developers. A package for players is built with its namesake in Players/.</summary>
internal static class Tools
{
    public static bool AreHere => true;

    /// <summary>Does what needs neither game nor server, if that was asked for, and answers the exit code.</summary>
    public static int? Run(Options options) =>
        options.CheckGraphs ? GraphCheck.Run()
        : options.Sheet is null ? null
        : SheetRun.Save(options.Sheet, options.Clips);

    public static Container Compose(GameHost host) => DevToolsComposition.Compose(host);

    public static IDisposable AddTo(GameWindow window, Container game, ContentFolder content, Options options)
    {
        window.World.Overlay.Listen();
        window.World.Overlay.IsOpen = options.Overlay;
        return new ContentWatch(window.World, game.Resolve<AssetStore>(), content);
    }

    /// <summary>Begins elsewhere than at the title, if that was asked for. Ends where a drive begins.</summary>
    public static Task? Start(Options options, Container game, GameWindow window)
    {
        if (options.Record) return RecorderPanel.ShowAsync(game);
        if (options.PlayerStart != PlayerStart.New) return game.Create<QuickStart>().RunAsync(options.PlayerStart);
        if (options.Gallery is not { } page) return null;
        game.Resolve<GameStarter>().Prepare();
        GalleryView.Open(
            page is "" ? null : page, game.Resolve<PreferenceStore>(), window.Resize, GamePage.SourceFor(game));
        return Task.CompletedTask;
    }
}
