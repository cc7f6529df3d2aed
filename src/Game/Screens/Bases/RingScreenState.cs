namespace Tarnel;

/// <summary>A hub: a ring of all that can be done there, before a field.</summary>
public abstract class RingScreenState<TView>(FieldScript field) : OutGameScreenState where TView : UIRingMenuView
{
    private readonly ViewModule<TView> _view = new();

    protected TView View => _view.View;

    protected override IStateModule[] Modules => [_view];

    protected override void OnStateEnd()
    {
        field.Close();
        base.OnStateEnd();
    }

    protected async Task OpenAsync(
        UIRingMenuView.Entity entity, Action onBack, CancellationToken visit, string background = CommonBackground)
    {
        View.Initialize(entity);
        Host.PushBackgroundUI(background);
        await field.OpenAsync(Host, visit);
        Host.SetFrontUI(onBack: onBack);
        await uiFade.FadeInAsync(visit);
        View.StartInAnimation();
    }

    /// <summary>Takes the ring away, and goes on when it has gone.</summary>
    protected void Choose(Action goOn)
    {
        if (View.isAnimation) return;
        // What the header opened meanwhile would lie over the next screen.
        uiFade.LockTouch(true);
        View.entity.onFinishedOut = () =>
        {
            uiFade.LockTouch(false);
            goOn();
        };
        View.StartOutAnimation();
    }
}
