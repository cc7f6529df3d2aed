namespace Tarnel;

/// <summary>Leaves the village for the download, which a new player is spared until he has fought.</summary>
public sealed class TutorialDownloadState : VkoStateBehaviour
{
    protected override void OnLoadComplete() => Object.GetAbove<OutGameState>()!.GoToDownload();
}
