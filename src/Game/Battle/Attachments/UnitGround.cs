namespace Tarnel.Battle;

/// <summary>What lies under a unit: its shadow, and the marker that shows it to be the target.</summary>
public sealed class UnitGround : Component
{
    [Field] public BattleTargetMarker? TargetMarker { get; set; }
    [Field] public UnitGroundShadow? Shadow { get; set; }

    /// <summary>The ring under the character whom the player leads.</summary>
    [Field] public SceneObject? PlayerRing { get; set; }

    public void SetShadow(bool useShadow) => Shadow?.Show(useShadow);
}

/// <summary>The shadow under a bullet, which stays on the ground while that flies.</summary>
public sealed class BulletGround : Component
{
    [Field] public UnitGroundShadow? Shadow { get; set; }

    public void SetShadow(bool useShadow) => Shadow?.Show(useShadow);
}

/// <summary>A patch of shade. It comes and goes at once, whatever its fade's duration says.</summary>
public sealed class UnitGroundShadow : Component
{
    [Field] public float FadeDuration { get; set; } = 0.3f;

    public void FadeIn() => Show(true);
    public void FadeOut() => Show(false);

    internal void Show(bool isShown)
    {
        Transform.LocalScale = isShown ? Vector3.One : Vector3.Zero;
        Get<Tarnel.Engine.Figures.Model>()?.Alpha = isShown ? 1 : 0;
    }
}
