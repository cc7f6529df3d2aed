/*
 * Moves an account from one test game to a second one that uses the same server. The constructor
 * signs the old device in, Prepare plays its side of the transfer and returns the code, and
 * NewDevice builds a device that is set up but not signed in. The move is then carried out by the
 * Execution scene or by direct calls to Payment and LoginHelper. Preparation and Execution answer
 * the dialogs in the player's place.
 */
using PelkKestLib;
using Tarnel.StandIns;
using Tarnel.Tests.Assets;
using WyvSequences;
using static Tarnel.Tests.Net.Reply;

namespace Tarnel.Tests.Net;

/// <summary>Two devices at one server.</summary>
public sealed class TransferTests : RoadTest
{
    private const string Password = "moth and flame";

    public TransferTests() => Game.SignIn();

    /// <summary>
    /// With Default the code and password prove the owner. With Apple the linked account does, so
    /// the link is checked before the move.
    /// </summary>
    [Theory]
    [InlineData(MigrationType.Default)]
    [InlineData(MigrationType.Apple)]
    public void An_account_moves_to_the_new_device_and_leaves_the_old_one(MigrationType type)
    {
        var player = Player;
        var code = Prepare(type);
        if (type == MigrationType.Apple)
        {
            var links = Game.Ask<List<Migration3rdPartyUserAccount>>(Payment.requestMigration3rdPartyUserAccount);
            Assert.Equal((int)Platform.Apple, Assert.Single(links).mPlatform);
        }

        using (var device = NewDevice())
        {
            var execution = new SceneObject("transfer").Add(new Execution(type, code));
            // The scene also reaches End after an error, because Execution simply answers the
            // error dialog. The status has to be checked as well.
            Assert.True(device.World.StepUntil(() => execution.State == MigrationExecution.ID.End));
            Assert.Equal(MigrationExecution.Status.Success, execution.EndStatus);
            device.SignIn();
            Assert.Equal(player, Player);
        }

        // The old device learns of the move twice: its running session is cancelled at the next
        // request, and a new sign-in is refused with a text of its own.
        AssertCancelled(UpdateHome());
        AssertShown("ServerError.4000003");
        AssertSignInFails("Error.MigratedDevice");
    }

    [Fact]
    public void Only_the_password_shows_whose_account_it_is_and_guessing_locks_it()
    {
        // Both are read before NewDevice, which instantiates a SignatureProvider for the new
        // device; afterwards Instance no longer gives the old id.
        var (player, platformId) = (Player, SignatureProvider.Instance!.WyvXUID());
        var code = Prepare(MigrationType.Default);
        using var device = NewDevice();
        ShownErrors.Of(device);
        // The new device claims the old one's id. That must not be enough: the name is refused
        // until the password has been verified, and given right afterwards.
        SignatureProvider.Instance.SetXUID(platformId, "");

        Assert.ThrowsAny<OperationCanceledException>(() => AskName());
        AssertFails(7002, () => Verify("NOSUCHCODE", Password));
        // The code is accepted in small letters too, so its case doesn't matter.
        Assert.Equal(platformId, Verify(code.ToLowerInvariant(), Password).sourceXUID);
        Assert.Equal(player, $"{AskName().userId}");

        // Five wrong passwords are each answered with 7004. After them even the right one fails,
        // with 7005, so guessing on can't succeed.
        for (var i = 0; i < 5; i++) AssertFails(7004, () => Verify(code, "guess"));
        AssertFails(7005, () => Verify(code, Password));
        var forged = new MigrationVerifyResult(new() { ["migration_token"] = "forged" });
        AssertFails(8002, () => device.Tell((done, fail) => Payment.requestMigration(forged, done, fail)));

        MigrationVerifyResult Verify(string name, string password) =>
            device.Ask<MigrationCodeVerifyResult>(
                (done, fail) => Payment.verifyMigrationCode(name, password, done, fail));

        Response.Migration.Name.Gets AskName() => device.Await(device.Get<ServerRequest>()
            .PostAsync(new Request.Migration.Name.Gets()));
    }

    [Fact]
    public void A_social_account_needs_its_token_and_is_taken_from_who_had_it()
    {
        Prepare(MigrationType.Line);
        using var device = NewDevice();
        // The sign-up is left running so that authorize falls into it and is turned away with
        // 17219. It is awaited only afterwards, since the steps below need it finished.
        var signingUp = To<Xuid>((done, fail) => LoginHelper.signup(null, done, fail));
        AssertFails(17219, () => device.Ask<Xuid>(LoginHelper.authorize));
        device.Await(signingUp);
        var user = device.Ask<SocialUserAccount>((done, fail) => SocialKit.Login(Platform.Line, done, fail));

        // The user id is genuine in both calls and only the token differs, so the refusal can come
        // from nothing else.
        AssertFails(8042, () => Link("forged"));
        Link(user.accessToken!);

        Assert.Single(device.Ask<List<Migration3rdPartyUserAccount>>(Payment.requestMigration3rdPartyUserAccount));
        device.Get<PhoneFaults>()[PhoneService.SocialSignIn] = ServiceMode.Refuses;
        AssertFails(
            1100, () => device.Ask<SocialUserAccount>((done, fail) => SocialKit.Login(Platform.Line, done, fail)));

        void Link(string token) =>
            device.Tell((done, fail) =>
                LoginHelper.registerLogin3rdPartyUserAccount(user.platform, user.userID!, token, done, fail));
    }

    /// <summary>Gives the transfer code, where that way was chosen.</summary>
    private string Prepare(MigrationType type)
    {
        var preparation = new SceneObject("preparation").Add(new Preparation(type));
        // The code is handed over while the scene runs, so it can be read only once End is
        // reached. It stays empty where no password is asked for.
        Assert.True(Game.World.StepUntil(() => preparation.State == MigrationPreparation.ID.End));
        return preparation.Code;
    }

    /// <summary>
    /// Takes the server's address from the old device, so that both see the same accounts. The
    /// calls after that prepare the libraries as far as a transfer needs them, without signing in,
    /// which would give the device a player of its own. The caller disposes the device.
    /// </summary>
    private TestGame NewDevice()
    {
        var server = Game.Server!.Address;
        var device = new TestGame(host: host => host with { LocalServer = server });
        device.Get<GameStarter>().Prepare();
        SignatureProvider.Instantiate();
        TarnelPrologue.Initialize();
        Common.WyvInitialize();
        return device;
    }

    private sealed class Preparation(MigrationType type) : MigrationPreparation
    {
        public string Code { get; private set; } = "";

        protected override void DialogSelectMigrationType(Action<MigrationType> callback) => callback(type);
        /// <summary>
        /// Preparing must succeed in each test, so an error dialog fails the test at once with its
        /// text.
        /// </summary>
        protected override void DialogError(int? code, string error, Action callback) => Assert.Fail(error);

        protected override void DialogInputPassword(string code, Action<string?> callback)
        {
            // The code is kept before the callback, which may carry the scene on to its end.
            Code = code;
            callback(Password);
        }
    }

    private sealed class Execution(MigrationType type, string transferCode) : MigrationExecution
    {
        protected override void DialogSelectMigrationType(Action<MigrationType> callback) => callback(type);
        protected override void DialogInputCodeAndPassword(Action<string?, string?> callback) =>
            callback(transferCode, Password);
        protected override void DialogError(int? code, string error, Action callback) => callback();
    }
}
