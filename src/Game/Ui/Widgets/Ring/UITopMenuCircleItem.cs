namespace VkoUI;

/// <summary>One spoke of a ring menu. It turns about the middle while the button at its end stays upright.</summary>
public sealed class UITopMenuCircleItem : UITopMenuCircleLayer<UITopMenuCircleItem, UITopMenuCircleItemAnimation>
{
    [Field] private RectTransform _animationContainer = null!;

    [Field] public XIUITopMenuCircleButton circleButton { get; private set; } = null!;

    public Entity entity { get; private set; } = new();
    public XIUITopMenuCircleButton.TopMenuType menuType => circleButton.menuType;

    /// <summary>Its place on the ring, in degrees counter-clockwise from the top.</summary>
    public float rotation { get; private set; }

    /// <summary>How far it is turned from there.</summary>
    public float animationRotation { get; private set; }

    public void Set(Entity given)
    {
        Initialize();
        entity = given;
        circleButton.Set(given.circleButton);
    }

    public void SetRotation(float angle)
    {
        Turn(Transform, rotation = angle);
        circleButton.SetRotation(-angle);
    }

    public void SetAnimationRotation(float angle)
    {
        Turn(_animationContainer, animationRotation = angle);
        circleButton.SetAnimationRotation(-angle);
    }

    internal static void Turn(Transform layer, float degrees) =>
        layer.LocalRotation = Angles.ToRotation(new Vector3(0, 0, degrees));

    public sealed class Entity
    {
        public XIUITopMenuCircleButton.Entity circleButton = new();
    }
}
