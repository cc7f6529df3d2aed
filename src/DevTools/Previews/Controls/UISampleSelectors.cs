/*
 * Gathers switches, tabs, pull-downs, input boxes and an amount that a slider and two stepper
 * buttons share. CreateEntity fills the record with values and handlers: those of the switches and
 * of the person list report to the log, while the slider and steppers go through SetAmount.
 * SetAmount keeps the entity, the number shown, the slider and the buttons in step. The script
 * works the controls and compares the log, the view and the entity.
 */
namespace VkoUI;

public sealed partial class UISampleSelectors : UIClassBase
{
    [Part] public readonly XIUISwitchSelector music, voices, locked;
    [Part] public readonly XIUITabButton daily, story, tower;
    [Part] public readonly XIUIPullDown person, order;
    [Part] public readonly XIUISlider slider;
    [Part] public readonly XIUIStepperButton less, more;
    [Part<int>] public readonly XIUIText amount;
    [Part] public readonly XIUIButtonExtends send;
    [Field] public readonly UIControlsLongSwitchSelector aim;
    [Field] public readonly UITabBar tabs;
    [Field] public readonly UIInputBoxController code, password;
}

public sealed class UISampleSelectorsTestController : ControlPreview<UISampleSelectors, UISampleSelectors.Entity>
{
    private const int Most = 50;

    private static readonly string[] People = ["Corin", "Alda", "Fenna", "Odrick", "Suvi", "Calder", "Ysmay", "Pell"];

    protected override string About => "Switches, tabs, pull-downs, steppers, a slider and input boxes.";

    /// <summary>
    /// The amount is traced from 5: two clicks on the plus make 7, holding it runs up to 50, where
    /// the button is disabled, and the drag takes it to 0. A disabled switch must not log, so the
    /// line from before it is expected again.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Tap a switch", "click music"),
        CheckLogged("Music: False"),
        Drag("Slide one on", () => view.voices.rectTransform, new Vector2(90, 0)),
        CheckLogged("Voices: True"),
        Step("A disabled one stays", "click locked"),
        CheckLogged("Voices: True"),
        Step("Tap the wide one", "click aim", "see aim/freeLabel"),
        Step("Choose a tab, then the locked one", "click story", "click tower"),
        Check("The second is selected", () => view.story.uiButton.IsSelected && !view.daily.uiButton.IsSelected),
        Step("Choose a person", "click person/button", "click person/cell2", "expect person/selectedText \"Fenna\""),
        CheckLogged("Person 2"),
        Step("Open another and tap beside it", "click order/button", "pause 0.2", "click order/cover"),
        Check("It has closed", () => !view.order.isOpen),
        CheckLogged("Person 2"),
        Step("One more", "click more", "click more", "expect amount \"7\""),
        Step("Hold the plus", () => view.more.Get<UIButton>()!.OnPointerDown(default)),
        Check("It stops at the most", () => entity.amount == Most),
        Drag("Slide down", () => view.slider.rectTransform, new Vector2(-400, 0)),
        Check("The minus is disabled", () => entity.amount == 0 && !view.less.Get<UIButton>()!.IsEnabled),
        Step("Markup is dropped", "click code", "type \"<b>LAMP\"", "expect code/label \"LAMP\""),
        Check("One box is not enough", () => view.send.isLock),
        Step("A password stays as typed", "click password", "type \"a<1>b\""),
        Check("Now it can be sent", () => !view.send.isLock && view.password.inputText == "a<1>b"),
    ];

    protected override UISampleSelectors.Entity CreateEntity()
    {
        view.locked.SetEnabled(false);
        view.aim.AddCallback(() => Log($"Free aim: {view.aim.isOn}"));
        view.tabs.SetSelectedAt(0);
        // The switch handlers store the new state inside the logged text, so removing the log call
        // would also stop the entity from following the switch. They read entity when they run,
        // not while this record is being built.
        return new()
        {
            music = { isOn = true, onValueChanged = isOn => Log($"Music: {entity.music.isOn = isOn}") },
            voices = { onValueChanged = isOn => Log($"Voices: {entity.voices.isOn = isOn}") },
            locked = { isOn = true, onValueChanged = _ => Log("A disabled switch has moved") },
            story = { badge = { badgeType = XIUIBadge.BadgeType.VALUE, badgeValue = 3 } },
            tower = { isLock = true },
            person = { options = Options(People), onValueChanged = index => Log($"Person {index}") },
            order = { options = Options("Newest", "Level", "Stars"), focusedIndex = 1 },
            amount = 5,
            slider = { value = 5, maxValue = Most, onPress = value => SetAmount((int)value) },
            less = { onPress = () => SetAmount(entity.amount - 1) },
            more = { onPress = () => SetAmount(entity.amount + 1) },
        };
    }

    private static XIUIPullDownOptionCell.Entity[] Options(params string[] texts) =>
        CreateTable<XIUIPullDownOptionCell.Entity>(texts.Length, (i, option) => option.text = texts[i]);

    /// <summary>
    /// The amount is not checked here; the range of 0 to Most relies on the buttons being disabled
    /// at its ends and on the slider's own limits. A fraction from the slider has already been cut
    /// off by the cast, so 7.9 arrives as 7.
    /// </summary>
    private void SetAmount(int amount)
    {
        // UpdateValue gets no argument, so the slider's record must hold the new amount before it
        // is called.
        entity.slider.value = entity.amount = amount;
        view.amount.Set(amount);
        view.slider.UpdateValue();
        view.less.SetEnabled(amount > 0);
        view.more.SetEnabled(amount < Most);
    }
}
