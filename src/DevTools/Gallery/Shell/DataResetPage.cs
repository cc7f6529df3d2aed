/*
 * Runs the game's own states for resetting and setting up the player's data, each by itself, from
 * a menu of three entries. Each entry ends by returning Held, which reads the status repository at
 * that moment and so tells what the action has really left loaded.
 */
namespace Tarnel;

[NeedsServer]
[Page("Screens", "Starting over", "Forgets the player's data and loads it again.", Frame = PageFrame.Window)]
public sealed class DataResetPage : ShellPage
{
    [Inject] private readonly UserStatusRepository _status = null!;

    public override IEnumerable<PageStep> Steps =>
    [
        WindowStep("Load the player", "click Load", "expect status \"Player loaded\""),
        WindowStep("Reset", "click Reset", "expect status \"Nothing loaded\""),
        WindowStep("Set up again", "click Set", "expect status \"Player loaded\""),
    ];

    private string Held => _status.Initialized ? "Player loaded" : "Nothing loaded";

    protected override async Task OnLoadAsync()
    {
        await base.OnLoadAsync();
        await SignInAsync();
        // The menu is offered last, when the shell has been prepared and the player is signed in,
        // since its entries use both.
        await OfferAsync(
            "Starting over",
            ("Load the player", LoadPlayerAsync),
            ("Reset the data", () => RunAsync(new ResetDataState { nextState = new StateLink("Exit") })),
            ("Set up again", () => RunAsync(new SetupAfterUnloadAllState { nextState = new StateLink("Exit") })));
    }

    private async Task<string> LoadPlayerAsync()
    {
        await _status.LoadAsync();
        return Held;
    }

    private async Task<string> RunAsync(StateBehaviour state)
    {
        // A state runs only within a graph, so it gets a small one that starts with it. The
        // callers' nextState must name "Exit", the second state here, or the graph would not find
        // its end.
        var graph = new GraphTemplate("Trial").State("Trial", () => state).State("Exit", () => new StateExit());
        // Waits for the graph to close, so that Held is read after the state's work and not during
        // it.
        await Shell.Open(graph).ClosedAsync(Object.Lifetime);
        return Held;
    }
}
