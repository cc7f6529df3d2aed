namespace VkoUI;

/// <summary>
/// What somebody says in a tutorial. It types itself out; a tap completes it, and the next one is passed on.
/// </summary>
public sealed partial class XIUITutorialMessage : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part] public readonly XIUIText name;
    [Part] public readonly XIUIButton touchPanel;
    [Field] public readonly RectTransform windowRect;
    [Field] private readonly AdvTalkWindowFeedIcon feedIcon;
    [Field] private readonly NormalTypewriterText _typewriter;

    public bool isPlaying => _typewriter.IsPlaying;

    public override void OnSet()
    {
        Object.ActiveSelf = true;
        feedIcon.Out();
        touchPanel.Object.ActiveSelf = entity.onTouchScreen is not null;
        _typewriter.Play(entity.message);
    }

    public void Out()
    {
        _typewriter.First();
        Object.ActiveSelf = false;
    }

    public void OnTouchScreen()
    {
        if (isPlaying) Skip();
        else if (Object.ActiveSelf) entity.onTouchScreen?.Invoke();
    }

    /// <summary>Shows the whole text at once.</summary>
    public void Skip()
    {
        _typewriter.Last();
        OnMessageFinished();
    }

    protected override void OnFirstSet()
    {
        touchPanel.OnClick = OnTouchScreen;
        _typewriter.onComplete = OnMessageFinished;
    }

    private void OnMessageFinished()
    {
        if (entity.onTouchScreen is not null) feedIcon.In();
        entity.onFinished?.Invoke();
    }

    public partial class Entity
    {
        public string message = "";

        /// <summary>The player wants to go on; without it no tap is taken.</summary>
        public Action? onTouchScreen;

        public Action? onFinished;
    }
}
