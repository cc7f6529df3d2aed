namespace VkoUI;

/// <summary>One option of a pull-down, on the object of its button.</summary>
public sealed partial class XIUIPullDownOptionCell : XIUICustomBase
{
    [Part] public readonly XIUIText text;
    private Action<string>? _onClickCallback;

    private VkoUIButton Button => field ??= Object.GetOrAdd<UIButton>();

    public void SetOnClickCallback(Action<string>? callback) => _onClickCallback = callback;

    public void SetSelected(bool isSelected) => Button.IsSelected = isSelected;

    protected override void OnFirstSet() => Button.onClick += () => _onClickCallback?.Invoke(entity.text);

    public partial class Entity
    {
        public string text = "";

        // For the use of whoever fills the pull-down.
        [Spare] public int entityId;
        public long masterEquipmentFilterId;
    }
}
