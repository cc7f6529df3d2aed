namespace VkoUI;

/// <summary>
/// The seven statuses and the six slots. Its figure stands outside the tab, and stays when that changes.
/// </summary>
public sealed partial class XIUICharacterDetailsStatus : XIUICharacterDetailsPanel
{
    [Part] public readonly XIUILoadSceneObjectRender unitPreview;
    [Part<int>] public readonly XIUIText limitBreakCount;
    [Part] public readonly XIUIButtonExtends statusDetailsButton;

    [Part] public readonly XIUICharacterDetailsStatusParameter
        hp, mp, physicalAttack, physicalDefence, magicAttack, magicDefence, luck;

    [Part] public readonly XIUIEquipmentThumbnail head, body, arm, necklace, ring, special;
    [Part] public readonly XIUIButtonExtends equipmentButton;

    [Field] private readonly SceneObject _limitBreak;
    [Field] private readonly XIUIImageChanger _limitBreakIcon;

    /// <summary>In the order of the kinds of equipment.</summary>
    public XIUIEquipmentThumbnail[] Slots => field ??= [head, body, arm, necklace, ring, special];

    public override void OnSet()
    {
        LimitBreakMark.Show(_limitBreakIcon, limitBreakCount, entity.limitBreakCount, entity.isMaxLimitBreakCount);
        _limitBreak.ActiveSelf = !entity.isAwakening;
        foreach (var slot in Slots) slot.SetContentsActive(!string.IsNullOrEmpty(slot.entity.thumb));
    }

    public partial class Entity
    {
        public int rarity;
        public bool isMaxLimitBreakCount, isAwakening;
    }
}

/// <summary>A status with all its bonuses, and how much of it they are.</summary>
public sealed partial class XIUICharacterDetailsStatusParameter : XIUICustomBase
{
    [Part<int>] public readonly XIUIText value, addition;

    public override void OnSet() => addition.SetActive(entity.addition > 0);
}

/// <summary>Level, experience and stars.</summary>
public sealed partial class XIUICharacterDetailsCommonStatus : XIUICharacterDetailsPanel
{
    private const float CHARACTER_POS_X = 226, CHARACTER_POS_Y = -501;

    [Part<int[]>] public readonly XIUITextExtends level;
    [Part] public readonly XIUIMaskGage expGauge;

    /// <summary>What the next level still needs.</summary>
    [Part<int>] public readonly XIUIText exp;

    [Field] private readonly UIRarityStar _rarity;

    /// <summary>The stars lie at everybody's feet: over a material they would lie across its card.</summary>
    public void SetRarityPosition() => _rarity.Object.Rect.AnchoredPosition = new(CHARACTER_POS_X, CHARACTER_POS_Y);

    public override void OnSet()
    {
        (_rarity.maxNum, _rarity.num) = (entity.maxRarity, entity.rarity);
        if (entity.level is [var now, var cap, ..] && now >= cap) expGauge.SetMask(1);
    }

    public partial class Entity
    {
        public int rarity, maxRarity;
    }
}
