namespace VkoUI;

/// <summary>Keeps the label on its object to a number of characters, whoever writes to it. Tags don't count.</summary>
public sealed class TextLengthController : Component, ILateUpdate
{
    private string _oldText = "";

    [Field] public int numTextLengthLimit { get; set; }
    [Field] public string endWord { get; set; } = "";

    [Field] public TextLabel? label { get; set; }

    public void LateUpdate()
    {
        if (label is null || label.Text == _oldText) return;
        var characters = label.Layout.Characters;
        if (characters.Length > numTextLengthLimit)
            label.Text = label.Text[..characters[Math.Max(0, numTextLengthLimit)].Source] + endWord;
        _oldText = label.Text;
    }

    protected override void OnCreate()
    {
        label ??= Get<TextLabel>();
        if (label is null) Log.Error($"テキストコンポーネントが取得できませんでした name={Object.Name}");
    }
}
