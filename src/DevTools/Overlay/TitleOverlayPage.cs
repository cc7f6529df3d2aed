/*
 * Draws one page of a developer overlay: player ID and build, switches kept in static flags, and
 * shortcuts out of the title. Draw is the entry and handles each button in the same call that
 * draws it. The shortcuts need a running TitleState, so Draw stops early without one.
 */
namespace Tarnel;

/// <summary>Who plays which build, and the developers' ways past the title.</summary>
internal sealed class TitleOverlayPage(Container container)
{
    public void Draw(Gui gui)
    {
        gui.Value("プレイヤーID", SignatureProvider.Instance?.XUID() ?? "");
        gui.Value("Build", $"{Application.Version}:{Application.BuildNumber}");
        if (ServerRequest.IsDummy) gui.Label("オフラインモード");
        // A toggle takes the current flag and returns the new one, so the assignment is what makes
        // a click last.
        SkipPrologueTutorialFlag.IsSkip = gui.Toggle("Skip the prologue", SkipPrologueTutorialFlag.IsSkip);
        EnableDummyDownloadFlag.EnabledDummyDownload =
            gui.Toggle("Play a download", EnableDummyDownloadFlag.EnabledDummyDownload);
        EnableDummyDownloadFlag.EnabledDownloadMovie =
            gui.Toggle("Show the opening with every download", EnableDummyDownloadFlag.EnabledDownloadMovie);

        if (World.Current.Scenes.All<TitleState>().FirstOrDefault(state => state.IsRunning) is not { } title) return;
        if (gui.Button("Start without a server")) title.OnTapStartWithoutAgreement();
        if (gui.Button("Sandbox without a server"))
            container.Resolve<TrainingSandbox>().RunFromTitleAsync(title).Forget("The sandbox");
        if (gui.Button("Gallery, in a window of its own")) AnotherRun.Start("--gallery");
        // Anything added below this return runs only on a press.
        if (!gui.Button("Forget the player and all settings")) return;
        ClearUserData();
        World.Current.Messages.Publish(new OutGameTransition(UIIndex.Init));
    }

    /// <summary>The next sign-in makes a new player.</summary>
    public static void ClearUserData()
    {
        DefaultLogger.Log("ユーザーデータクリア");
        TarnelPrologue.Initialize();
        WyvSequences.Common.WyvInitialize();
        TarnelPrologue.Clear();
        PrefsRepository.Store.DeleteAll();
        // Flushed at once, so the deletion doesn't wait for a later write.
        PrefsRepository.Store.Flush();
    }
}
