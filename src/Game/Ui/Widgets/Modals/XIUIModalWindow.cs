namespace VkoUI;

/// <summary>The frame of a modal: its window, its cross, and the shade around it that tells of taps.</summary>
public partial class XIUIModalWindow : XIUICustomBase
{
    [Part] public readonly XIUIButtonExtends closeButton;
    [Field] public readonly UIButton background;

    protected override void OnFirstSet()
    {
        background.onClick += () => entity.onClickBackground?.Invoke();
        background.Object.ActiveSelf = entity.enableBackground;
        Get<UISoundPlayer>()?.SetButtonSe();
    }

    public partial class Entity
    {
        public Action? onClickBackground;

        /// <summary>Only that of the first record counts.</summary>
        public bool enableBackground = true;
    }
}
