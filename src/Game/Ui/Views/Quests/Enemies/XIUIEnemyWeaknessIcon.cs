namespace VkoUI;

/// <summary>The sign of an element, a weapon or magic.</summary>
public sealed partial class XIUIEnemyWeaknessIcon : XIUICustomBase
{
    /// <summary>A hundred numbers for each kind.</summary>
    public enum WeakType
    {
        EARTH = 1, WIND, WATER, FIRE, DARK, LIGHT, MOON, WOOD,
        AXE = 101, BOOMERANG, BOW, FLAIL, GLOVE, JAVELIN, KNIFE, LANCE, STAFF, SWORD, WHIP,
        MAGIC_ATTACK = 201,
        NONE = 901,
    }

    /// <summary>Those of all members but the last, in their order.</summary>
    [Field] private readonly XIUIImageChanger _icon;

    public override void OnSet()
    {
        _icon.Set(Array.IndexOf(Enum.GetValues<WeakType>(), entity.weakType));
        Object.GetOrAdd<CanvasGroup>().Alpha = entity.isMinor ? 0.35f : 1;
    }

    public partial class Entity
    {
        public WeakType weakType = WeakType.NONE;
        public bool isMinor;
    }
}

public sealed class XIUIEnemyWeaknessVirtualScrollView
    : XIUIVirtualScrollView<XIUIEnemyWeaknessIcon.Entity, XIUIEnemyWeaknessIcon>;

public static class UIEnemyWeaknessSetting
{
    private const int Weapons = 100;

    /// <summary>Elements first, then weapons, then magic; the number 0 is none.</summary>
    public static IEnumerable<XIUIEnemyWeaknessIcon.WeakType> KindsOf(
        IEnumerable<int> attributeTypes, IEnumerable<int> weaponTypes, bool hasMagicWeakness) =>
        attributeTypes.Concat(weaponTypes.Select(type => type + Weapons))
            .Append(hasMagicWeakness ? (int)XIUIEnemyWeaknessIcon.WeakType.MAGIC_ATTACK : 0)
            .Where(number => number % Weapons != 0)
            .Select(number => (XIUIEnemyWeaknessIcon.WeakType)number);
}
