namespace Tarnel.Repositories;

/// <summary>Every character of the game, released or not.</summary>
public sealed class CharacterSpeciesRepository(MessageRepository messages)
    : LocalRepository<long, MasterCharacter, ModelCharacterSpecies>
{
    protected override IEnumerable<IRepository> Needs => [messages];
    protected override IEnumerable<MasterCharacter> Rows() => Masters.Character.DataList;
    protected override long KeyOf(ModelCharacterSpecies model) => model.MasterCharacterId;

    protected override ModelCharacterSpecies Build(MasterCharacter row) =>
        new(row, Masters, Releases.Of(row.ReleaseLabel), messages.GetMessage("Character.TitleBrackets"));
}
