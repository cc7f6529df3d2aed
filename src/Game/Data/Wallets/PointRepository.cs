namespace Tarnel.Repositories;

/// <summary>
/// One wallet for every currency. That of gems shows the store's balance, whatever the game server says.
/// </summary>
public sealed class PointRepository : UserRepository<long, (MasterPoint Master, Struct.Point? Owned), ModelPoint>
{
    private readonly BalanceRepository _balance;

    public PointRepository(BalanceRepository balance)
    {
        _balance = balance;
        balance.OnModelUpdate += (_, after) => UpdateDataAsync(after).Forget("Following the balance");
    }

    protected override IEnumerable<IRepository> Needs => [_balance];

    public ModelPoint? GetMissionPoint() => GetSync(wallet => wallet.PointCategory == PointCategory.MissionPoint);
    public ModelPoint? GetGemSync() => GetSync(IsGem);
    public ModelPoint? GetGoldSync() => GetSync(IsGold);
    public Task<ModelPoint?> GetGem() => Get(IsGem);
    [Spare] public Task<ModelPoint?> GetGold() => Get(IsGold);

    public Task<IReadOnlyDictionary<long, ModelPoint>?> UpdateDataAsync(Struct.Point? after) =>
        UpdateDataAsync(after is null ? null : [after]);

    public Task<IReadOnlyDictionary<long, ModelPoint>?> UpdateDataAsync(IEnumerable<Struct.Point>? afters) =>
        UpdateFromAsync(afters, row => new ModelPoint(Masters.Point.Require(row.masterPointId), row.quantity)
        {
            BeforeQuantity = GetSync(row.masterPointId)?.CurrentQuantity ?? 0,
        });

    /// <summary>Makes the wallet of gems anew from the balance, which must already be the given one.</summary>
    public Task<IReadOnlyDictionary<long, ModelPoint>?> UpdateDataAsync(Struct.Gem? after) =>
        UpdateFromAsync<Struct.Gem>(
            after is null ? null : [after], _ => GetGemSync() is { } held ? Gems(held.Master) : null);

    protected override IEnumerable<(MasterPoint, Struct.Point?)> Rows(Response.User.Gets payload) =>
        Masters.Point.DataList.Select(master =>
            (master, payload.points?.FirstOrDefault(row => row.masterPointId == master.MasterPointId)));

    protected override ModelPoint Build((MasterPoint Master, Struct.Point? Owned) row) =>
        row.Master.PointCategory == PointCategory.Gem ? Gems(row.Master) : new(row.Master, row.Owned?.quantity ?? 0);

    protected override long KeyOf(ModelPoint model) => model.MasterPointId;

    private static bool IsGem(ModelPoint wallet) => wallet.PointCategory == PointCategory.Gem;
    private static bool IsGold(ModelPoint wallet) => wallet.PointCategory == PointCategory.Gold;

    private ModelPoint Gems(MasterPoint master)
    {
        var balance = _balance.Current;
        return new(master, balance.chargeAmount + balance.freeAmount)
        {
            ChargeAmount = balance.chargeAmount,
            FreeAmount = balance.freeAmount,
        };
    }
}
