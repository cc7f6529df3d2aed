namespace Tarnel.Repositories;

/// <summary>The campaigns that advanced in this run. It loads empty.</summary>
public sealed class LoginBonusRepository : LocalRepository<long, Struct.LoginBonus, ModelLoginBonus>
{
    public ModelLoginBonus? GetUnreadNormal() => FirstUnread(bonus => bonus.TargetType == LoginBonusTargetType.Default);
    public ModelLoginBonus? GetUnreadSpecial() =>
        FirstUnread(bonus => bonus.TargetType != LoginBonusTargetType.Default);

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
