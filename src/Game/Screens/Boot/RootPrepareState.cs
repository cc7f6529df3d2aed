using Tarnel.StandIns;

namespace Tarnel;

/// <summary>Brings back the stored region and language, and asks for whichever has never been chosen.</summary>
public sealed class RootPrepareState : VkoStateBehaviour
{
    [Field] private readonly StateLink languageSelectionModalState = null!, regionSelectionModalState = null!;
    [Field] private readonly StateLink afterUnloadState = null!, splashState = null!;
    [Field] private readonly StateLink? selectSceneState = null;

    [Inject] private readonly UserStartupStatusRepository _startup = null!;
    [Inject] private readonly LanguageSwitch _languages = null!;
    [Inject] private readonly DeviceAccount _account = null!;

    // A code that names nothing counts as never chosen.
    private TPLanguage.Language? StoredLanguage => TPLanguage.GetLanguage(_startup.GetSelectedLanguage());
    private TPRegion.Region? StoredRegion => TPRegion.GetRegion(_startup.GetSelectedRegion());

    protected override void OnStateBegin() => SetupAsync().Forget("The preparation");

    private async Task SetupAsync()
    {
        // Where the device has a player: neither a transfer nor lost settings may begin a new game in another region.
        if (TPRegion.GetRegion(_account.Region) is { } own) _startup.SetSelectedRegion(own.Code);
        if (StoredRegion is { } region) TPRegion.CurrentRegion = region;
        try
        {
            await _languages.RestoreAsync();
        }
        catch (Exception e) when (!World.IsClosing)
        {
            DefaultLogger.LogError(e.Message);
        }
        if (!IsRunning) return;
        var goesOn = UnloadAllFlag.IsAfterUnloadAll && !UnloadAllFlag.ShouldSkipSetup;
        UnloadAllFlag.IsAfterUnloadAll = UnloadAllFlag.ShouldSkipSetup = false;
        Follow(
            goesOn ? afterUnloadState
            : World.Scenes.Active.Name == "SelectScene" ? selectSceneState
            : StoredLanguage is null ? languageSelectionModalState
            : StoredRegion is null ? regionSelectionModalState
            : splashState);
    }
}
