namespace Tarnel;

[Page("Content", "Languages", "A switch of the language redraws messages, texts of tables and the fonts.",
    Frame = PageFrame.Screen)]
public sealed class LanguagePage : GamePage, ITranslatedText
{
    [Inject] private readonly LanguageSwitch _languages = null!;
    [Inject] private readonly MasterAssetLoader<MasterTipsContainer> _tips = null!;
    [Field] private readonly Button _english = null!;
    [Field] private readonly Button _japanese = null!;
    [Field] private readonly TextLabel _tipTitle = null!;
    [Field] private readonly TextLabel _tipText = null!;
    [Field] private readonly SceneObject _messages = null!;

    public bool hasTranslator => _tips.asset is not null;

    public override IEnumerable<PageStep> Steps =>
    [
        Step("Japanese", "click japanese", "expect General.Close/text 閉じる"),
        Check("Tables and fonts follow", () => !_tipTitle.Text.Any(char.IsAsciiLetter) && World.Texts.Language == "ja"),
        Step("English", "click english", "expect General.Close/text Close"),
    ];

    public void Refresh()
    {
        var tip = _tips.asset!.DataList[0];
        (_tipTitle.Text, _tipText.Text) = (tip.Title, tip.Description);
        // Each row is named by the label of its message.
        foreach (var row in _messages.Children)
        {
            row.Find("label")!.Get<TextLabel>()!.Text = row.Name;
            row.Find("text")!.Get<TextLabel>()!.Text = LocalizeTranslator.Translate(row.Name);
        }
        _english.Object.Find("chosen")!.ActiveSelf = TPLanguage.CurrentLanguage != TPLanguage.Japanese;
        _japanese.Object.Find("chosen")!.ActiveSelf = TPLanguage.CurrentLanguage == TPLanguage.Japanese;
    }

    protected override async Task OnLoadAsync()
    {
        _english.Clicked += () => _languages.SwitchAsync(TPLanguage.English).Forget();
        _japanese.Clicked += () => _languages.SwitchAsync(TPLanguage.Japanese).Forget();
        await _tips;
        await _languages.SwitchAsync(TPLanguage.CurrentLanguage);
    }
}
