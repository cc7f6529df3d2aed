using Tarnel.Master;

namespace Tarnel.Tests.Data;

public sealed class CharacterTests : GrowthFixture
{
    [Theory]
    [InlineData(3, 1, 100)]
    [InlineData(3, 25, 540)]
    [InlineData(5, 25, 540)]
    [InlineData(5, 49, 981)]
    [InlineData(5, 50, 1000)]
    [InlineData(5, 60, 1100)]
    [InlineData(5, 75, 1250)]
    [InlineData(6, 1, 2000)]
    public void A_status_follows_the_level_alone_until_the_awakening(int rarity, int level, int hp) =>
        Assert.Equal(hp, Model(Character(rarity: rarity, level: level)).Hp);

    [Theory]
    [InlineData(3, 1, 100, 0)]
    [InlineData(5, 50, 1000, 200)]
    [InlineData(5, 75, 1250, 300)]
    [InlineData(6, 76, 2000, 400)]
    public void No_status_is_taken_for_another(int rarity, int level, int hp, int from)
    {
        var c = Model(Character(rarity: rarity, level: level));
        Assert.Equal(
            [hp, .. Enumerable.Range(from + 1, 6)], [c.Hp, c.Mp, c.PhyAtk, c.PhyDef, c.MagAtk, c.MagDef, c.Luck]);
    }

    [Fact]
    public void Panels_and_water_add_to_a_status_and_the_values_before_an_update_are_kept()
    {
        Owned.characters = [Character() with { masterAumraBoardPanelIds = [1] }];
        var grown = Character(level: 25) with
        {
            masterAumraBoardPanelIds = [1, 2, 3, 4],
            statusItems = [new() { masterItemId = 1, quantity = 3 }, new() { masterItemId = 2, quantity = 1 }],
        };

        var model = Game.Await(Heroes.UpdateDataAsync(grown))!["a"];

        Assert.Equal((540 + 18 + 30, 98 + 3 + 20), (model.Hp, model.Mp));
        Assert.Equal(107, model.GetBeforeStatusParamValue(StatusType.Hp));
        Assert.Equal(1100 + 18 + 30, model.GetMaxStatusParamValueForLimitBreakResult(60, StatusType.Hp));
        Assert.Equal(121, model.GetParameterValue(UIConstant.SortKey.SORT_BY_MP));
        Assert.Equal(25, model.GetParameterValue(UIConstant.SortKey.SORT_BY_RARITY));
        Assert.Equal(325, model.Price);
    }

    [Theory]
    [InlineData(3, 0, 10, 30, 100, 2000)]
    [InlineData(3, 0, 30, 30, 0, 0)]
    [InlineData(3, 2, 30, 40, 100, 1000)]
    [InlineData(6, 5, 79, 80, 100, 100)]
    public void The_cap_comes_from_rarity_and_limit_breaks(
        int rarity, int breaks, int level, int cap, int toNext, int toCap)
    {
        var model = Model(Character(rarity: rarity, level: level, breaks: breaks));

        Assert.Equal((toNext, toCap), (model.NextLevelExp(), model.GetExpFromMaxLevel()));
        Assert.Equal((cap, 0), (model.GetLevelFromExp(99999), model.NextLevelExp(99999)));
        Assert.Equal((3, 50), (model.GetLevelFromExp(250), model.NextLevelExp(250)));
    }

    [Theory]
    [InlineData(1, "b", 1, 3, true)]
    [InlineData(1, "a", 1, 3, false)]
    [InlineData(1, "b", 2, 3, false)]
    [InlineData(1, "b", 3, 3, true)]
    [InlineData(1, "b", 3, 4, false)]
    [InlineData(1, "b", 4, 3, true)]
    [InlineData(6, "b", 4, 3, false)]
    [InlineData(2, "a", 2, 3, false)]
    [InlineData(2, "b", 2, 3, true)]
    [InlineData(5, "b", 3, 4, true)]
    [InlineData(5, "b", 5, 3, false)]
    public void What_may_be_spent_on_a_limit_break(int target, string id, int material, int rarity, bool isAccepted) =>
        Assert.Equal(
            isAccepted,
            Model(Character("a", target)).CanUsedAsLimitBreakMaterial(Model(Character(id, material, rarity))));

    [Fact]
    public void Evolving_takes_the_plain_cap_and_awakening_takes_everything()
    {
        Assert.True(Model(Character(level: 30, breaks: 2)).CanEvolve(3));
        Assert.False(Model(Character(level: 30)).CanEvolve(2));
        Assert.False(Model(Character(level: 29)).CanEvolve(3));
        Assert.True(Model(Character(master: 6)).CanUsedAsEvolveTarget());
        Assert.False(Model(Character(master: 6, rarity: 4)).CanUsedAsEvolveTarget());

        var ready = Character(rarity: 5, level: 75, breaks: 5) with { masterAumraBoardPanelIds = [1, 2, 3, 4] };
        Struct.Character[] unready =
        [
            ready with { level = 74 }, ready with { rarity = 6 }, ready with { masterAumraBoardPanelIds = [1, 2, 3] },
        ];
        Assert.True(Model(ready).CanAwaken());
        Assert.DoesNotContain(unready, row => Model(row).CanAwaken());
    }

    [Theory]
    [InlineData(20, 6, new long[] { 1, 4, 2, 3 }, 4)]
    [InlineData(19, 6, new long[] { 1, 4 }, 3)]
    [InlineData(20, 4, new long[] { 4 }, 2)]
    public void A_bulk_unlock_follows_each_column_until_a_panel_is_out_of_reach(
        int level, int embers, long[] panels, int reachable)
    {
        var model = Model(Character(level: level));
        UserItem[] items = [Stack(1044001, embers), Stack(9, 1)];

        Assert.Equal(panels, model.FindBulkRefinePanelIdList(items));
        Assert.Equal(reachable, model.GetCanUnlockAumraBoardPanelCount(items));
        Assert.Empty(Model(Character(master: 2)).FindBulkRefinePanelIdList(items));

        UserItem Stack(long id, int quantity) => new(id, quantity, Get<Masters>().AumraBoardItem.Require(id));
    }

    [Theory]
    [InlineData(0, 12, 1, 0)]
    [InlineData(1, 12, 1, 1)]
    [InlineData(2, 10, 1, 1)]
    [InlineData(3, 10, 1, 501)]
    [InlineData(5, 10, 2, 501)]
    [InlineData(6, 10, 2, 1)]
    public void Limit_breaks_bring_skills_and_passive_bonuses(int breaks, int mp, long special, int bonus)
    {
        var model = Model(Character(breaks: breaks));

        Assert.Equal((mp, special), (model.CurrentSkillMp(SkillNumber.Skill_1), model.CurrentSpecialAtkId));
        Assert.Equal(bonus, model.GetPassiveSkillTotalParam(EfficacyStatusType.Hp, 100));
        Assert.Equal("", model.CurrentSkillName(SkillNumber.Skill_2));
    }

    [Fact]
    public void A_rate_on_a_great_base_does_not_overflow() => Assert.Equal(
        600_000, Model(Character(breaks: 1)).GetPassiveSkillTotalParam(EfficacyStatusType.Hp, 100_000_000));

    [Fact]
    public void Only_an_owned_weapon_gives_its_bonus_and_only_fitting_ones_are_offered()
    {
        Owned.weapons = [.. new long[] { 2, 3, 4, 5 }.Select(id => new Struct.Weapon { masterWeaponId = id })];
        var (plain, armed) = (Model(Character()), Model(Character() with { masterWeaponId = 2 }));

        Assert.Equal(1, plain.EquippedMasterWeaponId);
        Assert.Equal(0, plain.GetWeaponPassiveSkillTotalParam(EfficacyStatusType.Hp, 100));
        Assert.Equal(2, armed.GetWeaponPassiveSkillTotalParam(EfficacyStatusType.Hp, 100));
        Assert.Equal((EfficacyStatusType.Hp, "0%"), armed.GetWeaponPassiveSkillData());
        Assert.Equal(2, Assert.Single(Game.Await(Get<WeaponRepository>().FindByModelCharacter(plain))).MasterWeaponId);
        Assert.Equal(0, Model(Character(master: 3)).EquippedWeaponType);
    }

    [Fact]
    public void Pieces_add_up_and_three_of_a_series_make_a_set_also_while_they_are_only_tried_on()
    {
        const EfficacyStatusType Attack = EfficacyStatusType.PhysicalAttack;
        Owned.equipments =
        [
            Piece("1", ratio: 10300), Piece("2", 2, ratio: 9900),
            .. Enumerable.Range(3, 5).Select(id => Piece($"{id}", id)),
        ];
        var model = Model(Character() with { equipmentIds = ["1", "2", "3", "sold", "4", "5", "6"] });
        var otherArm = Get<EquipmentRepository>().Require("7");

        Assert.Equal(6 * 120 + 19, model.GetEquipmentTotalParam(Attack, 999));
        Assert.Equal(21, model.GetEquipmentSetSeriesEffectsTotalParam(Attack, 401));
        Assert.Equal(["1", "2", "3", "4", "5", "6"], model.CreateUserData().equipmentIds!);

        foreach (var piece in Enumerable.Reverse(model.ModelEquipments)) model.SetTemporaryModelEquipment(piece);
        Assert.False(model.IsEquipmentsDirty());
        model.SetTemporaryModelEquipment(otherArm);
        Assert.True(model.IsEquipmentsDirty());
        Assert.Equal(11, model.GetTemporaryEquipmentSetSeriesEffectsTotalParam(Attack, 401));
        model.SetTemporaryModelEquipment(otherArm);
        Assert.Null(model.GetTemporaryModelEquipment(EquipmentType.Arm));

        // All are of one series, and the arm is off.
        Assert.Equal([2, 2, 2, 3, 3, 3], model.ModelEquipments.Select(model.GetEquipmentSetSeriesCount));
    }

    [Fact]
    public void Its_figure_has_addresses_for_menus_and_home_unless_it_wears_a_costume()
    {
        var (plain, dressed) = (Model(Character()), Model(Character() with { masterCostumeId = 100000000001 }));

        Assert.Equal("Chara/c001_UI/c001_UI", plain.UnitPreviewAssetPath);
        Assert.Equal("Chara/c001_Home/c001_Home", plain.HomeAssetPath);
        Assert.Equal(("Coat", 100000000001), (dressed.UnitPreviewAssetPath, dressed.CreateUserData().masterCostumeId));
        Assert.Equal(plain.UIAssetPath, Loaded<CharacterSpeciesRepository>().Require(1).UnitPreviewAssetPath);
    }

    [Theory]
    [InlineData(2, 180, 80, 70, 200, 120)]
    [InlineData(3, 300, 50, 0, 0, 0)]
    public void The_gauges_of_weapon_and_link_levels(
        int level, int exp, int gained, int lacking, int linkSpan, int linkLacking)
    {
        Owned.weaponLevels = [new() { weaponType = 10, level = level, exp = exp }];
        Owned.linkLevels = [new() { masterIdentityId = 1, level = level, exp = exp }];
        var weapon = Loaded<UserWeaponLevelRepository>().Require(WeaponType.Sword);
        var link = Loaded<UserLinkLevelRepository>().Require(1);

        Assert.Equal((gained, lacking), (weapon.GetCurrentLevelExp(), weapon.GetRequiredExpForNext()));
        Assert.Equal((linkSpan, linkLacking), (link.NextLevelUpMaxExp(), link.NextLevelRemainingExp()));
    }
}
