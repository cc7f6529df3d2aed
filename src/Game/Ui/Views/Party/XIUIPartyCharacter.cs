namespace VkoUI;

/// <summary>A member's card: face, element, weapon, level and combat power.</summary>
public sealed partial class XIUIPartyCharacter : XIUICustomBase
{
    public enum CombatPowerState { UP, DOWN, STAY }

    [Part] public readonly XIUILoadAssetImage thumb;
    [Part<int>] public readonly XIUIText level, limitBreakCount, combatPower;
    [Part] public readonly XIUIImageChanger weaponType, attributeType;
    [Part] public readonly XIUIButtonExtends button;

    [Field] private readonly XIUIImageChanger _rarityStar, _frames, _limitBreakIcon;
    [Field] private readonly List<CombatPower> _combatPowers = [];
    [Field] private readonly Image _combatPowerArrow;
    [Field] private readonly UIBlink _attrBlink;

    public override void OnSet()
    {
        _rarityStar.Set(entity.rarity);
        _frames.Set(entity.rarity);
        _limitBreakIcon.SetActive(!entity.isAwakening && entity.limitBreakCount > 0);
        _limitBreakIcon.Set(entity.isMaxLimitBreakCount ? 2 : 1);

        if (_combatPowers.Find(look => look.state == entity.combatPowerState) is not { } shown) return;
        combatPower.Label?.Color = shown.fontColor;
        (_combatPowerArrow.Sprite, _combatPowerArrow.Enabled) = (shown.stateArrow, shown.stateArrow is not null);
    }

    public void PlayAttributeIconBlinkAnimation()
    {
        if (!Object.IsActive) return;
        _attrBlink.PlayAnimation();
        _attrBlink.image.SetAlpha(1);
    }

    public void StopAttributeIconBlinkAnimation()
    {
        _attrBlink.image.SetAlpha(0);
        _attrBlink.ResetAnimation();
    }

    protected override void OnFirstSet() => _attrBlink.Init();

    public sealed record CombatPower(CombatPowerState state, Color fontColor, Sprite? stateArrow = null);

    public partial class Entity
    {
        public int rarity, attributeMatchBonus;
        public bool isMaxLimitBreakCount, isAwakening;
        public CombatPowerState combatPowerState = CombatPowerState.STAY;
    }
}

public sealed partial class XIUIPartyCharacterStatus : XIUICustomBase
{
    [Part] public readonly XIUIText name;
    [Part<int>] public readonly XIUIText hp, mp, physicalAttack, physicalDefence, magicalAttack, magicalDefence, luck;
}
