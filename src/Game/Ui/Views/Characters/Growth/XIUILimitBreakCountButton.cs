/*
 * Draws a tab for one limit break and a panel for one skill. The tab sets its mark, its dimming
 * and its highlight from its record, and hands clicks on to the action there. The panel's OnSet is
 * put together from smaller public setters, so that colour, visibility or type can also be
 * refreshed alone; SetLimitBreakContents takes its alpha from the caller, the others read the
 * entity.
 */
namespace VkoUI;

/// <summary>One of the six limit breaks: dim until it is reached.</summary>
public sealed partial class XIUILimitBreakCountButton : XIUICustomBase
{
    /// <summary>
    /// Only this exact count gets picture 2 of the mark; 1 to 5 get picture 1.
    /// </summary>
    private const int LastCount = 6;

    [Part<int>] public readonly XIUIText limitBreakCount;

    [Field] public readonly XIUIImageChanger limitBreakIcon;
    [Field] public readonly UIButton uiButton;
    [Field] private readonly SceneObject _highlight, _reached;

    public void SetHighlight(bool isOn) => _highlight.ActiveSelf = isOn;

    public override void OnSet()
    {
        LimitBreakMark.Show(
            limitBreakIcon, limitBreakCount, entity.limitBreakCount, entity.limitBreakCount == LastCount);
        // An unreached break has its icon at 0.3 alpha; the number is left alone.
        limitBreakIcon.baseImage.RendererAlpha = entity.isLimitBreak ? 1 : 0.3f;
        _reached.ActiveSelf = entity.isLimitBreak;
        // A highlight given from outside through SetHighlight lasts until the next OnSet, which
        // puts back the one in the record.
        SetHighlight(entity.isLimitBreakSelect);
    }

    /// <summary>
    /// The record is looked up at the time of the click, so a record set later is used without
    /// subscribing again.
    /// </summary>
    protected override void OnFirstSet() => uiButton.onClick += () => entity.button.onClick?.Invoke();

    public partial class Entity
    {
        public bool isLimitBreak, isLimitBreakSelect;
        public XIUIButton.ActionEntity button = new();
    }
}

public sealed class XIUILimitBreakCountButtonList
    : XIUIDataListBase<XIUILimitBreakCountButton, XIUILimitBreakCountButton.Entity>;

/// <summary>A skill at one count of limit breaks.</summary>
public sealed partial class XIUILimitBreakSkill : XIUICustomBase
{
    public enum SkillIconType { NONE, SPECIAL_ATTACK, SKILL, PASSIVE_SKILL }

    [Part] public readonly XIUIText skillName, skillDetails;
    [Part<int>] public readonly XIUIText skillMp, skillLevel;

    [Field] public readonly XIUILoadAssetImage skillIcon;

    /// <summary>The signs of the special attack, of an ordinary skill and of a passive one.</summary>
    [Field] public readonly XIUIFrame staticIcon;
    [Field] private readonly CanvasGroup _limitBreakSkillContents;
    [Field] private readonly Color _defaultColor = Color.White, _defaultDetailsColor = Color.White,
        _limitBreakColor = Color.White, _limitBreakDetailsColor = Color.White;

    public void SetLimitBreakContents(float alpha) => _limitBreakSkillContents.Alpha = alpha;

    /// <summary>
    /// Skills after the break take a second pair of colours: one for MP and level, another for the
    /// details.
    /// </summary>
    public void SetColor()
    {
        skillMp.Label!.Color = skillLevel.Label!.Color = entity.isLimitBreakSkill ? _limitBreakColor : _defaultColor;
        skillDetails.Label!.Color = entity.isLimitBreakSkill ? _limitBreakDetailsColor : _defaultDetailsColor;
    }

    public void SetSkillType()
    {
        var isOrdinary = entity.skillIconType == SkillIconType.SKILL;
        // Frame 0 is for a special attack, 1 for an ordinary skill and 2 for anything else, NONE
        // included.
        staticIcon.Set(entity.skillIconType == SkillIconType.SPECIAL_ATTACK ? 0 : isOrdinary ? 1 : 2);
        // Only an ordinary skill has a picture of its own and an MP cost; for the other types the
        // picture is set to null and the cost is hidden.
        skillIcon.Set(isOrdinary ? entity.skillIcon : null);
        skillMp.SetActive(isOrdinary);
    }

    public override void OnSet()
    {
        SetColor();
        // An empty panel is made transparent rather than inactive, so its parts are still updated
        // beneath.
        SetLimitBreakContents(entity.isView ? 1 : 0);
        // A level of 0 hides the label.
        skillLevel.SetActive(entity.skillLevel > 0);
        SetSkillType();
    }

    public partial class Entity
    {
        public string? skillIcon;
        public SkillIconType skillIconType;

        /// <summary>Whether it is the skill after the limit break.</summary>
        public bool isLimitBreakSkill;

        /// <summary>Whether there is anything to show.</summary>
        public bool isView;
    }
}
