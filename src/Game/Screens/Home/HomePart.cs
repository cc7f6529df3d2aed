namespace Tarnel;

/// <summary>
/// A part of the home screen that stands by itself. The view and the ways out are the <see cref="Screen"/>'s.
/// </summary>
public abstract class HomePart : StateModule
{
    [Inject] protected readonly FeatureLockService locks = null!;
    [Inject] protected readonly MessageRepository texts = null!;
    [Inject] protected readonly UIGenericModalStateFactory dialogs = null!;
    [Inject] protected readonly UserInfo userInfo = null!;

    /// <summary>What must be loaded before home is shown.</summary>
    public virtual IEnumerable<IRepository> Repositories => [];

    protected HomeState Screen => (HomeState)parent;
    protected UIHomeView View => Screen.View;

    protected SubStateModule OpenConditionsModal(long lockQuest, string feature) => dialogs.Tell(
        Screen, "General.Notice", locks.ConditionMessage(lockQuest, feature), "General.Close");
}
