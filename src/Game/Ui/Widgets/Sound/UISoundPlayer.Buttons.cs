namespace VkoUI;

public sealed partial class UISoundPlayer
{
    [Field] private SeGroup[] _seGroupList = [];

    [Spare] public static void OnClick(bool isEnabled, string enableCueName, string disableCueName) =>
        Play(isEnabled ? enableCueName : disableCueName);

    [Spare] public void SetSeGroupList(SeGroup[] groups) => _seGroupList = groups;

    /// <summary>Gives the buttons of its groups their sounds.</summary>
    public void SetButtonSe()
    {
        foreach (var group in _seGroupList)
        {
            if (group.xiUIButton?.button is not { } button) continue;
            button.SetEnabledSe(group.enableSeName);
            button.SetDisabledSe(group.disableSeName);
            button.playSe |= button is not UIButton;
        }
    }

    public sealed class SeGroup
    {
        [Field] public SEList enableSeName { get; set; } = SEList.SYS_TAP_DECISION;
        [Field] public SEList disableSeName { get; set; } = SEList.SYS_TAP_ERROR;
        [Field] public XIUIButton? xiUIButton { get; set; }
    }
}
