namespace Tarnel.Repositories;

/// <summary>
/// The campaigns that advanced in this run, and those of an earlier one whose cards the player hasn't seen yet: they wait
/// on the device.
/// </summary>
public sealed class LoginBonusRepository : LocalRepository<long, Struct.LoginBonus, ModelLoginBonus>
{
    private static readonly PrefsRepository Prefs = new();

    private static string WaitingKey => "LoginBonusesToShow" + SignatureProvider.Instance?.XUID();

    public ModelLoginBonus? GetUnreadNormal() => FirstUnread(bonus => bonus.TargetType == LoginBonusTargetType.Default);
    public ModelLoginBonus? GetUnreadSpecial() =>
        FirstUnread(bonus => bonus.TargetType != LoginBonusTargetType.Default);

    /// <summary>Its card is shown now, and not again before its next day.</summary>
    public void SetRead(ModelLoginBonus bonus)
    {
        bonus.IsRead = true;
        KeepUnread();
    }

    public void KeepUnread() => Prefs.Set(WaitingKey, GetsSync(bonus => !bonus.IsRead).Select(bonus => bonus.Row));

    protected override IEnumerable<Struct.LoginBonus> Rows() => Prefs.Get<Struct.LoginBonus[]>(WaitingKey) ?? [];

    protected override long KeyOf(ModelLoginBonus model) => model.MasterLoginBonusId;

    protected override ModelLoginBonus Build(Struct.LoginBonus row)
    {
        var master = Masters.LoginBonus.Require(row.masterLoginBonusId);
        var days = Masters.LoginBonusContent.MasterLoginBonusIdIndexer[row.masterLoginBonusId];
        if (!days.Any()) throw new MissingRowException(nameof(MasterLoginBonusContent), row.masterLoginBonusId);
        return new(master, days, row, Releases.Of(master.ReleaseLabel));
    }

    private ModelLoginBonus? FirstUnread(Func<ModelLoginBonus, bool> kind) =>
        GetsSync(bonus => !bonus.IsRead && kind(bonus)).MinBy(bonus => bonus.Priority);
}
