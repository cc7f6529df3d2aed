/*
 * Names the choices for filtering lists. Each enum counts from 0, so RARITY_1 is 0, and reordering
 * members changes their numbers.
 */
namespace VkoUI;

public static partial class UIConstant
{
    /// <summary>What lists are filtered by: these have no NONE.</summary>
    public static class Filter
    {
        public enum Rarity { RARITY_1, RARITY_2, RARITY_3, RARITY_4, RARITY_5, RARITY_6 }
        public enum AttributeType { EARTH, WIND, WATER, FIRE, DARK, LIGHT, MOON, WOOD }
        public enum WeaponType { AXE, BOOMERANG, BOW, FLAIL, GLOVE, KNIFE, LANCE, STAFF, SWORD }
        public enum EquipmentType { HEAD, BODY, ARM, NECKLACE, RING, SPECIAL }
    }
}
