using Button = VkoUI.XIUIButton.ActionEntity;
using Window = VkoUI.XIUIModalWindow.Entity;

namespace Tarnel;

/// <summary>Asks what its opener has bound. Yes tells that one first; every answer closes the modal.</summary>
/// <param name="parts">Where the record has its answers and its window; a tap beside that means no.</param>
public abstract class QuestionModalState<TView, TEntity>(Func<TEntity, (Button Yes, Button No, Window Window)> parts)
    : ModalState<TView>
    where TView : UIClassBase, IHasEntity<TEntity> where TEntity : class
{
    [Inject] private readonly TEntity _entity = null!;

    protected override void Show()
    {
        var (yes, no, window) = parts(_entity);
        yes.onClick = ExitAfter(yes.onClick);
        no.onClick = window.onClickBackground = Exit;
        view.Initialize(_entity);
    }
}
