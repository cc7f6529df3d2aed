using System.Text.Json;
using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Tests.Data;

/// <summary>Each part of an answer must reach the repository that owns it.</summary>
public sealed class ServiceTests : DataFixture
{
    private const long Potion = 1010001, Mission = 1001, Gold = 1002, Person = 600100011101;

    private readonly Answers _answers = [];

    public ServiceTests()
    {
        Game.Container.Unbind<ServerRequest>();
        Game.Container.BindInstance(Game.Container.Create<ServerRequest>(new DummyResponses(_answers)));
    }

    private static Struct.Reward SevenPotions => new() { items = [new() { masterItemId = Potion, quantity = 7 }] };
    private int Potions => Loaded<ItemRepository>().Require(Potion).Quantity;
    private int Gems => Loaded<PointRepository>().GetGemSync()!.CurrentQuantity;

    [Fact]
    public void Only_the_presents_that_were_handed_out_leave_the_box()
    {
        _answers.Give(new Response.Gift.Gets { gifts = [Gift("a"), Gift("b"), Gift("c")] });
        _answers.Give(new Response.Gift.Receive { gifts = [Gift("a"), Gift("c")], reward = SevenPotions });

        Game.Await(Get<GiftService>().RequestGiftGetsAsync());
        Game.Await(Get<GiftService>().RequestGiftReceiveAsync(["a", "b"]));

        Assert.Equal(["b", "c"], Get<UserGiftRepository>().Models.Keys.Order());
        Assert.Equal(7, Potions);

        static Struct.Gift Gift(string id) => new() { giftId = id, rewardType = 1, masterReasonId = 1 };
    }

    [Fact]
    public void A_missions_reward_is_stored_with_its_points_and_a_failure_answers_null()
    {
        var service = Get<MissionService>();
        Assert.Null(Game.Await(service.ReceiveAsync([Mission])));

        _answers.Give(new Response.Mission.Receive
        {
            updatedMissions = [new() { masterMissionId = Mission, status = MissionStatus.Received }],
            updatedPoints = [new() { masterPointId = Gold, quantity = 50 }],
            reward = SevenPotions,
        });

        Assert.Single(Game.Await(service.ReceiveAsync([Mission]))!);
        Assert.Equal(MissionStatus.Received, Get<MissionRepository>().Require(Mission).Status);
        Assert.Equal((7, 50), (Potions, Get<ItemRepository>().Require(Gold).Quantity));
    }

    [Fact]
    public void What_a_recovery_and_more_room_cost_is_gone_afterwards()
    {
        var (user, status) = (Get<UserService>(), Start.userStatus!);
        _answers.Give(new Response.Stamina.Recovery
        {
            updatedUserStatus = status with { name = "Rested" },
            updatedItems = [new() { masterItemId = Potion, quantity = 2 }],
        });
        _answers.Give(new Response.User.Extends { userStatus = status, gem = new() { freeAmount = 40 } });

        Game.Await(user.RecoverStamina(Loaded<ItemRepository>().Require(Potion), useAmount: 1, recoveryCount: 0));
        Assert.Equal(("Rested", 2, 600), (user.GetSync()!.Name, Potions, Gems));
        Game.Await(user.Extends(UserExtendsType.Character));
        Assert.Equal(40, Gems);
    }

    [Fact]
    public void A_bonds_reward_and_the_parties_of_a_changed_profile_are_stored()
    {
        var link = new Struct.LinkLevel { masterIdentityId = Person, level = 2, receivedLevel = 2 };
        _answers.Give(new Response.User.LinkLevel.Receive { linkLevel = link, reward = SevenPotions });
        _answers.Give(new Response.User.Update { userStatus = Start.userStatus, parties = [new() { partyId = 3 }] });

        Game.Await(Get<UserService>().RequestLinkLevelReceive(Person));
        Game.Await(Get<UserService>().Update(gender: 2));

        Assert.Equal((2, 7), (Get<UserLinkLevelRepository>().Require(Person).CurrentReceivedLevel, Potions));
        Assert.NotNull(Get<PartyRepository>().GetSync(3));
        Assert.False(Get<MultiPartyRepository>().Initialized);
    }

    private sealed class Answers : Dictionary<string, byte[]>, IContentSource
    {
        public void Give<T>(T response)
        {
            var route = ApiSchema.Payload.ApiRoutes.All.Single(known => known.Response == typeof(T)).Route;
            this[DummyResponses.NameOf(route)] = JsonSerializer.SerializeToUtf8Bytes(response, ApiJson.Sparse);
        }

        public Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default) =>
            Task.FromResult(this.Single(answer => address.EndsWith($".{answer.Key}.json")).Value);
    }
}
