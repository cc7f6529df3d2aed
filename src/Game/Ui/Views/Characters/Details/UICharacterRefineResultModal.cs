/*
 * Two result pop-ups for a character's growth, and the row that both use for each status. The
 * caller fills the entity, and OnSet then lays out the panel and hands the figure, its animation
 * names and the sequence flag to Animate. BurstCue is taken from the same successTitle, so the
 * grade must be in the entity as well. Only the first pop-up has a layout for a material, which
 * goes without the stage.
 */
namespace VkoUI;

public sealed partial class UICharacterRefineResultModal : UIGrowthResultModal
{
    private const float RESULT_X_POS_WITH_UNIT_PREVIEW = 193;

    [Part] public readonly XIUILoadSceneObjectRender unitPreview;
    [Part<int[]>] public readonly XIUIText beforeLevel, afterLevel;

    [Part] public readonly XIUICharacterRefineParameter
        hp, mp, physicalAttack, physicalDefence, magicAttack, magicDefence, luck;

    [Field] private readonly RectTransform _result;
    [Field] private readonly SceneObject _stage;
    [Field] private readonly XIUIFrame _successTitle;

    protected override string BurstCue => CueOf(entity.successTitle);

    public override void OnSet()
    {
        // Every grade except NORMAL passes the same true, so this title does not tell the higher
        // ones apart; BurstCue gets the grade itself.
        _successTitle.Set(entity.successTitle != UIConstant.RefineSuccess.NORMAL);
        // Without a figure beside it the panel needs no room at the side, so it goes to 0 instead
        // of 193.
        _result.SetAnchoredPositionX(entity.isMaterial ? 0 : RESULT_X_POS_WITH_UNIT_PREVIEW);
        _stage.ActiveSelf = !entity.isMaterial;
        Animate(unitPreview, entity.unitAnimationNameList, entity.sequentialAnimation);
    }

    public new partial class Entity
    {
        public UIConstant.RefineSuccess successTitle;
        public bool canEvolution, sequentialAnimation, isMaterial;
        public List<string> unitAnimationNameList = [];
    }
}

public sealed partial class UICharacterStatusWaterResultModal : UIGrowthResultModal
{
    [Part] public readonly XIUILoadSceneObjectRender unitPreview;

    [Part] public readonly XIUICharacterRefineParameter
        hp, mp, physicalAttack, physicalDefence, magicAttack, magicDefence, luck;

    protected override string BurstCue => CueOf(entity.successTitle);

    public override void OnSet() => Animate(unitPreview, entity.unitAnimationNameList, entity.sequentialAnimation);

    public new partial class Entity
    {
        public UIConstant.RefineSuccess successTitle;
        public bool sequentialAnimation;
        public List<string> unitAnimationNameList = [];
    }
}

/// <summary>A status before and after; one that stays shows only the first.</summary>
public sealed partial class XIUICharacterRefineParameter : XIUICustomBase
{
    [Part<int>] public readonly XIUIText beforeValue;
    [Part<int>] public readonly XIUITextExtends afterValue;
    [Part<int>] public readonly XIUIText addition;

    /// <summary>Holds the arrow, the value after and the difference.</summary>
    [Field] private readonly SceneObject _gain;

    /// <summary>
    /// From 120 to 150 the addition is 30; from 120 to 120 it is 0.
    /// </summary>
    public static Entity Between(int before, int after) =>
        new() { beforeValue = before, afterValue = after, addition = after - before };

    /// <summary>
    /// A fall counts like no change: 150 to 120 gives -30, and only 150 is left showing.
    /// </summary>
    public override void OnSet() => _gain.ActiveSelf = entity.addition > 0;
}
