namespace VkoUI;

/// <summary>A row of stars, lit or not.</summary>
public class RarityStarController : XIUIData, IPart<int>
{
    public enum OnOff { Off, On }

    /// <summary>Each has the unlit picture first. All that are below it, where the document names none.</summary>
    [Field] public XIUIImageChanger[] stars { get; set; } = [];

    private XIUIImageChanger[] Stars => stars.Length > 0 ? stars : stars = [.. Object.GetBelow<XIUIImageChanger>()];

    /// <summary>Lights so many of all stars; with none lit none is shown.</summary>
    public void Set(int numRarity) => SetRarity(numRarity, numRarity < 1 ? 0 : Stars.Length);

    public void SetRarity(int numRarity, int numRarityMax)
    {
        for (var i = 0; i < Stars.Length; i++)
        {
            stars[i].Object.ActiveSelf = i < numRarityMax;
            stars[i].Set(i < numRarity ? OnOff.On : OnOff.Off);
        }
    }
}
