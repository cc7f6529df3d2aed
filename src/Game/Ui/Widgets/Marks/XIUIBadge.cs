namespace VkoUI;

/// <summary>The mark in the corner of what has news: a count, or an exclamation mark.</summary>
public partial class XIUIBadge : XIUICustomBase
{
    public enum BadgeType { NONE, VALUE, EXCLAMATION_MARK }

    public const int BadgeMaxValue = 99;

    [Field] private readonly CanvasGroup _plate;
    [Field] private readonly TextLabel _badgeValue;

    public override void OnSet()
    {
        var text = entity switch
        {
            { badgeType: BadgeType.NONE } => null,
            { badgeType: BadgeType.EXCLAMATION_MARK } => "!",
            { badgeValue: > BadgeMaxValue } => $"{BadgeMaxValue}+",
            { badgeValue: > 0 } => $"{entity.badgeValue}",
            _ => null,
        };
        _plate.Alpha = text is null ? 0 : 1;
        if (text is not null) _badgeValue.Text = text;
    }

    public partial class Entity
    {
        public int badgeValue;
        public BadgeType badgeType;
    }
}
