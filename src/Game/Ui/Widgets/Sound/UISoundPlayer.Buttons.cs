namespace VkoUI;

public sealed partial class UISoundPlayer
{
    [Field] private SeGroup[] _seGroupList = [];
    private bool _isButtonSeSet;

    public static void OnClick(bool isEnabled, string enableCueName, string disableCueName) =>
        Play(isEnabled ? enableCueName : disableCueName);

    public void SetSeGroupList(SeGroup[] groups) => _seGroupList = groups;

    /// <summary>Gives the buttons of its groups their sounds, once.</summary>
    public void SetButtonSe()
    {
        if (_isButtonSeSet) return;
        _isButtonSeSet = true;
        foreach (var group in _seGroupList)
        {
            if (group.xiUIButton?.button is UIButton sounding)
            {
                sounding.SetEnabledSe(group.enableSeName);
                sounding.SetDisabledSe(group.disableSeName);
            }
            else if (group.xiUIButton?.button is { } silent)
            {
                var (enabled, disabled) = (group.enableSeName.ToString(), group.disableSeName.ToString());
                silent.onClickEvent += () => OnClick(silent.IsEnabled, enabled, disabled);
            }
        }
    }

    public sealed class SeGroup
    {
        [Field] public SEList enableSeName { get; set; } = SEList.SYS_TAP_DECISION;
        [Field] public SEList disableSeName { get; set; } = SEList.SYS_TAP_ERROR;
        [Field] public XIUIButton? xiUIButton { get; set; }
    }
}
