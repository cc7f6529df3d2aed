namespace VkoUI;

public sealed partial class UISampleDynamicSizeScrollView : UIClassBase
{
    [Part] public readonly XIUISampleDynamicSizeVirtualScrollView dynamicScrollView;
    [Part] public readonly XIUISampleChatVirtualScrollView chat;
    [Part] public readonly XIUISampleVariableScrollView variable;
    [Part] public readonly XIUIButton say;
}

public sealed partial class XIUISampleDynamicSizeCell : XIUICustomBase
{
    [Field] private readonly TextLabel _label;

    public override void OnSet()
    {
        rectTransform.Size = new Vector2(entity.width, entity.height);
        _label.Text = $"{entity.width} × {entity.height}";
    }

    public partial class Entity
    {
        public float width = 100;
        public float height = 100;
    }
}

public sealed class XIUISampleDynamicSizeVirtualScrollView
    : XIUIDynamicSizeVirtualScrollView<XIUISampleDynamicSizeCell.Entity, XIUISampleDynamicSizeCell>;

public sealed class XIUISampleVariableScrollView
    : XIUIVariableScrollView<XIUISampleDynamicSizeCell.Entity, XIUISampleDynamicSizeCell>;

public sealed class UISampleDynamicSizeScrollViewTestController
    : SamplePreview<UISampleDynamicSizeScrollView, UISampleDynamicSizeScrollView.Entity>
{
    private static readonly string[] Lines =
    [
        "Who has the long ladder?",
        "Pell took it down to the harbour, and he says that the lamp by the ferry has gone out again.",
        "On my way.",
        "Bring oil, and a dry wick if you can find one.",
    ];

    protected override string About => "Lists whose cells differ in size.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Focus record 20", () => SetFocus(20)),
        Step("Ask for the focus", GetLastVisibleCellIndex),
        CheckLogged("LastVisibleCellIndex 20"),
        Step("Say something", "click say"),
        Check("The chat follows", () => view.chat.GetFocusedDataIndex() == 12),
        Step("Turn the wheel", "scrolldown variable 5"),
        Check("It has moved", () => view.variable.scrollPositionY == 500),
    ];

    public void SetFocus(int index) => view.dynamicScrollView.SetFocus(index, isAnimated: false);

    public void GetLastVisibleCellIndex() =>
        Log($"LastVisibleCellIndex {view.dynamicScrollView.GetFocusedDataIndex()}");

    protected override UISampleDynamicSizeScrollView.Entity CreateEntity()
    {
        view.variable.setRectSize = records =>
        {
            foreach (var (index, record) in records.Index()) view.variable.SetRectSizeData(index, record.height);
        };
        return new()
        {
            dynamicScrollView = Boxes(), variable = Boxes(), say = { onClick = Say },
            chat = [.. Enumerable.Range(0, 12).Select(Line)],
        };
    }

    private XIUISampleDynamicSizeCell.Entity[] Boxes() => CreateTable<XIUISampleDynamicSizeCell.Entity>(
        60, (_, box) => (box.width, box.height) = (Random.Next(7, 13) * 40, Random.Next(3, 9) * 20));

    private static XIUISampleChat.Entity Line(int index) =>
        new() { text = Lines[index % Lines.Length], isSelf = index % 2 == 0 };

    private void Say()
    {
        var last = view.chat.dataCount;
        view.chat.AddRange(entity.chat = [.. entity.chat!, Line(last)]);
        view.chat.SetFocus(last, isAnimated: true);
        view.chat.listItems.FirstOrDefault(cell => cell.dataIndex == last)?.item.ShowNewMessage();
    }
}
