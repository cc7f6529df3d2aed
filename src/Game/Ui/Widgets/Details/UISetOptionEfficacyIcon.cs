namespace VkoUI;

/// <summary>The sign of what a set of equipment does, in the image on its object.</summary>
public sealed class UISetOptionEfficacyIcon : Component
{
    [Field] private Sprite?[] _efficacySprites = [];

    /// <summary>The list begins with type 1.</summary>
    public void SetEfficacyOptionSprite(int efficacyType) => Show(efficacyType - 1);

    /// <summary>The list begins with type 0; types from 100 on have no sign.</summary>
    [Spare] public void SetEfficacySprite(int efficacyType) =>
        Show(efficacyType >= 100 ? -1 : Math.Min(Math.Max(0, efficacyType), _efficacySprites.Length - 1));

    private void Show(int index)
    {
        var image = Object.GetOrAdd<Image>();
        image.Sprite = _efficacySprites.ElementAtOrDefault(index);
        image.Enabled = image.Sprite is not null;
    }
}
