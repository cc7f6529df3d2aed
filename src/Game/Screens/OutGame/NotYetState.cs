namespace Tarnel;

/// <summary>Stands in a graph for a screen that is still to be built: it names the place and leads home.</summary>
public sealed class NotYetState : GuardedState
{
    /// <summary>The label of its name.</summary>
    [Field] private readonly string place = "";

    /// <summary>Its picture among those of the menus.</summary>
    [Field] private readonly string icon = "";

    [Inject] private readonly MessageRepository _messages = null!;

    private readonly LoadUIStateModule<UINotYetView> _viewLoadModule = new();
    private UIViewHandler<UINotYetView>? _viewHandler;

    protected override void OnStateAwake() => AddModule(_viewLoadModule);

    protected override Task RunAsync(CancellationToken visit)
    {
        var host = Object.GetAbove<OutGameState>()!;
        _viewHandler = UIViewPool.AddView<UINotYetView>(_viewLoadModule.asset);
        _viewHandler.view.Initialize(new UINotYetView.Entity
        {
            icon = icon, place = _messages.GetMessage(place), homeButton = { onClick = host.GoHome },
        });
        host.PushBackgroundUI("Common/background_common");
        host.SetFrontUI();
        return uiFade.FadeInAsync(visit);
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        UIViewHandler.SafeDestroy(ref _viewHandler);
    }
}
