namespace Tarnel.Tests.Screens;

/// <summary>Building a party against the real server: whatever happens, both agree on it afterwards.</summary>
public sealed class PartyBuildTests : IDisposable
{
    private const long Loaf = 1010001;
    private const string Back = "click UIFrontView/backButton", AtTheCarousel = "wait UIPartyFormationView";

    private readonly TestGame _game = TestGame.Veteran();

    private PartyDomainService Service => _game.Get<PartyDomainService>();
    private CharacterRepository Characters => _game.Get<CharacterRepository>();
    private ModelParty Party => _game.Get<PartyRepository>().Require(1);
    private ModelMemoryGem[] Gems => [.. _game.Await(_game.Get<MemoryGemRepository>().Gets())!];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_draft_never_has_a_gap_before_a_member_or_one_character_twice()
    {
        var (draft, before) = (Draft(), AgreedMembers());
        var copy = Characters.GetsSync().First(it => draft.GetMemberIdByMasterCharacter(it) < PartyDraft.NoMember);
        draft.Selected = 2;
        draft.SetPartyCharacter(draft.Members[draft.GetMemberIdByMasterCharacter(copy)]!);
        var all = draft.Members.ToArray();

        // The place that is chosen, who is tapped, and the party then; c is a second copy of 2.
        (int Place, char Tapped, string Then)[] taps =
        [
            (0, '0', "012345"), (0, '3', "312045"), (4, '4', "31205-"), (5, 'c', "310-5c"), (3, '5', "3105c-"),
            (1, '1', "3-05c-"), (1, '3', "3-05c-"), (5, '3', "05--c3"),
        ];
        foreach (var (place, tapped, then) in taps)
        {
            draft.Selected = place;
            draft.SetPartyCharacter(tapped == 'c' ? copy : all[tapped - '0']!);
            Assert.Equal(then, string.Concat(draft.Members.Select(
                member => member is null ? "-" : member == copy ? "c" : $"{Array.IndexOf(all, member)}")));
        }
        Assert.Equal(before, MembersOf(Party.UserData));
        _game.Await(Service.SaveAsync(draft));
        Assert.Equal(draft.Members.Select(member => member?.CharacterId ?? ""), AgreedMembers());
    }

    [Fact]
    public void A_gem_has_one_carrier_whether_it_comes_from_a_member_or_from_outside()
    {
        var (draft, gems) = (Draft(), Gems.Where(gem => gem.EquippingCharacterId == "").ToArray());
        var (leader, second) = (draft.Members[0]!.CharacterId, draft.Members[1]!.CharacterId);
        var outsider =
            Characters.GetsSync().First(it => !draft.Members.Contains(it) && it.MemoryGemId == "").CharacterId;
        var service = _game.Get<MemoryGemDomainService>();
        Assert.True(_game.Await(service.RequestMemoryGemEquipAsync(gems[0].MemoryGemId, outsider)));
        Assert.False(_game.Await(service.RequestMemoryGemEquipAsync(gems[0].MemoryGemId, outsider)));

        foreach (var (place, gem) in new[] { (0, 0), (1, 1), (1, 0) })
        {
            draft.Selected = place;
            draft.SetPartyMemoryGem(gems[gem]);
        }
        _game.Await(Service.SaveAsync(draft));

        string[] people = [leader, second, outsider];
        var stored = Post(new Request.User.Gets { tables = ["character"] });
        foreach (var (id, gem) in people.Zip([gems[1].MemoryGemId, gems[0].MemoryGemId, ""]))
        {
            Assert.Equal(gem, Characters.Require(id).MemoryGemId);
            Assert.Equal(gem, stored.characters!.Single(it => it.characterId == id).memoryGemId ?? "");
            Assert.Equal(gem, Gems.SingleOrDefault(it => it.EquippingCharacterId == id)?.MemoryGemId ?? "");
        }
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, -1)]
    public void A_character_twice_or_no_leader_is_refused_with_a_word_and_changes_nothing(int team, int from)
    {
        var (before, row) = (AgreedMembers(), Party.UserData);
        var slots = row.slots!.ToArray();
        slots[team] = slots[team] with { mainCharacterId = from < 0 ? "" : slots[from].mainCharacterId };
        var save = Service.RequestPartySetsAsync(1, [row with { slots = slots }]);
        _game.Drive("contains UIGenericModal/message party", "click UIGenericModal/negativeButton");
        Assert.ThrowsAny<Exception>(() => _game.Await(save));
        Assert.Equal(before, AgreedMembers());
    }

    [Fact]
    public void A_suggested_party_is_saved_at_once()
    {
        var before = AgreedMembers();
        Assert.True(_game.Await(Service.RecommendAsync(Party, Characters.Require(before[1]).Attribute)));
        Assert.Equal(before[1], AgreedMembers()[0]);
    }

    [Theory]
    [InlineData(UIIndex.Home)]
    [InlineData(UIIndex.Title)]
    public void A_jump_in_the_middle_of_editing_keeps_the_edit(UIIndex index)
    {
        var joined = Edit();
        if (index == UIIndex.Title) _game.ReturnToTheTitle();
        else _game.JumpTo(index);
        Assert.Equal(joined, AgreedMembers()[2]);
    }

    [Fact]
    public void Without_a_server_the_screen_stays_with_its_edit_until_that_can_be_saved()
    {
        var (before, joined) = (AgreedMembers(), Edit());
        _game.Server!.Condition = ServerCondition.Stopped;
        _game.Drive(Back, "wait UIGenericModal 30", "shown UIPartyBuildView");
        Assert.Equal(before, MembersOf(Party.UserData));
        Assert.Equal(0, _game.Root.uiFader.canvasGroup.Alpha);

        _game.Server.Condition = ServerCondition.Open;
        _game.Drive("click UIGenericModal/positiveButton", AtTheCarousel);
        Assert.Equal(joined, AgreedMembers()[2]);
    }

    [Fact]
    public void Whoever_is_lent_shows_the_power_of_what_he_has_just_put_on()
    {
        _game.JumpTo(UIIndex.SupportFormation);
        _game.Drive("wait UISupportFormationView");
        var before = Power();
        _game.Drive(
            "click UISupportFormationView/toggleButton", "click UISupportFormationView/all/equipButton",
            "wait UIEquipmentChangeView", "click equipments/cell0/button", "click equipButton", "pause 1",
            Back, "wait UICharacterDetailsView", "pause 1", Back, "wait UISupportFormationView");
        Assert.True(Power() > before);

        int Power() => _game.World.Scenes.All<UISupportFormationView>().Single().entity.all.character.combatPower;
    }

    [Fact]
    public void An_item_that_has_run_out_is_not_offered_and_leaves_the_party()
    {
        ToTheCarousel();
        _game.Await(Service.SetBattleItemsAsync(Party, [Loaf, Loaf + 1]));
        var owned = _game.Get<ItemRepository>().Require(Loaf).Quantity;
        _game.Await(_game.Get<ItemService>().RequestItemSellAsync(new() { masterItemId = Loaf, quantity = owned }));
        _game.Drive("click UIPartyFormationView/cell0/partyItem/editButton", "wait UIItemEditModal");
        var offered = _game.World.Scenes.All<UIItemEditModal>().Single().entity.battleItems!;
        Assert.DoesNotContain(offered, cell => cell.masterBattleItemId == Loaf);

        _game.Drive("click UIItemEditModal/setButton", "gone UIItemEditModal");
        Assert.Equal([Loaf + 1], Party.MasterItemIds);
        Assert.Equal([Loaf + 1], Stored().masterItemIds!);
    }

    private static string[] MembersOf(Struct.Party party) =>
        [.. party.slots!.SelectMany(slot => new[] { slot.mainCharacterId ?? "", slot.subCharacterId ?? "" })];

    private PartyDraft Draft()
    {
        _game.Await(_game.Get<PartyFormationEntityFactory>().Initialize());
        return new(Party, Characters, _game.Get<MemoryGemRepository>());
    }

    private void ToTheCarousel() => _game.Drive("click UIHomeView/formation/button", AtTheCarousel);

    /// <summary>Gives whom it has put in the third place.</summary>
    private string Edit()
    {
        ToTheCarousel();
        _game.Drive("click UIPartyFormationView/cell0/team2/main/character/button", "wait UIPartyBuildView");
        var cells = _game.World.Scenes.All<UIPartyBuildView>().Single().entity.characters!;
        var other = cells.First(cell => cell is { isPartyMember: false, overlay: UIConstant.ThumbnailOverlay.NONE });
        _game.Drive($"click UIPartyBuildView/characters/cell{other.entityIndex}/button");
        return other.characterId!;
    }

    private string[] AgreedMembers()
    {
        var stored = MembersOf(Stored());
        _game.Await(_game.Get<PartyRepository>().Gets());
        Assert.Equal(stored, MembersOf(Party.UserData));
        return stored;
    }

    private Struct.Party Stored() =>
        Post(new Request.Party.Gets()).parties!.Single(it => it.partyId == 1);

    private T Post<T>(IRequest<T> request) where T : ResponsePayload =>
        _game.Await(_game.Get<ServerRequest>().PostAsync(request));
}
