/*
 * Lines up one icon for each weakness of an enemy and makes those flash that a hit matches. OnSet
 * fills the icons from the left through IconAt, which makes a new one only when the row is too
 * short, and then hides those left over. Each BattleWeaknessIcon remembers the kind it shows, and
 * ShowTargetEffect compares a hit with that.
 */
using AttributeType = VkoUI.UIConstant.AttributeType;
using WeaponType = VkoUI.UIConstant.WeaponType;

namespace VkoUI;

/// <summary>A row of what an enemy is weak against: elements, then weapons, then magic.</summary>
public sealed partial class XIUIBattleWeaknessAttribute : BattleWidget
{
    private readonly List<BattleWeaknessIcon> _icons = [];
    [Field] private readonly Template _iconBase = null!;

    public override void OnSet()
    {
        // Both the number of icons used and the next index. It grows by one per icon, which IconAt
        // relies on. Going from four weaknesses to two leaves it at 2, and the last loop resets
        // icons 2 and 3.
        var shown = 0;
        foreach (var type in entity.attributeTypes)
        {
            if (type != AttributeType.NONE) IconAt(shown++).SetAttributeIcon(type);
        }
        foreach (var type in entity.weaponTypes)
        {
            if (type != WeaponType.NONE) IconAt(shown++).SetWeaponTypeIcon(type);
        }
        if (entity.isMagicAttack) IconAt(shown++).SetMagicIcon();
        canvasGroup.Alpha = shown > 0 ? 1 : 0;
        while (shown < _icons.Count) _icons[shown++].Reset();
    }

    /// <summary>Lights the weaknesses that a hit has met.</summary>
    public void ShowTargetEffect(AttributeType attributeType, WeaponType weaponType, bool isMagicAttack)
    {
        foreach (var icon in _icons)
        {
            // NONE is left out on both sides, as a hit without an element or weapon must not match
            // an icon that holds that value.
            if ((attributeType != AttributeType.NONE && icon.attributeType == attributeType)
                || (weaponType != WeaponType.NONE && icon.weaponType == weaponType)
                || (isMagicAttack && icon.IsMagic())) icon.PlayGlowAnimation();
        }
    }

    private BattleWeaknessIcon IconAt(int index)
    {
        // Adds at most one icon, so an index may be at most the count; a larger one would fail on
        // the next line.
        if (index == _icons.Count) _icons.Add(_iconBase.Create(Object).Get<BattleWeaknessIcon>()!);
        return _icons[index];
    }

    public partial class Entity
    {
        public List<AttributeType> attributeTypes = [];
        public List<WeaponType> weaponTypes = [];
        public bool isMagicAttack;
    }
}

public sealed class BattleWeaknessIcon : Component, INeedsParts
{
    [Field] private readonly Image _icon = null!, _effect = null!;
    [Field] private readonly Sprite[] _attributeSprites = [], _weaponTypeSprites = [];
    [Field] private readonly Sprite? _magicSprite = null;
    private bool _isMagicAttack;

    public AttributeType attributeType { get; private set; }
    public WeaponType weaponType { get; private set; }

    public bool IsMagic() => _isMagicAttack;
    public void SetAttributeIcon(AttributeType type) => Show(Pick(_attributeSprites, (int)type), attribute: type);
    public void SetWeaponTypeIcon(WeaponType type) => Show(Pick(_weaponTypeSprites, (int)type), weapon: type);
    public void SetMagicIcon() => Show(_magicSprite, isMagic: true);
    public void Reset() => Show(null);
    public void PlayGlowAnimation() => _effect.Fade(1, 0, 0.5f, Ease.QuadInOut);

    /// <summary>
    /// The glow starts unseen, and PlayGlowAnimation ends at alpha 0 again.
    /// </summary>
    protected override void OnCreate() => _effect.HoldAlpha(0);

    /// <summary>
    /// Holds the index within the array: with five sprites, 7 gives the last one. The array needs
    /// at least one sprite.
    /// </summary>
    private static Sprite Pick(Sprite[] sprites, int index) => sprites[Math.Clamp(index, 0, sprites.Length - 1)];

    /// <summary>
    /// Overwrites all three kinds at once, so a reused icon keeps nothing of its former weakness. A
    /// null sprite also switches the object off.
    /// </summary>
    private void Show(Sprite? sprite, AttributeType attribute = 0, WeaponType weapon = 0, bool isMagic = false)
    {
        (attributeType, weaponType, _isMagicAttack) = (attribute, weapon, isMagic);
        (_icon.Sprite, Object.ActiveSelf) = (sprite, sprite is not null);
    }
}
