namespace VkoUI;

/// <summary>A text, six buttons and a menu, for trying out a flow whose views don't exist yet.</summary>
public sealed partial class UIDummyView : UIClassBase
{
    [Part] public readonly XIUIText freeText;
    [Part] public readonly XIUIButton button1, button2, button3, button4, button5, button6;
    [Part] public readonly XIUIDummyMenuVirtualScrollView menus;

    public partial class Entity
    {
        public void AddButton(string label, Action onClick) =>
            menus = [.. menus ?? [], new XIUIDummyMenu.Entity { label = label, button = { onClick = onClick } }];
    }
}

public sealed partial class XIUIDummyMenu : XIUICustomBase
{
    [Part] public readonly XIUIButton button;

    private string _ownLabel = "";

    private TextLabel Label => button.button.targetLabel!;

    public override void OnSet() => Label.Text = string.IsNullOrEmpty(entity.label) ? _ownLabel : entity.label;

    protected override void OnFirstSet() => _ownLabel = Label.Text;

    public partial class Entity
    {
        public string? label;
    }
}

public sealed class XIUIDummyMenuVirtualScrollView : XIUIVirtualScrollView<XIUIDummyMenu.Entity, XIUIDummyMenu>;

public sealed class UIDummyViewTestController : SamplePreview<UIDummyView, UIDummyView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose from the menu", "click menus/cell1/button"),
        CheckLogged("メニューをタップ"),
        Step("Press a button", "click button6"),
        CheckLogged("button6.onClick"),
    ];

    protected override UIDummyView.Entity CreateEntity()
    {
        var record = new UIDummyView.Entity { freeText = "Any words can stand here, and any actions on the buttons." };
        for (var i = 1; i <= 12; i++) record.AddButton($"メニュー{i}", () => Log("メニューをタップ"));
        return record;
    }
}
