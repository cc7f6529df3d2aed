namespace Tarnel;

/// <summary>Keeps the state waiting for a loader.</summary>
public sealed class LoadStateModule(ILoadObserver loader) : StateModule
{
    public override bool isBusy => !loader.isLoaded;
}
