namespace VkoUI;

/// <summary>Where a new player writes his name. It can't be left without one.</summary>
public sealed partial class UITutorialNameModal : UIClassBase, ILateUpdate
{
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUIButtonExtends okButton;
    [Field] private readonly TextField _input;

    public string UserName => _input.Text.Trim();

    public override void OnSet()
    {
        base.OnSet();
        _input.Text = entity.userName;
    }

    void ILateUpdate.LateUpdate()
    {
        var isBlank = string.IsNullOrWhiteSpace(_input.Text);
        if (okButton.isLock != isBlank) okButton.isLock = isBlank;
    }

    public sealed partial class Entity
    {
        public string userName = "";
    }
}
