using Tarnel.Master;
using static VkoUI.UIConstant.SortKey;

namespace Tarnel.Tests.Data;

public sealed class CharacterRepositoryTests : GrowthFixture
{
    [Fact]
    public void A_row_that_cannot_be_joined_is_left_out_of_a_load_and_of_an_update()
    {
        Owned.characters = [Character("lost", 77), Character()];

        Game.Await(Heroes.UpdateDataAsync([Character("stray", 78), Character("b")]));

        Assert.Equal(["a", "b"], Heroes.Models.Keys);
        Assert.Equal(
            ["Not Found MasterCharacter 77", "Not Found MasterCharacter 78"],
            Errors.Select(line => line.Replace("[CharacterRepository] ", "")));
        var trial = Game.Await(Heroes.CreateUserCharacters([Character("x", 77), Character("y")]));
        Assert.Equal([null, "y"], trial.Select(character => character?.CharacterId));
    }

    [Fact]
    public void Each_kind_of_update_follows_as_much_of_the_row_as_its_request_changes()
    {
        (Owned.characters, Owned.equipments, Owned.memoryGems) = ([Character(level: 10)], [Piece("e")], [MemoryGem()]);
        var row = Character(level: 20) with { equipmentIds = ["e"], memoryGemId = "g" };
        Heroes.Require("a").IsTemporaryLockStatus = true;

        Assert.Equal((10, 0, false, true), After(Heroes.UpdateDataAsync(row)));
        Assert.Equal((20, 1, false, true), After(Heroes.UpdateDataWithEquipmentsAsync([row])));
        Assert.Equal((0, 1, true, true), After(Heroes.RefreshDataAsync([row])));

        (int BeforeLevel, int Pieces, bool HasGem, bool IsLockPending) After(
            Task<IReadOnlyDictionary<string, ModelCharacter>?> update)
        {
            var model = Game.Await(update)!["a"];
            return (model.BeforeLevel, model.ModelEquipments.Length, model.ModelMemoryGem is not null, model.IsDirty());
        }
    }

    [Fact]
    public void A_character_follows_its_gem_its_weapon_level_and_its_use_in_the_abyss()
    {
        Owned.characters = [Character(), Character("twin")];
        Owned.weaponLevels = [new() { weaponType = 10, level = 2 }];
        var abyss = Get<AbyssCharacterRepository>();

        Game.Await(Heroes.UpdateDataAsync(MemoryGem(level: 2) with { characterId = "a" }));
        Game.Await(Heroes.UpdateDataAsync(MemoryGem(level: 3) with { characterId = "a" }));
        Game.Await(Get<RewardUpdater>().UpdateDataAsync(
            new() { weaponLevels = [new() { weaponType = 10, level = 3 }] }));
        Game.Await(abyss.UpdateDataAsync(
            new Struct.AbyssCharacter { characterId = "a", masterAbyssId = 1, masterCharacterId = 1, useCount = 2 }));

        var model = Heroes.Require("a");
        Assert.Equal((2, 3), (model.ModelMemoryGem!.BeforeLevel, model.ModelMemoryGem.CurrentLevel));
        Assert.Equal(0.1f, model.WeaponLevelDamageRate(AttackGroup.Skill));
        Assert.Equal(2, Get<UserWeaponLevelRepository>().Require(WeaponType.Sword).BeforeLevel);
        Assert.Equal((true, false), (abyss.CanSortieAbyssCharacter(model, 2), abyss.CanSortieAbyssCharacter(model, 1)));
        Assert.False(abyss.CanSortieAbyssCharacter(Heroes.Require("twin"), 2));
        Assert.Equal(0, Heroes.GetLimitBreakMaterialCount(Heroes.Require("twin")));
    }

    [Fact]
    public void A_sale_frees_the_equipment_even_if_it_was_refined_meanwhile_and_raises_no_event()
    {
        var worn = Piece("e") with { characterId = "a" };
        (Owned.characters, Owned.equipments) = ([Character() with { equipmentIds = ["e"] }], [worn]);
        Heroes.OnModelUpdate += (_, _) => Assert.Fail();
        Game.Await(Get<EquipmentRepository>().UpdateDataAsync(worn with { level = 2 }));

        Heroes.Remove(["a", "unknown"]);

        Assert.Empty(Heroes.Models);
        Assert.Equal("", Get<EquipmentRepository>().Require("e").CharacterId);
    }

    [Theory]
    [InlineData(SORT_BY_RARITY, "cbad", "cadb")]
    [InlineData(SORT_BY_KIND, "cbad", "cadb")]
    [InlineData(SORT_BY_LEVEL, "adbc", "adbc")]
    [InlineData(SORT_BY_HP, "adbc", "adbc")]
    [InlineData(SORT_BY_MATERIAL, "cbad", "cbad")]
    [InlineData(SORT_BY_ATTRIBUTE, "cabd", "cbad")]
    public void The_orders_of_the_list_and_of_the_sale(UIConstant.SortKey key, string list, string sale)
    {
        Owned.characters =
        [
            Character("a", level: 20), Character("b", level: 10, breaks: 1), Character("c", rarity: 5),
            Character("d", master: 2, level: 20),
        ];

        Assert.Equal(list, Ids(Heroes.Find(Descending(key), new())));
        Assert.Equal(sale, Ids(Game.Await(Heroes.GetOrLoadSellAsync(Descending(key), new()))!));
    }

    [Fact]
    public void Lists_and_counts_leave_out_whom_their_screens_cannot_use()
    {
        Owned.characters =
        [
            Character("a"), Character("b", rarity: 4), Character("c") with { isLocked = true }, Character("h", 2),
            Character("l", 3), Character("e", 6),
        ];
        var sort = Descending(SORT_BY_RARITY);
        var threeStars = new CharacterFilterConfig { Rarities = [UIConstant.Rarity.RARITY_3], WeaponTypes = [] };

        Assert.Equal("bac", Ids(Heroes.FindForCollection(sort, new())));
        Assert.Equal("bachle", Ids(Heroes.Find(sort, new())));
        Assert.Equal("ache", Ids(Heroes.FindWithoutLimitBreakMaterial(sort, threeStars)));
        Assert.Equal("bh", Ids(Heroes.FindForFavorite(sort, new())));
        Assert.Equal("h", Ids(Heroes.FindForFavorite(sort, threeStars)));
        Assert.Equal(1, Heroes.GetEvolveMaterialCount(Heroes.Require("a")));
        Assert.Equal(2, Heroes.GetLimitBreakMaterialCount(Heroes.Require("a")));
    }

    [Fact]
    public void People_stand_before_materials_but_for_whoever_sells()
    {
        Owned.characters = [Character("l", master: 3, rarity: 5), Character("a")];
        var sort = Descending(SORT_BY_RARITY);

        Assert.Equal("al", Ids(Heroes.Find(sort, new())));
        Assert.Equal("la", Ids(Game.Await(Heroes.GetOrLoadSellAsync(sort, new()))!));
    }

    [Fact]
    public void A_named_order_is_found_again_by_the_next_list()
    {
        new SortConfig("Character", SORT_BY_RARITY, default).Key = SORT_BY_LUCK;
        Descending(SORT_BY_RARITY).Key = SORT_BY_LUCK;

        Assert.Equal(SORT_BY_LUCK, new SortConfig("Character", SORT_BY_RARITY, default).Key);
        Assert.Equal(SORT_BY_RARITY, Descending(SORT_BY_RARITY).Key);
    }

    private static string Ids(IEnumerable<ModelCharacter> list) => string.Concat(list.Select(one => one.CharacterId));
}
