namespace Tarnel;

/// <summary>Runs screens without the root state around them: for pages of the gallery and for tests.</summary>
public sealed class ShellState : VkoStateBehaviour
{
    private readonly TaskCompletionSource _ready = new();

    /// <summary>Ends when the cover is bound and dialogs can open. All of it goes with the parent.</summary>
    public static async Task<ShellState> OpenAsync(Container game, SceneObject? parent = null)
    {
        game.Resolve<GameStarter>().Prepare();
        game.Resolve<AndroidBackKeyPresenter>().Initialize();
        game.Resolve<AnswerKeyPresenter>().Initialize();
        await game.Resolve<LanguageSourceHandler>().InitializeIfNeedAsync();
        var shell = new ShellState();
        new GraphTemplate("Shell").State("Shell", () => shell).Create(game, parent);
        await shell._ready.Task;
        return shell;
    }

    /// <summary>Opens a graph of the content, which gets the records injected; it is removed at its exit.</summary>
    public async Task<SubStateModule> RunAsync(string graph, Action<Container>? bind = null) =>
        Open(await container.Resolve<GraphLibrary>().LoadAsync(graph), bind);

    protected override IStateModule[] Modules => [new ShellModule(container)];
    protected override void OnLoadComplete() => _ready.TrySetResult();
    protected override void OnLoadFailed(Exception error) => _ready.TrySetException(error);
    protected override void OnDestroy() => _ready.TrySetCanceled();
}
