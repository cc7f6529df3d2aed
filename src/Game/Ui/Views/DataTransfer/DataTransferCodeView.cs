namespace VkoUI;

/// <summary>A view with a box for the transfer code. Setting a box to null leaves it as it is.</summary>
public abstract class DataTransferCodeView : UIModalBase
{
    [Field] protected readonly UIInputBoxController _idInputCtrl = null!;

    public void SetIdText(string? idText) => _idInputCtrl.SetInputText(idText);
    public string GetIdText() => _idInputCtrl.inputText;
}

/// <summary>One with a box for the password too.</summary>
public abstract class DataTransferPasswordView : DataTransferCodeView
{
    [Field] private readonly UIInputBoxController _passWordInputCtrl = null!;

    public void SetPassWordText(string? password) => _passWordInputCtrl.SetInputText(password);
    public string GetPassWordText() => _passWordInputCtrl.inputText;
}
