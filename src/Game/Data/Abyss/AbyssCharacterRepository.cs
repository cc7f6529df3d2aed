/*
 * Holds the player's characters as they were used in an abyss, keyed by character id, and decides
 * whether one may still be sent. Each row is joined with its master bonus and its abyss, which is
 * why the abyss repository is listed in Needs.
 */
namespace Tarnel.Repositories;

public sealed class AbyssCharacterRepository(AbyssRepository abysses)
    : UserRepository<string, Struct.AbyssCharacter, ModelAbyssCharacter>
{
    protected override IEnumerable<IRepository> Needs => [abysses];

    /// <summary>Whether another copy of it has gone in: only one may.</summary>
    public bool ConfirmUsedCharacter(ModelCharacter character) => Models.Values.Any(use =>
        use.MasterCharacterId == character.MasterCharacterId
        && use.CharacterId != character.CharacterId
        && use.UseCount > 0);

    public bool CanSortieAbyssCharacter(ModelCharacter character, int defaultUseCount) =>
        character.IsAbyssUseCountRemaining(defaultUseCount) && !ConfirmUsedCharacter(character);

    protected override IEnumerable<Struct.AbyssCharacter> Rows(Response.User.Gets payload) =>
        payload.abyssCharacters ?? [];

    protected override string KeyOf(ModelAbyssCharacter model) => model.CharacterId;

    /// <summary>
    /// The bonus must match both abyss and character. Without one, DifferenceValue reads 0; without
    /// an abyss, IsActive reads false.
    /// </summary>
    protected override ModelAbyssCharacter Build(Struct.AbyssCharacter row)
    {
        var effective = Masters.AbyssEffective.DataList.FirstOrDefault(
            some => some.MasterAbyssId == row.masterAbyssId && some.MasterCharacterId == row.masterCharacterId);
        return new(row, effective, abysses.GetSync(row.masterAbyssId));
    }
}
