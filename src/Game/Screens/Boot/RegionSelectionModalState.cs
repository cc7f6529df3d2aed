/*
 * Shows three regions, each with its day change, and keeps the one that the player confirms. A
 * button leads through Offer to ChooseAsync; a No leaves the modal open for another pick, a Yes
 * stores the region, covers the screen and exits.
 */
using static Tarnel.LocalizeTranslator;

namespace Tarnel;

/// <summary>Asks, once, in which region the player plays.</summary>
public sealed class RegionSelectionModalState : ModalState<UIRegionSelectModal>
{
    [Inject] private readonly UserStartupStatusRepository _startup = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;

    protected override void Show()
    {
        view.Initialize(new()
        {
            americasButton = { onClick = Offer(TPRegion.NorthAndSouthAmerica) },
            euButton = { onClick = Offer(TPRegion.EUAndOther) },
            asiaPacificButton = { onClick = Offer(TPRegion.AsiaPacific) },
            americasDay = PlayerClock.DayChange(TPRegion.NorthAndSouthAmerica),
            euDay = PlayerClock.DayChange(TPRegion.EUAndOther),
            asiaPacificDay = PlayerClock.DayChange(TPRegion.AsiaPacific),
        });
        uiFade.FadeOutToBlack(UIConstant.FADE_DURATION);
    }

    private Action Offer(TPRegion.Region region) =>
        () => ChooseAsync(region, view.Object.Lifetime).Forget("Choosing the region");

    private async Task ChooseAsync(TPRegion.Region region, CancellationToken token)
    {
        var question = Translate("Other.RegionSelectConfirm", Translate(region.MessageDefineName));
        if (!await _dialogs.ConfirmAsync("Other.RegionSelectTitle", question, token)) return;
        _startup.SetSelectedRegion(region.Code);
        // The store serves later starts, this the running game: RootPrepareState copies the stored
        // region only when it begins, so both must be set.
        TPRegion.CurrentRegion = region;
        PrefsRepository.Store.Flush();
        // Exits only when the screen is black, so the change of screens isn't seen.
        await uiFade.CoverAsync(token);
        Exit();
    }
}
