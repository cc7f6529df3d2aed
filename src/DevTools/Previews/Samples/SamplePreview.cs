namespace VkoUI;

/// <summary>The preview of a sample, which shows one facility of the view framework.</summary>
public abstract class SamplePreview<TView, TEntity> : VkoUITestControllerInOutBase<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    protected override string Chapter => "View framework";
}
