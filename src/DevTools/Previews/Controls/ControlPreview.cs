namespace VkoUI;

/// <summary>A page of the control gallery.</summary>
public abstract class ControlPreview<TView, TEntity> : VkoUITestControllerInOutBase<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    protected override string Chapter => "Controls";
}
