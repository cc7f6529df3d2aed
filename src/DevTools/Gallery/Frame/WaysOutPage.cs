/*
 * Offers buttons that lead from the gallery to the sandbox, the story's scenes, the talk tester
 * and the recorder. The first two need the running game, so PlayAsync closes the gallery and
 * starts a veteran player before it opens them; the talk tester is only another gallery page, and
 * the recorder is a run of its own.
 */
namespace Tarnel;

[Page("Tools", "Sandbox and testers",
    "What needs the running game: it begins in the gallery's place, with the gallery's player.")]
public sealed class WaysOutPage : GamePage
{
    protected override Task OnLoadAsync()
    {
        GuiLayer.Within(Object, Draw);
        return Task.CompletedTask;
    }

    private void Draw(Gui gui)
    {
        gui.Label("Three fighters and one enemy, under your rules.");
        if (gui.Button("Sandbox")) PlayAsync(OpenSandbox).Forget("The sandbox");
        gui.Space(24);
        gui.Label("Any scene of the story by its name, on the overlay's page.");
        if (gui.Button("Scenes")) PlayAsync(ShowScenes).Forget("The scenes' tester");
        gui.Space(24);
        gui.Label("Lines of talk that a timeline's markers pull.");
        if (gui.Button("Talk on a timeline")) Gallery().Show(nameof(FadvTesterPage)).Forget("The talk's tester");
        gui.Space(24);
        gui.Label("The answers for playing without a server, recorded anew in a window of their own.");
        if (gui.Button("Recorder")) AnotherRun.Start("--record");
    }

    private GalleryView Gallery() => Object.GetAbove<GalleryView>()!;

    private async Task PlayAsync(Func<Container, Task> then)
    {
        // Taken before the gallery closes, since the rest of the method works on the game's
        // container and no longer on the page.
        var game = Container;
        Gallery().Close();
        // The start has to finish before the next call, which expects a game with its player.
        await game.Create<QuickStart>().RunAsync(PlayerStart.Veteran);
        await then(game);
    }

    private static Task OpenSandbox(Container game) => game.Resolve<TrainingSandbox>().RunAsync();

    /// <summary>
    /// Needs nothing from the container; the parameter is there to fit PlayAsync.
    /// </summary>
    private static Task ShowScenes(Container _)
    {
        var overlay = Engine.World.Current.Overlay;
        (overlay.Page, overlay.IsOpen) = ("Story", true);
        return Task.CompletedTask;
    }
}
