namespace Tarnel;

/// <summary>What all screens share. The cover is bound when a <see cref="ShellModule"/> has made it.</summary>
public sealed class ShellInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<UIGenericModalStateFactory>().Single();
        Container.Bind<IErrorDialog>().ToMethod(c => c.Resolve<UIGenericModalStateFactory>());
        Container.Bind<IViewWarmUp>().To<QuestViewWarmUp>();
        Container.Bind<IViewWarmUp>().To<PartyViewWarmUp>();
        Container.BindSelfAndInterfaces<TemplatesAhead>();
        Container.Bind<QuestResultRecords>();
        Container.Bind<AutoRepeatSeries>();
        Container.Bind<RewardSale>();
        Container.Bind<GuestRemoval>();

        var styles = World.Current.Texts.Styles;
        styles.Add("Positive", "<color=#9BE08E>", "</color>");
        styles.Add("Negative", "<color=#FF8676>", "</color>");
    }
}
