namespace VkoUI;

/// <summary>A line that begins with the sign and the name of a status.</summary>
public abstract partial class XIUIStatusLine : XIUICustomBase
{
    [Field] private readonly StatusTable _statusTable = null!;
    [Field] private readonly Image _icon;
    [Field] private readonly TextLabel _parameter;

    public override void OnSet()
    {
        var row = _statusTable.GetData(entity.statusType);
        (_icon.Sprite, _icon.Enabled) = (row?.sprite, row?.sprite is not null);
        _parameter.Text = row?.translateLabel ?? "";
    }

    public partial class Entity
    {
        public UIConstant.StatusType statusType = UIConstant.StatusType.HP;
    }
}
