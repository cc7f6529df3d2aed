namespace VkoUI;

/// <summary>A few words about one of the story's people.</summary>
public sealed partial class XIUIDownloadTips : XIUICustomBase
{
    [Part] private readonly XIUIText title, text;

    public partial class Entity
    {
        public string? cardPath;
    }
}

public sealed class XIUIDownloadTipsCarouselRect : XIUICarouselRect<XIUIDownloadTips.Entity, XIUIDownloadTips>;
