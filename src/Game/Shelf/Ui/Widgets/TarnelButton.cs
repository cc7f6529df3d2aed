namespace VkoUI;

/// <summary>The engine's plain button with one action.</summary>
public sealed class TarnelButton : Button
{
    public bool isEnabled { get => Interactable; set => Interactable = value; }
    public bool isSelected { get => Selected; set => Selected = value; }
    public Action? onClickCallback { get; set; }

    protected override void OnCreate() => Clicked += () =>
    {
        UILogger.Log(nameof(TarnelButton));
        onClickCallback?.Invoke();
    };
}
