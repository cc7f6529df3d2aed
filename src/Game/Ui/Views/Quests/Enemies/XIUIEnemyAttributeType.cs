namespace VkoUI;

/// <summary>The signs of the elements that an enemy is weak to; its document lays them out.</summary>
public sealed partial class XIUIEnemyAttributeType : XIUICustomBase
{
    [Field] private readonly XIUIImageChanger[] _attributeIcons = [];

    public override void OnSet() => QuestLabels.ShowSigns(_attributeIcons, entity.attributeNumList);

    public partial class Entity
    {
        public List<int> attributeNumList = [];
    }
}
