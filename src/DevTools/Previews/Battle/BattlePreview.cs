/*
 * Gives the battle previews a shared base: it loads a stage beside the view and makes sample data
 * for drops, guests and effects. Subclasses override CreateEntity to fill the entity and
 * Operations to play steps on it. Stage is null until OnLoadAsync has finished.
 */
namespace VkoUI;

/// <summary>A view of the battle, shown over a stage.</summary>
public abstract class BattlePreview<TView, TEntity> : VkoUITestControllerInOutBase<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class, new()
{
    protected const string Faces = "ImageAssets/Thumb/Character/{0}/face";

    protected SceneObject Stage { get; private set; } = null!;

    protected override string Chapter => "Battle";

    protected override TEntity CreateEntity() => new();

    protected override async Task OnLoadAsync()
    {
        await base.OnLoadAsync();
        Stage = await CreateAsync("gallery/parts/BattleStage", view.Object.Parent);
        // First among its siblings, the stage is drawn behind the view.
        Stage.SiblingIndex = 0;
    }

    /// <summary>
    /// Names repeat after seven: i = 7 gives Item_0071_Drop again, with value 22 and rarity 2.
    /// </summary>
    protected XIUIThumbnail.Entity[] Drops(int count) => CreateTable<XIUIThumbnail.Entity>(count, (i, drop) =>
        (drop.thumb, drop.parameterValue, drop.rarity) = ($"Item_007{i % 7 + 1}_Drop", i * 3 + 1, i % 3 + 1));

    /// <summary>
    /// HP falls by 170 per index, so index 4 has 220 and an index above 5 would go below zero.
    /// </summary>
    protected XIUIBattleCockpitMultiPlayerParty.Entity Guest(int index) => new()
    {
        teamNumber = index + 2,
        index = index + 2,
        thumb = GetRotationRepeatPath(Faces),
        attribute = (UIConstant.AttributeType)(index + 1),
        weapon = (UIConstant.WeaponType)(index + 1),
        currentHp = 900 - index * 170,
        maxHp = 1000,
        unitStatus2 = (XIUIBattleCockpitMultiPlayerParty.UnitStatus)(index % 4),
        additionalEffect = { effectList = Effects(index) },
    };

    /// <summary>
    /// Take caps the list at nine, whatever the count.
    /// </summary>
    protected static List<BattleAdditionalEffect> Effects(int count) =>
    [
        .. new[] { 0, 201, 20, 101, 9, 44, 5, 210, 27 }.Take(count).Select((type, i) =>
            new BattleAdditionalEffect { efficacyType = (UIBattleConstant.EfficacyType)type, remain = 30 + i * 10 }),
    ];
}
