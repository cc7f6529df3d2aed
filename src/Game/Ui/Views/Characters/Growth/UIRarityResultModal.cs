/*
 * Presents a character after an evolution or an awakening. The base OnSet fills the stars from the
 * resulting character, and InAnimationFinish later plays the effect for that same number, so OnSet
 * has to come first. Both derived modals call the base OnSet before their own part: evolution
 * places the result beside the figure or alone, and awakening fills the gauge at the level cap.
 */
namespace VkoUI;

/// <summary>A character that has won a star: its figure and name, and its thumbnails before and after.</summary>
public abstract partial class UIRarityResultModal : UIGrowthResultModal
{
    [Part] public readonly XIUILoadSceneObjectRender unitPreview;
    [Part] public readonly XIUIImageChanger attributeIcon, weaponIcon;
    [Part] public readonly XIUIText nickName, name;
    [Part] public readonly XIUICharacterThumbnail character, resultCharacter;
    [Part] public readonly XIUIMaskGage expGauge;
    [Part<int>] public readonly XIUIText exp;

    [Field] private readonly UIRarityStar _rarityStar;
    [Field] private readonly UIRarityEffect _rarityEffect;

    protected override string? RisingCue => null;

    public override void OnSet()
    {
        // A null or empty nickname hides its label.
        nickName.SetActive(!string.IsNullOrEmpty(entity.nickName));
        (_rarityStar.maxNum, _rarityStar.num) = (entity.resultCharacter.maxRarity, entity.resultCharacter.rarity);
    }

    public override void InAnimationFinish()
    {
        base.InAnimationFinish();
        // Reads the number back from the stars that OnSet has lit, and waits for the opening
        // animation so that the effect does not play during it.
        _rarityEffect.RarityEffectPlay(_rarityStar.num);
    }
}

public sealed partial class UICharacterEvolutionResultModal : UIRarityResultModal
{
    private const float RESULT_X_POS_WITH_UNIT_PREVIEW = 210;

    [Part<int[]>] public readonly XIUITextExtends currentLevel, resultLevel;

    [Field] private readonly RectTransform _result;
    [Field] private readonly SceneObject _stage;

    protected override string BurstCue => "JINGLE_SYSTEM04";

    public override void OnSet()
    {
        base.OnSet();
        // A material has no figure to show: the stage is switched off and the result sits at 0.
        // Otherwise the result moves to 210 to leave room for the stage.
        _result.SetAnchoredPositionX(entity.isMaterial ? 0 : RESULT_X_POS_WITH_UNIT_PREVIEW);
        _stage.ActiveSelf = !entity.isMaterial;
        Animate(unitPreview, entity.unitAnimationNameList, entity.sequentialAnimation);
    }

    public new partial class Entity
    {
        public bool isMaterial, sequentialAnimation;
        public List<string> unitAnimationNameList = [];
    }
}

public sealed partial class UICharacterAwakeningResultModal : UIRarityResultModal
{
    [Part<int[]>] public readonly XIUITextExtends level;

    [Part] public readonly XIUICharacterEvolutionResultStatusParameter
        hp, mp, physicalAttack, physicalDefence, magicAttack, magicDefence, luck;

    protected override string BurstCue => "JINGLE_SYSTEM05";

    public override void OnSet()
    {
        base.OnSet();
        // The level array holds the current level and then the cap. [50, 50] fills the gauge,
        // while [49, 50] leaves it as it is. A null array or one with fewer than two numbers does
        // not match, so nothing is compared.
        if (entity.level is [var now, var cap, ..] && now >= cap) expGauge.SetMask(1);
    }
}

public sealed partial class XIUICharacterEvolutionResultStatusParameter : XIUICustomBase
{
    [Part<int>] public readonly XIUIText value;
    [Part<int>] public readonly XIUITextExtends afterValue;
}
