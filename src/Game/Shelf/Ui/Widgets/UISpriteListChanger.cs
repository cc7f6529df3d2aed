namespace VkoUI;

/// <summary>Shows one picture of a list in an image: the one on its object, unless another is named.</summary>
public sealed class UISpriteListChanger : Component
{
    [Field] private List<Sprite> _sprites = [];
    [Field] private Image? _baseImage = null;

    public void SetSpriteAt(int index)
    {
        if (_sprites.Count == 0 || (_baseImage ?? Get<Image>()) is not { } image) return;
        image.Sprite = _sprites[Math.Clamp(index, 0, _sprites.Count - 1)];
        image.Enabled = image.Sprite is not null;
    }
}
