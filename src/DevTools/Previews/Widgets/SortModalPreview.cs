/*
 * Tests that a sort modal marks the chosen key and order: each choice is stored in the record,
 * logged and shown by a full Set.
 */
namespace VkoUI;

/// <summary>The preview of a sort modal. It marks what is chosen.</summary>
public abstract class SortModalPreview<TView, TEntity>(string key) : VkoUITestControllerInOutBase<TView, TEntity>
    where TView : UIClassBase, IHasEntity<TEntity>
    where TEntity : UISortModalEntity, new()
{
    /// <summary>
    /// The key must name an entry other than level, which the first step expects to lose its mark.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Another key", $"click {key}/button", $"see {key}/selected", "gone level/selected"),
        Step("The other order", "click descending/button", "see descending/selected", "gone ascending/selected"),
    ];

    protected override TEntity CreateEntity() => new()
    {
        onSelectSortKey = choice => Show(entity.selectedSortKey = choice),
        onSelectSortOrder = choice => Show(entity.selectedSortOrder = choice),
    };

    private void Show(Enum choice)
    {
        Log($"{choice}");
        Set();
    }
}
