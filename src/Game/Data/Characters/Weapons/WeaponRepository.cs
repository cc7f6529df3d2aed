/*
 * Keeps the player's weapons as models keyed by master weapon id, each built from a row of the
 * user payload and its master row. The lookups compare that id with the ids a character carries.
 */
namespace Tarnel.Repositories;

public sealed class WeaponRepository : UserRepository<long, Struct.Weapon, ModelWeapon>
{
    [Spare] public Task<ModelWeapon?> GetDefaultWeapon(ModelCharacter character) =>
        Get(weapon => weapon.MasterWeaponId == character.DefaultMasterWeaponId);

    [Spare] public Task<ModelWeapon?> GetEquippedWeapon(ModelCharacter character) =>
        Get(weapon => weapon.MasterWeaponId == character.EquippedMasterWeaponId);

    /// <summary>Those that it may take in place of its own.</summary>
    public ModelWeapon[] FindFitting(ModelCharacter character) =>
        [.. GetsSync(weapon => weapon.MasterWeapon.Fits(character.Master))];

    /// <summary>
    /// Loads before it filters; where LoadAsync answers false, the result is an empty array and not
    /// null.
    /// </summary>
    [Spare] public async Task<ModelWeapon[]> FindByModelCharacter(ModelCharacter character) =>
        await LoadAsync() ? FindFitting(character) : [];

    protected override IEnumerable<Struct.Weapon> Rows(Response.User.Gets payload) => payload.weapons ?? [];
    /// <summary>
    /// Require, not Find: a weapon needs its master row.
    /// </summary>
    protected override ModelWeapon Build(Struct.Weapon row) => new(Masters.Weapon.Require(row.masterWeaponId), Masters);
    protected override long KeyOf(ModelWeapon model) => model.MasterWeaponId;
}
