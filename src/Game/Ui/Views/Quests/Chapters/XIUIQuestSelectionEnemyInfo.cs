/*
 * Turns the entity's attribute, weapon and magic weaknesses into one list of signs. OnSet builds
 * the list and the notes that go with it, while LateUpdate sets the arrows from the scroll
 * position, which moves without a new OnSet.
 */
namespace VkoUI;

/// <summary>What the enemies of a chapter are weak to. More signs than fit can be scrolled.</summary>
public sealed partial class XIUIQuestSelectionEnemyInfo : XIUICustomBase, ILateUpdate
{
    public const int MAX_COUNT = 8;

    [Field] public readonly XIUIEnemyWeaknessVirtualScrollView weaknesses;
    [Field] private readonly SceneObject _arrowLeft, _arrowRight, _none, _faint;

    public override void OnSet()
    {
        // With two kinds found and only the first in chief, the second is minor; with an empty
        // chief no sign is minor.
        XIUIEnemyWeaknessIcon.Entity[] signs =
        [
            .. UIEnemyWeaknessSetting.KindsOf(
                    entity.attributeNumList, entity.weaponTypeNumList, entity.hasMagicWeakness)
                .Select(kind => new XIUIEnemyWeaknessIcon.Entity
                    { weakType = kind, isMinor = entity.chief is not [] && !entity.chief.Contains(kind) }),
        ];
        weaknesses.Set(signs);
        (_none.ActiveSelf, _faint.ActiveSelf) = (signs is [], Array.Exists(signs, sign => sign.isMinor));
    }

    void ILateUpdate.LateUpdate()
    {
        var scrolls = weaknesses.dataCount > MAX_COUNT;
        // The margin of 1 hides an arrow at its end: with a range of 300, the right one shows
        // below 299.
        _arrowLeft.ActiveSelf = scrolls && weaknesses.scrollPositionX > 1;
        _arrowRight.ActiveSelf = scrolls && weaknesses.scrollPositionX < weaknesses.scrollRange.X - 1;
    }

    public partial class Entity
    {
        public List<int> attributeNumList = [], weaponTypeNumList = [];
        public bool hasMagicWeakness;

        /// <summary>Those that matter most; the others step back behind them.</summary>
        public XIUIEnemyWeaknessIcon.WeakType[] chief = [];
    }
}
