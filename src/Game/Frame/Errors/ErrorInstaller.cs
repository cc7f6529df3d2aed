namespace Tarnel;

/// <summary>The road from a reported error to its dialog. Needs a PreferenceStore.</summary>
public sealed class ErrorInstaller : Installer
{
    private static readonly Type[] Actions =
    [
        typeof(BackToTitleAction), typeof(AppForceUpdateAction), typeof(AssetForceUpdateAction),
        typeof(WyvPrologueErrorAction), typeof(WyvPrologueFatalDoubleXUIDErrorAction), typeof(MaintenanceAction),
        typeof(MaintenanceOnTitleAction), typeof(DateChangedAction), typeof(PlaysElsewhereAction),
        typeof(HostGoneAction), typeof(ShowErrorAlertAction), typeof(ShowErrorAlertToTitleAction),
        typeof(ShowRetryDialogAction),
    ];

    public override void InstallBindings()
    {
        Container.Bind<ErrorTexts>();
        Container.Bind<ErrorDialogs>();
        Container.Bind<ErrorMessageHelper>();
        Container.Bind<ReturnToTitle>();
        foreach (var action in Actions) Container.Bind<IErrorAction>().To(action);
        Container.Bind<ErrorHandler>().Single();
        Container.Bind<ErrorManager>().Single();
    }
}
