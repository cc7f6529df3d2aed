using Tarnel.ApiSchema.Struct;
using Tarnel.ApiSchema.Struct.Enum;
using WeaponType = Tarnel.Master.WeaponType;

namespace Tarnel.Tests.Server;

public sealed class CharacterRouteTests : GrowthRouteTest
{
    private const long Doll = 600210901001, SmallDoll = 600210901002, Thread = 600210902001;
    private const long GoldThread = 600210902003, YsmaysThread = 600210903001;
    private const long Book = 1030001, LargeBook = 1030003, Apple = 1070001, Common = 1040001, LightBud = 1046001;
    private const long Bow = 30090002, Lance = 30090003, Cloak = 31010201;

    [Fact]
    public async Task Books_are_used_up_and_their_experience_ends_at_the_cap()
    {
        var (id, books) = (Spares(Fenna, 1)[0], Held(Book));
        await Refused<Response.Character.Refine>(
            Refine(id), Refine("nobody", Stack(Book, 1)), Refine(Member(Fenna), Stack(Book, 1)),
            Refine(Spares(Thread, 1)[0], Stack(Book, 1)), Refine(id, Stack(Book, 0)), Refine(id, Stack(Book, -1)),
            Refine(id, Stack(Book, books + 1)), Refine(id, Stack(LargeBook, int.MaxValue)),
            Refine(id, Stack(Book, 1), Stack(Book, 1)), Refine(id, Stack(Book, 1), Stack(Apple, 1)));

        var fed = await Post<Response.Character.Refine>(Refine(id, Stack(Book, books)));
        Assert.Equal(books * (fed.successStatus == 1 ? 150 : 100), Now(id).exp);
        Assert.Equal((Book, 0), (fed.items![0].masterItemId, fed.items[0].quantity));

        await Post<Response.Character.Refine>(Refine(id, Stack(LargeBook, 400)));
        Assert.Equal((40, Now(Member(Fenna)).exp), (Now(id).level, Now(id).exp));
    }

    [Fact]
    public async Task Skill_with_javelins_is_skill_with_lances()
    {
        await Server.ChangeAsync(Player, player => player.weaponLevels
            .Find(skill => skill.weaponType == (int)WeaponType.Javelin)!.exp = 480);
        await Player.SignInAsync();
        await Player.PostAsync<Response.Title.Start>(new Request.Title.Start());
        var skills = (await Gets("weaponLevel")).weaponLevels!;
        Assert.Equal(480, skills.Single(skill => skill.weaponType == (int)WeaponType.Lance).exp);
    }

    [Fact]
    public async Task Drops_add_up_to_their_limit()
    {
        Request.Character.Status.Refine Give(long item, int count) =>
            new() { characterId = Member(Corin), statusItems = [new() { masterItemId = item, quantity = count }] };

        await Post<Response.Character.Status.Refine>(Give(Apple, 30));
        await Refused<Response.Character.Status.Refine>(
            Give(Apple, 21), Give(Apple, -5), Give(Apple, int.MaxValue), Give(Book, 1));
        await Post<Response.Character.Status.Refine>(Give(Apple, 20));

        Assert.Equal((50, 450), (Now(Member(Corin)).statusItems!.Single().quantity, Held(Apple)));
    }

    [Fact]
    public async Task Panels_open_from_the_top_and_missing_items_cost_gems_only_by_leave()
    {
        var fresh = Spares(Fenna, 1)[0];
        await Refused<Response.Character.AumraBoard.Refine>(
            Open(Member(Corin)), Open(Member(Corin), 1012), Open(Member(Corin), 1011, 1013),
            Open(Member(Corin), 1011, 1011),
            Open(Member(Corin), 2011), Open(fresh, 1011, 1012), Open(Spares(Doll, 1)[0], 1011));

        await Become(PlayerStart.Home);
        var request = Open(Owned.characters!.Single(it => it.masterCharacterId == Corin).characterId, 1011, 1021);
        Assert.Equal((10, 0), (Held(Common), Held(LightBud)));
        await Refused<Response.Character.AumraBoard.Refine>(request);
        request.useGem = true;
        var gem = (await Post<Response.Character.AumraBoard.Refine>(request)).gem!;
        Assert.Equal((6, 300 - 10 * 2), (Held(Common), gem.freeAmount));
        await Refused<Response.Character.AumraBoard.Refine>(request);
    }

    [Fact]
    public async Task An_evolution_takes_as_many_free_materials_of_its_rarity_as_it_has_stars()
    {
        var (corin, dolls, gold) = (Member(Corin), Spares(Doll, 5), Gold);
        var (three, wearer) = (dolls[..3], Spares(Fenna, 1)[0]);
        await Post<Response.Character.Sets>(Sets(dolls[4], row => row.isLocked = true));
        await Post<Response.Character.Equip>(Equip(wearer, Owned.equipments![0].equipmentId!));
        Request.Character.Evolve With(params string[] more) =>
            new() { characterId = corin, characterIds = [.. three, .. more] };

        await Refused<Response.Character.Evolve>(
            With(), With(dolls[0]), With(dolls[4]), With(wearer), With(corin), With(Member(Fenna)), With("nobody"),
            With(Spares(SmallDoll, 1)), With(Spares(Thread, 1)), With(dolls[3], Spares(Fenna, 2)[1]),
            new Request.Character.Evolve { characterId = wearer, characterIds = dolls[..4] });
        await Post<Response.Character.Evolve>(With(dolls[3]));

        Assert.Equal((5, 40), (Now(corin).rarity, Now(corin).level));
        Assert.Equal([dolls[4]], Spares(Doll, 5));
        Assert.True(Gold < gold);
    }

    [Fact]
    public async Task Ysmay_awakens_only_with_every_limit_break_level_and_panel()
    {
        var (id, own, threads) = (Spares(Ysmay, 1)[0], Spares(YsmaysThread, 5), Spares(GoldThread, 2));
        Request.Character.LimitBreak Break(string who, params string[] with) =>
            new() { characterId = who, characterIds = with };
        var awake = new Request.Character.Awake { characterId = id };
        await Refused<Response.Character.LimitBreak>(
            Break(id), Break(id, id), Break(id, own[0], own[0]), Break(id, [.. own, .. threads]),
            Break(id, Spares(Thread, 1)),
            Break(Member(Fenna), own[0]), Break(threads[0], threads[1]), Break(Spares(Fenna, 1)[0], Member(Fenna)));

        await Post<Response.Character.LimitBreak>(Break(id, [.. own, Spares(Ysmay, 2)[1]]));
        await Refused<Response.Character.LimitBreak>(Break(id, threads[0]));
        await Refused<Response.Character.Awake>(awake);
        await Post<Response.Character.Refine>(Refine(id, Stack(LargeBook, 500)));
        long[] panels =
            [.. from column in Enumerable.Range(1, 7) from n in Enumerable.Range(1, 6) select 2000L + column * 10 + n];
        await Post<Response.Character.AumraBoard.Refine>(Open(id, panels));
        await Refused<Response.Character.Awake>(awake);
        await Post<Response.Character.AumraBoard.Refine>(Open(id, 2077));
        await Post<Response.Character.Awake>(awake);

        Assert.Equal((6, 101, 6), (Now(id).rarity, Now(id).level, Now(id).limitBreakCount));
        await Refused<Response.Character.Awake>(awake);
    }

    [Fact]
    public async Task The_heros_own_page_breaks_his_limit_and_the_last_of_him_stays()
    {
        var page = new Request.Shop.Exchange { masterExchangeItemId = 810001, count = 1 };
        await Post<Response.Shop.Exchange>(page);
        var (hero, copy) = (Member(Corin), Spares(Corin, 1));
        await Post<Response.Character.LimitBreak>(
            new Request.Character.LimitBreak { characterId = hero, characterIds = copy });
        Assert.Equal(1, Now(hero).limitBreakCount);
        await Refused<Response.Character.Sell>(new Request.Character.Sell { characterIds = [hero] });
    }

    [Fact]
    public async Task A_row_sets_only_what_is_owned_and_fits_and_a_shared_weapon_has_one_carrier()
    {
        var (fenna, twin) = (Member(Fenna), Spares(Fenna, 1)[0]);
        await Post<Response.Character.Sets>(
            Sets(fenna, row => (row.masterWeaponId, row.masterCostumeId, row.level) = (Bow, Cloak, 99)));
        Assert.Equal((Bow, Cloak, 40), (Now(fenna).masterWeaponId, Now(fenna).masterCostumeId, Now(fenna).level));

        await Refused<Response.Character.Sets>(
            Sets(twin, row => row.masterWeaponId = Bow), Sets(twin, row => row.masterWeaponId = Lance),
            Sets(twin, row => row.masterWeaponId = 7), Sets(Member(Corin), row => row.masterCostumeId = Cloak),
            Sets(twin, row => row.masterCharacterStrategyIds = [12345]), Sets(twin, row => row.characterId = "nobody"));
    }

    [Fact]
    public async Task A_piece_has_one_wearer_and_both_sides_of_a_change_are_answered()
    {
        var (corin, fenna) = (Member(Corin), Member(Fenna));
        var twins = Owned.equipments!.GroupBy(it => it.masterEquipmentId, it => it.equipmentId!)
            .First(kind => kind.Count() > 1).ToArray();
        await Post<Response.Character.Equip>(Equip(corin, twins[0]));
        await Post<Response.Character.Equip>(Equip(fenna, twins[1]));
        await Refused<Response.Character.Equip>(
            Equip(fenna, twins[0], twins[1]), Equip(fenna, twins[0], twins[0]), Equip(fenna, "nothing"),
            Equip(Spares(Doll, 1)[0], twins[0]));

        var answer = await Post<Response.Character.Equip>(Equip(fenna, twins[0]));

        Assert.Equal(
            [(twins[1], ""), (twins[0], fenna)], answer.equipments!.Select(it => (it.equipmentId, it.characterId)));
        Assert.Empty(answer.characters!.Single(it => it.characterId == corin).equipmentIds!);
    }

    [Fact]
    public async Task A_sale_takes_only_spares_and_leaves_gold_and_a_drop()
    {
        var spare = Spares(Odrick, 1)[0];
        Request.Character.Sell Sell(params string[] ids) => new() { characterIds = ids };
        await Refused<Response.Character.Sell>(
            Sell(), Sell(spare, spare), Sell(spare, Member(Corin)), Sell(spare, Member(Fenna)));
        var (gold, drops) = (Gold, Enumerable.Range(0, 7).Sum(kind => Held(Apple + kind)));

        await Post<Response.Character.Sell>(Sell(spare));

        Assert.True(Gold > gold);
        Assert.Equal(drops + 1, Enumerable.Range(0, 7).Sum(kind => Held(Apple + kind)));
        await Refused<Response.Character.Sell>(Sell(spare));
    }

    [Fact]
    public async Task Room_is_bought_step_by_step_while_gems_last()
    {
        await Become(PlayerStart.Home);
        var request = new Request.User.Extends { userExtendsType = UserExtendsType.Character };
        for (var step = 1; step <= 300 / 50; step++)
            Assert.Equal(step, (await Post<Response.User.Extends>(request)).userStatus!.extendCharacterCount);

        await Refused<Response.User.Extends>(
            request, new Request.User.Extends { userExtendsType = (UserExtendsType)9 });
    }

    private static Request.Character.Refine Refine(string id, params Item[] books) =>
        new() { characterId = id, items = books };
    private static Request.Character.Equip Equip(string id, params string[] pieces) =>
        new() { characterId = id, equipmentIds = pieces };

    private static Request.Character.AumraBoard.Refine Open(string? id, params long[] panels) =>
        new() { characterId = id, masterAumraBoardPanelIds = panels };

    private Request.Character.Sets Sets(string id, Action<Character> change)
    {
        var row = new Character { characterId = id, masterWeaponId = Now(id).masterWeaponId };
        change(row);
        return new() { characters = [row] };
    }
}
