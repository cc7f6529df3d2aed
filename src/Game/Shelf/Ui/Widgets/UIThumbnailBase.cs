/*
 * Passes simple values on to the parts of a thumbnail, mostly by switching objects on or off.
 * SetRarity does nothing here; a subclass chooses how to show rarity, and the reward thumbnail
 * forwards it to SetRarityStar.
 */
namespace VkoUI;

/// <summary>A simpler dress for a thumbnail, with a row of stars for the rarity.</summary>
public class UIThumbnailBase : Component, INeedsParts
{
    [Field] public readonly UIRarityStar rarityStar = null!;

    [Field] private readonly ThumbnailParameter _parameter = null!;
    [Field] private readonly SceneObject _lockIcon = null!, _selectedCursor = null!, _contents = null!;
    [Field] private readonly XIUIButton _button = null!;

    public virtual void SetRarity(int rarity, int maxRarity) { }

    public void SetRarityStar(int rarity, int maxRarity)
    {
        (rarityStar.maxNum, rarityStar.num) = (maxRarity, rarity);
        // A rarity of 0 or less hides the whole row.
        rarityStar.Object.ActiveSelf = rarity > 0;
    }

    /// <summary>
    /// Negative values are shown as 0.
    /// </summary>
    public void SetParameter(UIConstant.StatusType statusType, int parameterValue) =>
        _parameter.Set(statusType, Math.Max(parameterValue, 0));

    public void SetSelected(bool isSelected) => _selectedCursor.ActiveSelf = isSelected;
    public void SetLock(bool isLock) => _lockIcon.ActiveSelf = isLock;
    public void SetContentsActive(bool isActive) => _contents.ActiveSelf = isActive;

    public void SetButtonSe() => _button.button.playSe = true;
}

public sealed class UIRewardThumbnailBehaviour : UIThumbnailBase
{
    public override void SetRarity(int rarity, int maxRarity) => SetRarityStar(rarity, maxRarity);
}
