namespace Tarnel;

/// <summary>A page on which states can run: it has the cover, the generic dialog and things to try.</summary>
public abstract class ShellPage : GamePage
{
    [Inject] protected readonly UIGenericModalStateFactory Dialogs = null!;

    private UIViewHandler<UISampleScreen>? _screen;

    protected ShellState Shell { get; private set; } = null!;
    protected UIFade Fade => Container.Resolve<UIFade>();

    protected override async Task OnLoadAsync() => Shell = await ShellState.OpenAsync(Container, Object);

    protected override void OnDestroy() => UIViewHandler.SafeDestroy(ref _screen);

    /// <summary>Shows a button for each trial, named by its first word, and what the last one has come to.</summary>
    protected async Task OfferAsync(string title, params (string Label, Func<Task<string>> Run)[] trials)
    {
        _screen = UIViewPool.AddView<UISampleScreen>(await LoadAsync<Template>(UIAssetLoader<UISampleScreen>.Address));
        var screen = _screen.view;
        screen.Show(title, "Common/background_common", [.. trials.Select(trial => (trial.Label, Start(trial.Run)))]);

        Action Start(Func<Task<string>> run) => () => Report(run()).Forget();
        async Task Report(Task<string> outcome) => screen.status.Set(await outcome);
    }
}
