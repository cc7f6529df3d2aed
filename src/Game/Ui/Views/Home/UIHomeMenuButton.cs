namespace VkoUI;

/// <summary>The button of an entry of the home; its pictures are dimmed while it is locked or disabled.</summary>
public sealed class UIHomeMenuButton : UIButton
{
    [Field] private readonly Image? _icon = null, _bg = null;
    [Field] private readonly Color _disabledColor = Color.White;

    private bool _isLocked;

    public void SetTutorialLock(bool isLock)
    {
        _isLocked = isLock;
        Paint();
    }

    public override void UpdateEnabledState()
    {
        base.UpdateEnabledState();
        Paint();
    }

    private void Paint()
    {
        var color = IsEnabled && !_isLocked ? Color.White : _disabledColor;
        _icon?.Color = color;
        _bg?.Color = color;
    }
}
