/*
 * Shows the sorties left against their maximum, as 2/5 for 2 of 5, with a format of its own for
 * none left.
 */
namespace VkoUI;

/// <summary>How often a character may still go into the abyss.</summary>
public sealed partial class XIUISortieInfo : XIUICustomBase
{
    [Field] private readonly XIUIText _sortieAmount;
    [Field] private readonly string _normalStyle = "{0}/{1}", _emptyStyle = "{0}/{1}";

    public override void OnSet()
    {
        // Only exactly 0 takes the empty style; a negative amount would keep the normal one.
        _sortieAmount.FormatText = entity.sortieAmountLeft == 0 ? _emptyStyle : _normalStyle;
        _sortieAmount.Set([entity.sortieAmountLeft, entity.sortieMax]);
    }

    public void SetVisible(bool isVisible) => Object.ActiveSelf = isVisible;

    public partial class Entity
    {
        public int sortieAmountLeft, sortieMax;
    }
}
