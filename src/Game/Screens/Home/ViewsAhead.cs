namespace Tarnel;

/// <summary>
/// Makes the large views of quests and parties while the player looks at home, so that he needn't wait for them on the
/// way in.
/// </summary>
public sealed class ViewsAhead : StateModule
{
    [Inject] private readonly TemplatesAhead _templates = null!;

    /// <summary>What a visit doesn't get to is left to the next.</summary>
    public async Task MakeAsync(CancellationToken visit)
    {
        if (!UIViewPool.NeedsViewsAhead) return;
        foreach (var views in container!.ResolveAll<IViewWarmUp>())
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
