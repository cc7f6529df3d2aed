namespace Tarnel.Master;

public static class MasterElementAtkExtends
{
    /// <summary>The strongest row of an attribute that a total level reaches.</summary>
    public static MasterElementAtk? Find(
        this MasterElementAtkContainer container, int level, AttributeType attributeType) =>
        container.DataList
            .Where(row => row.AttributeType == attributeType && row.Level <= level)
            .MaxBy(row => row.Level);
}

public static class MasterBulletExtends
{
    public static MasterBullet? Find(this MasterBulletContainer container, string? bulletName) =>
        container.DataList.FirstOrDefault(row => row.Name == bulletName);
}

public static class MasterModelExtends
{
    /// <summary>The model of a name; without one, a row that is not valid.</summary>
    public static MasterModel Find(this MasterModelContainer container, string? modelName) =>
        container.DataList.FirstOrDefault(row => row.Name == modelName);
}
