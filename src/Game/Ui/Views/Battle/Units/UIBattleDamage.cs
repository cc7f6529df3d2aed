using static VkoUI.UIBattleConstant;

namespace VkoUI;

/// <summary>One number that springs from a hit or a healing. Its owner places it and tells it when to go.</summary>
public sealed partial class UIBattleDamage : BattleHudView
{
    private const float FadeSeconds = 1 / 6f, TotalRiseSeconds = 0.25f;

    /// <summary>Of numbers that are none of the player's, and of those over someone who is about to strike.</summary>
    private const float AsideScale = 0.6f, FaintAlpha = 0.45f;

    [Field] private readonly BattleDamageLabel _label;
    [Field] private readonly BattleDamage _numbers = null!;
    [Field] private readonly RectTransform _container;
    private bool _isPlayOutAnimation;

    public override void OnSet() => _label.SetLabelSprite(entity.isAside ? DamageType.NONE : entity.type);

    public override void In() => Show();

    /// <summary>An exit that still runs belongs to the number before, and is dropped.</summary>
    public void Show()
    {
        this.Stopped();
        (_isPlayOutAnimation, _container.AnchoredPosition) = (false, Vector2.Zero);
        canvasGroup.Alpha = entity.isFaint ? FaintAlpha : 1;
        Transform.LocalScale = new Vector3(entity.isAside ? AsideScale : 1);
        _numbers.SetDamageNumber(entity.value, entity.type, entity.isEffectiveDamage);
        _label.Play(entity.type);
    }

    public override void Out()
    {
        if (_isPlayOutAnimation) return;
        _isPlayOutAnimation = true;
        var rise = entity.type == DamageType.TOTAL ? TotalRiseSeconds : 0;
        World.Tweens.Run(this, -rise, FadeSeconds, rise + FadeSeconds, static (self, time) => self.Leave(time))
            .With(Ease.Linear).Then(Gone);
    }

    public void SetVisible(bool isVisible) => canvasGroup.Alpha = isVisible ? 1 : 0;

    private Action Gone => field ??= () =>
    {
        SetVisible(_isPlayOutAnimation = false);
        OutAnimationFinish();
        entity.onCompletedOutAnimation?.Invoke();
    };

    /// <param name="time">Seconds since it began to fade; a total first rises a little.</param>
    private void Leave(float time)
    {
        var share = Math.Max(0, time / FadeSeconds);
        var risen = entity.type == DamageType.TOTAL ? 15 * Math.Min(1, 1 + time / TotalRiseSeconds) : 0;
        _container.AnchoredPosition = new Vector2(0, risen + 20 * Ease.QuadIn.At(share));
        canvasGroup.Alpha = Math.Min(canvasGroup.Alpha, 1 - Ease.QuadOut.At(share));
    }

    public partial class Entity
    {
        public DamageType type;
        public Action? onCompletedOutAnimation;
        public int value;
        public bool isEffectiveDamage;
        public bool isAside;
        public bool isFaint;
    }
}

/// <summary>The word over a number: it has a child for each kind that has one, named as the kind.</summary>
public sealed class BattleDamageLabel : Component
{
    private static readonly string[] Names = Enum.GetNames<DamageType>();

    public void SetLabelSprite(DamageType type)
    {
        for (var i = 0; i < Object.Children.Count; i++)
            Object.Children[i].ActiveSelf = Object.Children[i].Name == Names[(int)type];
    }

    public void Play(DamageType type)
    {
        this.Stopped();
        Transform.LocalScale = Vector3.One;
        if (type is not (DamageType.CRITICAL or DamageType.TOTAL)) return;
        World.Tweens.Run(this, type == DamageType.TOTAL ? 2f : 2.5f, 1f, 0.3f,
            static (self, scale) => self.Transform.LocalScale = new Vector3(scale)).With(Ease.ExpoOut);
    }
}
