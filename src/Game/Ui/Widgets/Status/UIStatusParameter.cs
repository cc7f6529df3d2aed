namespace VkoUI;

/// <summary>The icon and the name of a status.</summary>
public sealed class UIStatusParameter : Component, ITranslatedText
{
    [Field] private readonly StatusTable _statusTable = null!;
    [Field] private readonly TextLabel _label = null!;
    [Field] private readonly Image _icon = null!;
    [Field] private UIConstant.StatusType _statusType;

    bool ITranslatedText.hasTranslator => true;

    public void SetStatus(UIConstant.StatusType type)
    {
        if (_statusTable.GetData(type) is not { } row) return;
        _statusType = type;
        _label.Text = row.translateLabel;
        (_icon.Sprite, _icon.Enabled) = (row.sprite, row.sprite is not null);
    }

    public void OnUpdateStatusType() => SetStatus(_statusType);

    void ITranslatedText.Refresh() => OnUpdateStatusType();

    protected override void OnCreate() => OnUpdateStatusType();
}
