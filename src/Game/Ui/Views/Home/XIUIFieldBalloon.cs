namespace VkoUI;

/// <summary>The sign over something in the field that can be tapped.</summary>
public sealed partial class XIUIFieldBalloon : XIUICustomBase, IReadOn
{
    public enum BalloonIcon { TALK, FORMATION, REFINE, LOTTERY, SHOP, QUEST, BLACKSMITH, MISSION, FRIEND }

    [Part<BalloonIcon>] private readonly XIUIImageChanger balloonIcon;

    [Part] private readonly XIUIVisible isNew;

    [Field] private readonly VkoUIButton _button;
    [Field] private readonly UISimpleAnimationController _simpleAnimation;

    public override void In() => _simpleAnimation.Play("In");

    /// <summary>It takes no tap until it has come in again.</summary>
    public void Out()
    {
        _button.IsEnabled = false;
        _simpleAnimation.Play("Out");
    }

    protected override void OnFirstSet()
    {
        _button.onClick += () =>
        {
            UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_DECISION);
            entity.onClick?.Invoke();
        };
        _simpleAnimation.onCompletedAnimation = () =>
        {
            if (_simpleAnimation.animationState == "In") _button.IsEnabled = true;
            else entity.onCompletedOutAnimation?.Invoke();
        };
    }

    public partial class Entity
    {
        public Action? onClick;
        public Action? onCompletedOutAnimation;
    }
}
