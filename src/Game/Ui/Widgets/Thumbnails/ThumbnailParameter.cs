namespace VkoUI;

/// <summary>The level on a thumbnail, or a status with its icon.</summary>
public sealed class ThumbnailParameter : Component, INeedsParts
{
    [Field] private readonly StatusTable _statusTable = null!;
    [Field] private readonly Image _icon = null!;
    [Field] private readonly XIUIText _amount = null!;

    /// <summary>Without a status or a value nothing is shown.</summary>
    public void Set(UIConstant.StatusType statusType, string? value)
    {
        Object.ActiveSelf = statusType != UIConstant.StatusType.NONE && !string.IsNullOrEmpty(value);
        if (!Object.ActiveSelf) return;

        var isLevel = statusType == UIConstant.StatusType.LEVEL;
        _icon.Sprite = isLevel ? null : _statusTable.GetData(statusType)?.sprite;
        _icon.Object.ActiveSelf = _icon.Sprite is not null;
        _amount.FormatText = isLevel
            ? FormatTextTranslateSetting.Default.GetText(FormatTextTranslateSetting.TextType.LEVEL, isTranslate: false)
            : "{0}";
        _amount.Set(value);
    }

    public void Set(UIConstant.StatusType statusType, int value) =>
        Set(statusType, value == 0 ? "" : Wording.Culture.Number(value));
}
