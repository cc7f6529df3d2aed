/*
 * Shows battle numbers in a bouncing font and a command menu with two entries taken from sample
 * data. OnLoadAsync fetches the samples, CreateEntity turns two of their skills into menu rows,
 * and the steps call Strike to show a number for each damage type. Callbacks write to the log, and
 * the later checks look for those lines, so the order of the steps matters.
 */
using DummyUIData;
using static VkoUI.UIBattleConstant;
using CommandType = VkoUI.UIBattleConstant.CommandType;
using SlotState = VkoUI.XIUIBattleCockpitCommandSlot.State;

namespace VkoUI;

public sealed partial class UISampleBattleTexts : UIClassBase
{
    [Part] public readonly XIUIBattleCockpitCommandMenu commands;
    [Field] public readonly BattleDamageCounter hit;
    [Field] public readonly BattleTotalDamageDealt total;
    [Field] public readonly BattleCriticalDamage critical;
}

public sealed class UISampleBattleTextsTestController
    : ControlPreview<UISampleBattleTexts, UISampleBattleTexts.Entity>
{
    /// <summary>
    /// Null until OnLoadAsync has filled it; CreateEntity and Strike use it without a test.
    /// </summary>
    private BattleSamples _samples = null!;

    protected override string About =>
        "Numbers of a battle in a font, whose characters bounce, and its commands as a list.";

    /// <summary>
    /// The comparison binds tighter than the equality, so the check demands an offset above 20 for
    /// a type other than RESIST and one of 20 or less for RESIST. It reads a bounce in progress, so
    /// it depends on the pause of 0.15 before it.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        .. new[] { DamageType.DEFAULT, DamageType.CRITICAL, DamageType.WEAK, DamageType.RESIST }.SelectMany(type =>
            (PageStep[])
            [
                Step($"{type}", () => Strike(type)),
                Step("A moment later", "pause 0.15"),
                Check("Its characters are up, unless it was resisted", () =>
                    view.hit.Number.TextComponent.GetMotion(0).Offset.Y > 20 == (type != DamageType.RESIST)),
            ]),
        Step("The sum", view.total.OnShow),
        Step("A flash", () => view.critical.Show(() => Log("Brightest"))),
        Step("It passes", "pause 0.3"),
        CheckLogged("Brightest"),
        Step("Let them go", () =>
        {
            view.hit.OnHide();
            view.total.OnHide();
        }),
        Step("They rise", "pause 0.8"),
        CheckLogged("The sum has gone"),
        Step("Use the second command", "click command2/button"),
        CheckLogged("SKILL Forty Lamps"),
    ];

    protected override async Task OnLoadAsync()
    {
        // The samples are loaded before the base goes on, so that they are there for whatever it
        // calls.
        _samples = (await CreateAsync("gallery/parts/BattleSamples", Object)).Get<BattleSamples>()!;
        await base.OnLoadAsync();
    }

    protected override UISampleBattleTexts.Entity CreateEntity()
    {
        view.hit.onHideAnimationCompleted = () => Log("The number has gone");
        view.total.onHideAnimationCompleted = () => Log("The sum has gone");
        var sample = new UISampleBattleTexts.Entity();
        var menu = sample.commands;
        foreach (var (i, row) in new[] { menu.command1, menu.command2 }.Index())
        {
            // The first is the step, which has no words.
            var command = _samples.Commands.skillList.GetDataByIndex(i + 1)!;
            (row.name, row.description, row.consumingPoint) =
                (command.name, command.description, command.consumingAmount);
            (row.thumbImage, row.state) = ($"Skill/{command.assetPath}", SlotState.ENABLED);
            row.onExecuteActionCommand = type => Log($"{type} {command.name}");
            // Goes through the row's own callback, looked up at the click, so a handler put there
            // later would be used too.
            row.button.onClick = () => row.onExecuteActionCommand(CommandType.SKILL);
        }
        return sample;
    }

    private void Strike(DamageType type)
    {
        // A type without a font of its own takes the first in the list, which must then not be
        // empty.
        var font = _samples.Fonts.GetDamageFontSource(type) ?? _samples.Fonts.dataList[0];
        var label = view.hit.Number.TextComponent;
        (label.Text, label.Color, label.LowerColor) = ($"{Random.Next(1000, 9999)}", font.color, font.lowerColor);
        // Called once the label has its new text and colours, and before the number is shown.
        view.hit.OnUpdateCharacter();
        view.hit.OnShow(type);
    }
}
