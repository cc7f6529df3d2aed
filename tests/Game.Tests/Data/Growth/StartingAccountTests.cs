/*
 * Runs against the game's own master data rather than a small fixture, so a bad row shows up here.
 * The first two tests sign in to the local server and also demand that no error was logged, since
 * a broken reference may be logged instead of thrown. The third needs no account: it loads the
 * masters and compares skill data directly.
 */
using Tarnel.Master;

namespace Tarnel.Tests.Data;

/// <summary>The game's own rows, and what the real local server gives a new player.</summary>
public sealed class StartingAccountTests
{
    [Fact]
    public void All_that_a_new_player_owns_arrives_and_is_ready_for_the_first_chapter()
    {
        using var game = TestGame.SignedIn();
        using var log = Log.Capture();
        // Everything is loaded before the checks, because they read models and parties
        // synchronously.
        Assert.All(game.Container.ResolveAll<IRepository>(), some => Assert.True(game.Await(some.LoadAsync())));
        // Serves as the yardstick: a repository that drops a row it can't resolve ends up with
        // fewer models than the answer has entries.
        var owned = game.Await(game.Get<CompositeRepositoryLoader<Response.User.Gets>>().GetOrLoadAsync())!;
        var characters = game.Get<CharacterRepository>();
        var members = game.Get<PartyRepository>().GetPartyCharacterIds();

        Assert.Equal(owned.characters!.Length, characters.Models.Count);
        Assert.Equal(owned.equipments!.Length, game.Get<EquipmentRepository>().Models.Count);
        Assert.Equal(owned.memoryGems!.Length, game.Get<MemoryGemRepository>().Models.Count);
        Assert.Contains(characters.GetsSync(), character => character.CharacterType == CharacterType.MainCharacter);
        Assert.NotEmpty(members);
        // A member that isn't among the owned characters fails in `Require`, one without usable
        // status values in the comparison.
        Assert.All(members, id => Assert.True(characters.Require(id).Hp > 0));
        Assert.NotNull(game.Get<MultiPartyRepository>().GetCurrentParty()!.MainSlot!.ModelCharacter);
        Assert.NotNull(game.Get<SupportPartyRepository>().GetSupportParty());
        var tabs = game.Get<QuestChapterRepository>().GetQuestEpisodeTableSync(UIBattleConstant.GameMode.SINGLE);
        Assert.Equal(UIQuestConstant.QuestState.NEW, Assert.Single(tabs[QuestEpisodeType.Main]).QuestState);
        Assert.Empty(log.Errors);
    }

    /// <summary>
    /// Reads public properties by reflection, so a new one is covered without a change here. A
    /// getter that throws fails the test at once, one that logs an error fails it at the end. An
    /// indexer would throw as well, since `GetValue` passes it no arguments.
    /// </summary>
    [Fact]
    public void Every_character_gem_and_chapter_of_the_game_answers_all_its_properties()
    {
        using var game = TestGame.SignedIn();
        using var log = Log.Capture();
        var (masters, chapters) = (game.Get<Masters>(), game.Await(game.Get<QuestChapterRepository>().Gets())!);
        // Builds characters from all master rows, whether the account owns them or not, at high
        // level and limit break.
        var characters = game.Await(game.Get<CharacterRepository>().CreateUserCharacters(
            masters.Character.DataList.Select(row => new Struct.Character
            {
                masterCharacterId = row.MasterCharacterId, rarity = 5, level = 100, limitBreakCount = 6,
            })));
        var gems = masters.MemoryGem.DataList.Select(row =>
            new ModelMemoryGem(new() { masterMemoryGemId = row.MasterMemoryGemId, level = 1 }, masters));

        object?[] models = [.. characters, .. gems, .. chapters, .. chapters.SelectMany(one => one.questMissions)];
        foreach (var model in models)
        {
            foreach (var property in model!.GetType().GetProperties()) property.GetValue(model);
        }
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void Limit_breaks_take_nothing_from_a_passive_skill_and_strengthen_healing_too()
    {
        using var game = new TestGame();
        var masters = game.Get<Masters>();
        // Without signing in, the masters have to be loaded by hand before any lookup.
        game.Await(masters.Load());
        (EfficacyTarget, long Id)[] GiftsOf(long skillId)
        {
            // A skill that isn't always on counts as giving nothing, so it can neither lose a gift
            // nor make up for one.
            var skill = masters.PassiveSkill.Require(skillId);
            return masters.IsAlwaysOn(skill)
                ? [.. masters.EfficacyGroup.Require(skill.MasterEfficacyGroupId).StatusSlots()]
                : [];
        }
        bool Heals(MasterSkillLevel level) => masters.EfficacyGroup.Require(level.EfficacyGroupId).Slots().Any(slot =>
            slot.Category == EfficacyCategory.Common
            && masters.EfficacyCommon.Find(slot.Id)?.EfficacyCommonType == EfficacyCommonType.RecoveryHp);

        // Compares the second passive skill with the third that follows it; characters without a
        // third are passed over. A gift (target, 7) counts as kept if the third skill has the same
        // pair or (AllyMyTeam, 7), since the whole team includes the former target.
        var lost =
            from row in masters.Character.DataList
            where row.MasterPassiveSkillId3 != 0
            let gifts = GiftsOf(row.MasterPassiveSkillId3)
            from gift in GiftsOf(row.MasterPassiveSkillId2)
            where !gifts.Contains(gift) && !gifts.Contains((EfficacyTarget.AllyMyTeam, gift.Id))
            select (row.MasterCharacterId, gift);
        // Collects the effect groups of the healing levels by skill. Two levels that share a group
        // would heal alike, so the groups within a skill must differ.
        var healing = masters.SkillLevel.DataList.Where(Heals)
            .GroupBy(level => level.SkillId, level => level.EfficacyGroupId);

        Assert.Empty(lost);
        Assert.All(healing, levels => Assert.Distinct(levels));
    }
}
