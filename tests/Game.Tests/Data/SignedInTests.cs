using Tarnel.Engine.Preferences;
using Tarnel.Master;

namespace Tarnel.Tests.Data;

/// <summary>The repositories against the real local server, with the game's own rows.</summary>
public sealed class SignedInTests
{
    [Fact]
    public void Every_repository_loads_for_a_new_player_without_leaving_a_row_out()
    {
        using var game = TestGame.SignedIn();
        using var log = Log.Capture();

        Assert.All(
            game.Container.ResolveAll<IRepository>(), repository => Assert.True(game.Await(repository.LoadAsync())));
        game.Await(game.Get<HomeDomainService>().RequestHomeUpdateAsync());
        game.Await(game.Get<MissionService>().RefreshMissions());

        Assert.Empty(log.Errors);
        Assert.Equal(300, game.Get<PointRepository>().GetGemSync()!.FreeAmount);
        Assert.Equal(2, game.Get<UserGiftRepository>().Models.Count);
        Assert.NotEmpty(game.Get<MissionRepository>().FindByCategory(MissionCategory.Daily));
        var owned = game.Await(game.Get<CompositeRepositoryLoader<Response.User.Gets>>().GetOrLoadAsync());
        Assert.All(typeof(Response.User.Gets).GetFields(), table => Assert.NotNull(table.GetValue(owned)));
    }

    [Fact]
    public void What_rewards_and_updates_brought_is_what_a_load_after_the_reset_finds()
    {
        using var game = TestGame.SignedIn();
        var (items, user) = (game.Get<ItemRepository>(), game.Get<UserService>());
        game.Await(items.LoadAsync());
        var before = Quantities();

        game.Await(game.Get<LoginBonusService>().RequestLoginBonus());
        game.Await(user.Update(name: "Aria"));
        game.Await(user.Update(comment: "Hello"));
        var after = Quantities();
        Assert.NotEqual(before, after);
        Assert.True(game.Get<LoginBonusRepository>().GetUnreadSpecial()!.FindContents()[0].ReceivedToday(1));

        game.Get<DataReset>().Reset();
        Assert.DoesNotContain(game.Container.ResolveAll<IRepository>(), repository => repository.Initialized);
        game.Await(items.LoadAsync());
        Assert.Equal(after, Quantities());
        Assert.Equal("Aria", game.Await(user.Get())!.Name);

        int[] Quantities() => [.. items.GetsSync().Select(item => item.Quantity)];
    }

    [Fact]
    public void The_starting_party_for_rooms_reaches_other_players_whole()
    {
        using var game = TestGame.SignedIn();
        game.Await(game.Get<CharacterRepository>().LoadAsync());
        var party = game.Await(game.Get<MultiPartyRepository>().Gets())!.First();
        var info = MultiPartyInfo.CreateFrom(party);

        var read = MultiPartyInfo.Unpack(info.Pack());

        Assert.Equivalent(info, read, strict: true);
        Assert.Equal(party.MainSlot!.MainCharacterId, read.userMultiPartySlots[0]!.CharacterId);
        Assert.NotEqual(0, read.userMultiPartySlots[0]!.OutGameParameters.skill1LevelId);
    }

    [Fact]
    public void A_balance_that_the_store_does_not_tell_is_asked_for_again_when_the_player_says_so()
    {
        using var game = TestGame.SignedIn();
        game.Server!.Condition = ServerCondition.Stopped;
        var load = game.Get<BalanceRepository>().LoadAsync();

        game.Drive("wait ErrorDialog", "set Server Open", "click ErrorDialog/positive");

        Assert.True(game.Await(load));
        Assert.Equal(0, game.Await(game.Get<UserService>().CheckMigrated()));
    }

    [Fact]
    public void Options_and_the_installations_id_are_found_again_after_a_restart()
    {
        var file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        var id = Run(settings =>
        {
            settings.Get().AttackByTapScreen = false;
            settings.Save(settings.Get());
        });

        Assert.Equal(id, Run(settings => Assert.False(settings.Get().AttackByTapScreen)));
        File.Delete(file);

        string Run(Action<UserSettingsService> play)
        {
            using var store = new PreferenceStore(file);
            using var game = new TestGame(host: host => host with { Preferences = store });
            play(game.Get<UserSettingsService>());
            return UUIDManager.LoadUUID();
        }
    }
}
