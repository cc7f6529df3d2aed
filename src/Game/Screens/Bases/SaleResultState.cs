using Button = VkoUI.XIUIButton.ActionEntity;
using Window = VkoUI.XIUIModalWindow.Entity;

namespace Tarnel;

/// <summary>Tells what a sale has brought, with the record that its opener has bound.</summary>
/// <param name="parts">Where the record has its button and its window; a tap beside that closes the modal too.</param>
public abstract class SaleResultState<TView, TEntity>(Func<TEntity, (Button Close, Window Window)> parts)
    : ModalState<TView>
    where TView : UIClassBase, IHasEntity<TEntity> where TEntity : class
{
    [Inject] private readonly TEntity _entity = null!;

    protected override void Show()
    {
        var (close, window) = parts(_entity);
        close.onClick = window.onClickBackground = Exit;
        view.Initialize(_entity);
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_SHOP_SELL);
    }
}
