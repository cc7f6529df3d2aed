/*
 * Runs the item editor for party 1 as a screen in the page's shell, where the steps pack or unpack
 * one item and check the party afterwards.
 */
namespace Tarnel;

[NeedsServer]
[Page("Widgets", "Battle items as a screen", "Packs the first party's items; the game itself does that in a modal.",
    Frame = PageFrame.Window)]
public sealed class ItemEditPage : ShellPage
{
    [Inject] private readonly PartyRepository _parties = null!;

    /// <summary>
    /// The number of items before the editor opens. Clicking a cell may add or remove one, so the
    /// check accepts a difference of 1 either way.
    /// </summary>
    private int _packed;

    public override IEnumerable<PageStep> Steps =>
    [
        WindowStep("Pack or unpack one", "click UIItemEditView/cell0/button", "click setButton", "gone UIItemEditView"),
        Check("The party has followed", () => Math.Abs(_parties.Require(1).MasterItemIds.Length - _packed) == 1),
    ];

    protected override async Task OnLoadAsync()
    {
        await SignInAsync();
        await base.OnLoadAsync();
        await Container.Resolve<PartyFormationEntityFactory>().Initialize();
        // Read only after sign-in and Initialize, as the editor needs the party at hand.
        var party = _parties.Require(1);
        _packed = party.MasterItemIds.Length;
        var screen = await Shell.RunAsync(
            "Party/ItemEditScreen", own => own.BindInstance(new ItemEditConfig { PartyId = 1, Party = party }));
        screen.Ended += () => Fade.FadeIn();
    }
}
