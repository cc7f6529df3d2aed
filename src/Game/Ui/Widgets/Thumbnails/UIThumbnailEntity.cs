namespace VkoUI;

/// <summary>What the records of all thumbnails have.</summary>
public class UIThumbnailEntity
{
    /// <summary>The name of the picture, not its address.</summary>
    public string? thumb;

    public int rarity;

    /// <summary>The top of the scale; 0 for the usual one of its kind.</summary>
    public int maxRarity;

    public bool isLock, isSelected;

    /// <summary>Its place in its list, for the screen's use.</summary>
    [Spare] public int entityIndex;

    public UIConstant.ThumbnailOverlay overlay;
    public UIConstant.StatusType displayStatus = UIConstant.StatusType.LEVEL;

    /// <summary>Says why it is disabled, in place of the usual word.</summary>
    public string? disabledLabel;

    public virtual void Reset() { }
}
