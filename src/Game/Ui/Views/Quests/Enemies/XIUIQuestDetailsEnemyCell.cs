/*
 * Shows one enemy of a quest with its attribute signs: OnSet hands attributeNumList to ShowSigns,
 * which hides the places left over and drops the numbers that have no place.
 */
namespace VkoUI;

public sealed partial class XIUIQuestDetailsEnemyCell : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part] public readonly XIUIText name;
    [Field] private readonly XIUIImageChanger[] _attrIcons = [];

    public override void OnSet() => QuestLabels.ShowSigns(_attrIcons, entity.attributeNumList);

    public partial class Entity
    {
        public List<int> attributeNumList = [];
    }
}

public sealed class XIUIQuestDetailsEnemyCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIQuestDetailsEnemyCell.Entity, XIUIQuestDetailsEnemyCell>;
