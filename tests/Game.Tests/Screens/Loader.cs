namespace Tarnel.Tests.Screens;

/// <summary>A state with one module, which notes whether it could open.</summary>
sealed class Loader(IStateModule module, List<string> heard) : VkoStateBehaviour
{
    protected override void OnStateAwake() => AddModule(module);
    protected override void OnLoadComplete() => heard.Add("opened");
    protected override void OnLoadFailed(Exception error) => heard.Add("failed");
}
