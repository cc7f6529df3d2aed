namespace Tarnel.Repositories;

/// <summary>The player's one status, under the key 0.</summary>
public sealed class UserStatusRepository
    : SharedResponseRepository<int, Response.Title.Start, Struct.UserStatus, UserStatus>
{
    private const int DummyStamina = 30;

    public UserStatus GetUserStatus() => Require(0);
    public Task<UserStatus?> Get() => Get(0);

    /// <summary>
    /// The new model remembers the one it replaces. One that comes in a list, as with rewards, does not.
    /// </summary>
    public override Task<IReadOnlyDictionary<int, UserStatus>?> UpdateDataAsync(Struct.UserStatus? updatedData) =>
        UpdateFromAsync<Struct.UserStatus>(
            updatedData is null ? null : [updatedData], row => new(row, GetUserStatus()));

    protected override IEnumerable<Struct.UserStatus>? Rows(Response.Title.Start payload)
    {
        if (payload.userStatus is not { } status) return null;
        if (ServerRequest.IsDummy)
        {
            FillForDummy(status.stamina ??= new());
            FillForDummy(status.eventStamina ??= new());
        }
        return [status];
    }

    protected override UserStatus Build(Struct.UserStatus row) => new(row, Masters);
    protected override int KeyOf(UserStatus model) => 0;

    private static void FillForDummy(Struct.Stamina stamina)
    {
        stamina.quantity = DummyStamina;
        stamina.lastStaminaRecoveredAt = (int)DateTimeService.CurrentUnixTime();
    }
}
