namespace Tarnel;

// The large views of quests and parties are made ahead while the player looks at home, so that he needn't wait for them
// on the way in.
public sealed partial class HomeState
{
    [Inject] private readonly TemplatesAhead _templates = null!;

    /// <summary>What a visit doesn't get to is left to the next.</summary>
    private async Task MakeViewsAheadAsync(CancellationToken visit)
    {
        if (!UIViewPool.NeedsViewsAhead) return;
        foreach (var views in container.ResolveAll<IViewWarmUp>())
        {
            foreach (var view in views.Create()) await PieceAsync(view);
            await PieceAsync(views.FillAsync());
        }
        UIViewPool.ResetNeedCreateFullCache();
        _templates.LetGo();

        async Task PieceAsync(Task piece)
        {
            await piece.During(visit);
            await Wait.RealSeconds(TemplatesAhead.Pause).During(visit);
        }
    }
}
