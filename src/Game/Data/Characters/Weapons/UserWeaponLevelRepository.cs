/*
 * Keeps a player's weapon levels, one model for each weapon type. Build makes models without a
 * past, while UpdateDataAsync hands each new model the one stored under the same type.
 */
namespace Tarnel.Repositories;

public sealed class UserWeaponLevelRepository : UserRepository<WeaponType, Struct.WeaponLevel, ModelUserWeaponLevel>
{
    /// <summary>The new models remember the levels that they replace.</summary>
    public override Task<IReadOnlyDictionary<WeaponType, ModelUserWeaponLevel>?> UpdateDataAsync(
        IEnumerable<Struct.WeaponLevel>? updatedData) =>
        UpdateFromAsync(updatedData, row => new(row, Masters, GetSync((WeaponType)row.weaponType)));

    protected override IEnumerable<Struct.WeaponLevel> Rows(Response.User.Gets payload) => payload.weaponLevels ?? [];
    protected override ModelUserWeaponLevel Build(Struct.WeaponLevel row) => new(row, Masters);
    protected override WeaponType KeyOf(ModelUserWeaponLevel model) => model.WeaponType;
}
