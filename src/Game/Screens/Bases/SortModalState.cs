using static VkoUI.UIConstant;

namespace Tarnel;

/// <summary>The sort modal of a list. Each choice applies at once, and it stays open.</summary>
public abstract class SortModalState<TView, TEntity> : ModalState<TView>
    where TView : UIClassBase, IHasEntity<TEntity> where TEntity : UISortModalEntity
{
    /// <param name="keyChanged">Runs when the order has the new key, and the view its mark.</param>
    protected void Open(TEntity entity, SortConfig sort, Action? keyChanged, Action? orderChanged)
    {
        (entity.selectedSortKey, entity.selectedSortOrder) = (sort.Key, sort.Order);
        entity.onSelectSortKey = key => Choose(sort.Key = key, sort.Order, keyChanged);
        entity.onSelectSortOrder = order => Choose(sort.Key, sort.Order = order, orderChanged);
        view.Initialize(entity);

        void Choose(SortKey key, SortOrder order, Action? tell)
        {
            (entity.selectedSortKey, entity.selectedSortOrder) = (key, order);
            view.Set(entity);
            tell?.Invoke();
        }
    }
}
