/*
 * Checks which three people stand in a player's party for playing together, before and after he
 * picks one by hand. One started game serves the whole test: Train raises people through the debug
 * service, and MembersInTheLobby opens the lobby and reads the current party from its repository.
 * The steps build on each other, since training adds up and the choice made on the party screens
 * has to last until the final assertion.
 */
using Tarnel.Master;

namespace Tarnel.Tests.Multi;

/// <summary>Who sets out with a player when he plays together for the first time.</summary>
public sealed class FirstFellowsTests : IDisposable
{
    private const long Corin = 600211101001, Odrick = 600210202001, Pell = 600210305001, Fenna = 600210201001,
        Suvi = 600210203001, Calder = 600210204001;

    private const string Back = "click UIFrontView/backButton", AtTheParties = "wait UIMultiPartyFormationView 20";

    private readonly TestGame _game = TestGame.StartedAtHome();

    private CharacterRepository Characters => _game.Get<CharacterRepository>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void They_are_those_whom_he_has_trained_best_until_he_chooses_others()
    {
        Train(Pell, Fenna, Calder);
        Assert.Equal([Calder, Fenna, Pell], MembersInTheLobby());

        // Whatever is only looked at is saved too, as it stands.
        _game.Drive(
            "click UIMultiTopView/partyFormationButton", AtTheParties, "click cell0/team/sub/character/button",
            "wait UIPartyBuildView 20", Back, AtTheParties, Back, "wait UIMultiTopView 20");
        // Odrick takes Pell's place, so a party that was saved by merely being looked at still
        // follows the training.
        Train(Odrick);
        Assert.Equal([Calder, Fenna, Odrick], MembersInTheLobby());

        _game.Drive(
            "click UIMultiTopView/partyFormationButton", AtTheParties, "click cell0/team/sub/character/button",
            "wait UIPartyBuildView 20");
        var cells = _game.World.Scenes.All<UIPartyBuildView>().Single().entity.characters!;
        // A cell knows the player's own character by its id, so the repository has to lead from
        // there to the master id.
        var suvi = cells.Single(cell => Characters.Require(cell.characterId!).MasterCharacterId == Suvi);
        _game.Drive(
            $"click UIPartyBuildView/characters/cell{suvi.entityIndex}/button", Back, AtTheParties, Back,
            "wait UIMultiTopView 20");
        // After the choice Corin's training moves nobody: Suvi keeps the place that was Fenna's.
        Train(Corin);
        Assert.Equal([Calder, Suvi, Odrick], MembersInTheLobby());
    }

    private void Train(params long[] people)
    {
        foreach (var person in people)
        {
            // The debug service is given a place in the character list and not an id, so the place
            // is looked up anew for each person.
            var place = Characters.GetsSync().Select(one => one.MasterCharacterId).ToList().IndexOf(person);
            _game.Await(_game.Get<DebugService>().UpdateCharacterCanEvolve(place));
        }
    }

    private long[] MembersInTheLobby()
    {
        _game.JumpTo(UIIndex.Home);
        _game.JumpTo(UIIndex.MultiTop);
        _game.Drive("wait UIMultiTopView 20");
        return
        [
            .. _game.Get<MultiPartyRepository>().GetCurrentParty()!.ModelMultiPartySlots
                .Select(slot => slot.ModelCharacter!.MasterCharacterId),
        ];
    }
}
