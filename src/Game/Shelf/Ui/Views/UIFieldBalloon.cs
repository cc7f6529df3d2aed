namespace VkoUI;

/// <summary>The sign that says what a place in the field is for.</summary>
public sealed class UIFieldBalloon : Component
{
    public enum BalloonIcon { TALK, FORMATION, REFINE, LOTTERY, SHOP, BLACK_SMITH, MULTI, QUEST }

    [Field] private readonly Image _icon = null!;
    [Field] private readonly List<Sprite> _spritss = [];

    /// <summary>A kind without a picture gets the nearest one.</summary>
    public void SetIcon(BalloonIcon iconType)
    {
        if (_spritss.Count > 0) _icon.Sprite = _spritss[Math.Clamp((int)iconType, 0, _spritss.Count - 1)];
    }
}
