namespace VkoUI;

/// <summary>The picture of the episode in focus. As an event's banner it can be tapped.</summary>
public sealed partial class XIUIQuestEpisodeImage : XIUICustomBase
{
    public enum ImageType { NONE, EPISODE_IMAGE, EVENT_BANNER }

    [Part] public readonly XIUILoadAssetImage episodeImage;
    [Part] public readonly XIUIButtonExtends eventBannerButton;
    [Field] private readonly QuestSelectionChapterImageManager _chapterImageManager;

    public ImageType imageType { get; set; }

    public override void OnSet()
    {
        eventBannerButton.Object.ActiveSelf = imageType == ImageType.EVENT_BANNER;
        if (imageType == ImageType.NONE) Hide();
    }

    public void Hide() => _chapterImageManager.Hide();
    public void ShowEpisodeImage() => _chapterImageManager.In();

    public void ShowEventBanner()
    {
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_QUEST_OPEN08);
        _chapterImageManager.Pop();
    }

    public void ShowEpisodeRelease(string fruit, Action enableUI) => _chapterImageManager.InNew(fruit, enableUI);
}

/// <summary>Plays the ways in which an episode's picture comes: it grows out of its fruit.</summary>
public sealed class QuestSelectionChapterImageManager : Component, INeedsParts
{
    [Field] private readonly XIUILoadAssetImage _aumraFruits = null!;

    private Action? _enableUI;

    private ClipPlayer Clips => Get<ClipPlayer>()!;

    public void Hide() => Clips.Play("Default");
    public void In() => Clips.Play("In");
    public void Pop() => Clips.Play("Pop");

    /// <summary>A fruit that can't be loaded holds nothing up.</summary>
    public void InNew(string fruit, Action enableUI)
    {
        _aumraFruits.Set(fruit);
        _enableUI = enableUI;
        Clips.Play("New");
    }

    [ClipEnd("New")] public void EnableUIInNew() => Interlocked.Exchange(ref _enableUI, null)?.Invoke();
}
