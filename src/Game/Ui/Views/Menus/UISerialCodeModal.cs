namespace VkoUI;

/// <summary>Asks for a code that is good for a present.</summary>
public sealed partial class UISerialCodeModal : UIModalBase
{
    [Part] private readonly XIUIButtonExtends okButton;
    [Field] private readonly UIInputBoxController _serialCodeInputCtrl;

    public void SetSerialCodeText(string? text) => _serialCodeInputCtrl.SetInputText(text);
    public string GetSerialCodeText() => _serialCodeInputCtrl.inputText;
}
