namespace Tarnel;

/// <summary>Asks, once, in which region the player plays.</summary>
public sealed class RegionSelectionModalState : BootModalState<UIRegionSelectModal>
{
    [Inject] private readonly LanguageSwitch _languages = null!;

    /// <summary>The language may have been chosen a moment ago.</summary>
    protected override Task PrepareAsync() => _languages.RestoreAsync();

    protected override void Show(UIRegionSelectModal view)
    {
        view.Initialize(new()
        {
            americasButton = { onClick = Offer(TPRegion.NorthAndSouthAmerica) },
            euButton = { onClick = Offer(TPRegion.EUAndOther) },
            asiaPacificButton = { onClick = Offer(TPRegion.AsiaPacific) },
        });
        uiFade.FadeIn(0);
    }

    private Action Offer(TPRegion.Region region) => () => Guard(_ => ChooseAsync(region));

    private async Task ChooseAsync(TPRegion.Region region)
    {
        var question = messages.GetMessage("Other.RegionSelectConfirm", messages.GetMessage(region.MessageDefineName));
        if (!await ConfirmAsync("Other.RegionSelectTitle", question)) return;
        startup.SetSelectedRegion(region.Code);
        TPRegion.CurrentRegion = region;
        PrefsRepository.Store.Flush();
        await CoverAsync();
        Exit();
    }
}
