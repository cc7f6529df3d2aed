/*
 * Drives the sign-in of a test game from the title screen to a known player, with a proxy on the
 * road to the server that records requests and can spoil them. Most tests sign in, cause one
 * trouble through the proxy, the phone's services, the preferences or the server's files, and
 * expect a failure with a given text. They then sign in again and compare Player with the number
 * noted before, because a trouble may stop a sign-in but must not cost the account. Requests pile
 * up in Proxy.Seen, so a test that asks what was sent either starts fresh or clears the list
 * first.
 */
using Tarnel.Engine.Preferences;
using Tarnel.Error;
using Tarnel.Master;
using Tarnel.StandIns;
using Tarnel.Tests.Assets;
using WyvSequences;

namespace Tarnel.Tests.Net;

public sealed class SignInTests : RoadTest
{
    private PhoneFaults Faults => Game.Get<PhoneFaults>();

    /// <summary>
    /// The queue answers no, then yes. The refusal leaves the prologue waiting for a tap again, so
    /// the second tap brings the second question. A third question would throw, as the queue is
    /// empty by then.
    /// </summary>
    [Fact]
    public void A_new_player_is_asked_for_the_terms_until_he_agrees_and_stays_who_he_is()
    {
        Game.Get<GameStarter>().Prepare();
        var prologue = new SceneObject("TarnelPrologue").Add<TarnelPrologue>();
        var answers = new Queue<bool>([false, true]);
        prologue.OnDialogTryAgreement += answer => answer(answers.Dequeue());
        prologue.OnDialogRetryAgreement += again => again();
        var hasEnded = false;
        prologue.OnEndInit += () => hasEnded = true;

        prologue.TapToStart();
        // The end must not come here, so the wait is capped at 30 frames instead of running to the
        // usual limit.
        Assert.False(Game.World.StepUntil(() => hasEnded, mostFrames: 30));
        Assert.Equal(Prologue.ID.WaitTapToStart, prologue.reactiveState.CurrentValue);
        prologue.TapToStart();
        Assert.True(Game.World.StepUntil(() => hasEnded));

        var first = Player;
        Game.SignIn();
        Assert.Equal(first, Player);
        // Up to here a repeated sign-in kept the number. Clear makes the device forget it, so the
        // next sign-in has to yield another player.
        TarnelPrologue.Clear();
        Game.SignIn();
        Assert.NotEqual(first, Player);
        Assert.Empty(Dialogs.Messages);
    }

    [Fact]
    public void A_device_whose_clock_is_far_off_learns_the_time_and_signs_in_all_the_same()
    {
        Game.Server!.MoveClock(TimeSpan.FromDays(400));
        Game.SignIn();
        // Two requests for the id mean that a single repeat was enough to get over the wrong
        // clock, and that the player saw no dialog about it.
        Assert.Equal(2, Proxy.Seen.Count(request => request.Path.Contains("api/user/client/id")));
        Assert.Empty(Dialogs.Messages);
    }

    /// <summary>
    /// The matrix pairs each of the four phases with each of the five harms, which gives 20 cases.
    /// A phase is a piece of the text by which the proxy picks the request to harm.
    /// </summary>
    public static MatrixTheoryData<string, Harm> Phases => new(
        ["maintenance/", "authorize", "api/user/client/id", "queryKeywordList"],
        [Harm.CutBeforeServer, Harm.CutBeforeAnswer, Harm.CutInAnswer, Harm.Tampered, Harm.BadGateway]);

    [Theory]
    [MemberData(nameof(Phases))]
    public void Harm_in_any_phase_ends_in_one_dialog_and_the_next_sign_in_works(string phase, Harm harm)
    {
        // Nothing lifts the harm before the second sign-in below, so the test relies on its being
        // used up by the first.
        Proxy.Do(harm, phase);

        AssertSignInFails("Error.ToTitle");

        Assert.Equal(1, ReturnsToTitle);
        Game.SignIn();
        // The fixed number matters: when only the answer was lost, the server may already have
        // made the player, and the next sign-in must find that one and not get a further number.
        Assert.Equal("100000001", Player);
    }

    [Fact]
    public void A_guest_whose_host_signs_otherwise_is_told_that_their_versions_differ()
    {
        var server = Game.Server!.Address;
        // The guest is a second game that plays on the first one's server, with its traffic led
        // through the same proxy. The address is read beforehand because the host is built while
        // the guest is being constructed.
        using var guest = new TestGame(
            host: host => Proxy.Between(host with { LocalServer = server, Invitation = "AAAA" }));
        Proxy.Do(Harm.Unsigned, "api/user/client/id");

        // Listening starts before the sign-in, or the one message it shows would be missed.
        var shown = ShownErrors.Of(guest);
        Assert.ThrowsAny<OperationCanceledException>(guest.SignIn);
        Assert.Contains(guest.Get<ErrorTexts>()["ServerError.4000001"], Assert.Single(shown.Messages));
    }

    /// <summary>
    /// The same service can end in different texts: a UserId service that fails only sends the
    /// player to the title, while one that refuses asks for the authorization to be reset.
    /// </summary>
    [Theory]
    [InlineData(PhoneService.Authorization, ServiceMode.Refuses, "Error.InvalidUserStatus")]
    [InlineData(PhoneService.UserId, ServiceMode.Fails, "Error.ToTitle")]
    [InlineData(PhoneService.UserId, ServiceMode.Refuses, "Error.ResetAuthorization")]
    [InlineData(PhoneService.WordFilter, ServiceMode.Fails, "Error.ToTitle")]
    public void A_service_that_misbehaves_costs_nobody_his_player(PhoneService service, ServiceMode mode, string label)
    {
        Game.SignIn();
        var player = Player;
        Faults[service] = mode;

        AssertSignInFails(label);

        // Late is chosen over Works so that the recovery must also cope with a slow answer.
        Faults[service] = ServiceMode.Late;
        Game.SignIn();
        Assert.Equal(player, Player);
    }

    [Theory]
    [InlineData(ServiceMode.Works, true)]
    [InlineData(ServiceMode.Fails, true)]
    [InlineData(ServiceMode.Refuses, false)]
    public void On_another_device_only_a_refused_token_drops_the_account(ServiceMode token, bool keepsPlayer)
    {
        Game.SignIn();
        var player = Player;
        (Faults.IsAnotherDevice, Faults[PhoneService.UserToken], Dialogs.Answer) = (true, token, () => true);

        AssertCancelled(Game.Get<QuickSignIn>().RunAsync());

        Assert.Equal(Game.Get<ErrorTexts>()["Error.DeviceChanged"], Dialogs.Messages[0]);
        Assert.Equal(1, ReturnsToTitle);
        // With Works and Refuses the device stays a foreign one, so the token decides who signs
        // in. With Fails it is the known device again while the token service still fails, which
        // shows that the failure alone didn't drop the account.
        Faults.IsAnotherDevice = token != ServiceMode.Fails;
        Game.SignIn();
        Assert.Equal(keepsPlayer, player == Player);
    }

    /// <summary>
    /// A null cause means that the sign-in succeeds. In the first row no text is French, so English
    /// is taken, and the later of its two entries wins. In the second, 4102444800000 milliseconds
    /// after 1970 is the first day of 2100. Notices with enabled 2 and no exception stop the game
    /// before it authorises; enabled 1 stops it only afterwards.
    /// </summary>
    [Theory]
    [InlineData("""{"enabled":2,"cause":["x","en:Old","en:New wicks","ja:芯"]}""", "New wicks", false)]
    [InlineData("""{"enabled":2,"end":4102444800000,"cause":["en:New wicks"]}""", "01/01/2100", false)]
    [InlineData("""{"enabled":1,"cause":null,"pass":null}""", "We are under maintenance.", true)]
    [InlineData("""{"enabled":2,"pass":["100000001"]}""", null, true)]
    [InlineData($$"""{"enabled":2,"pass_versions":["{{Application.Version}}"]}""", null, true)]
    [InlineData("""{"enabled":2,"region":"US"}""", null, true)]
    public void The_maintenance_file_says_who_may_sign_in(string notice, string? cause, bool authorises)
    {
        Game.SignIn();
        TPLanguage.CurrentLanguage = TPLanguage.French;
        File.WriteAllText(Path.Combine(Game.Get<GameHost>().DataDirectory, "server", "maintenance.json"), notice);
        // The first sign-in has already sent an authorize request, which would make the last
        // assertion true in each case.
        Proxy.Seen.Clear();

        if (cause is null) Game.SignIn();
        else AssertSignInFails(cause);

        Assert.Equal(authorises, Proxy.Seen.Any(request => request.Path.Contains("authorize")));
    }

    [Fact]
    public void A_second_id_for_the_same_device_is_refused()
    {
        Game.SignIn();
        var known = SignatureProvider.Instance!.WyvXUID();
        // The payment library forgets its authorization while the game keeps its id, so the next
        // sign-in brings a second id. The dialog must name the known one, and that one must stay
        // in use.
        PelkKestLib.Payment.resetAuthorization();

        AssertSignInFails(known);

        Assert.StartsWith(Prologue.DoubleXuidError, Game.Preferences.GetString(TarnelPrologue.DoubleXuidKey));
        Assert.Equal(known, SignatureProvider.Instance.WyvXUID());
        Assert.Equal(new Uri(ServerSettings.GetContactUrl()), ((NotingBrowser)Game.Get<IBrowser>()).Shown.Single());
    }

    [Fact]
    public void The_library_follows_a_change_of_region_and_missing_settings_are_an_error()
    {
        Game.SignIn();
        TPRegion.CurrentRegion = TPRegion.EUAndOther;
        TarnelPrologue.Clear();
        // The region is already another one, yet the missing US entry still makes the sign-in
        // fail. The entry is kept in a variable because the second sign-in needs it back.
        ServerSettings.File.PlatformServers.Remove("US", out var server);

        AssertSignInFails("Error.ToTitle");

        ServerSettings.File.PlatformServers["US"] = server!;
        Game.SignIn();
        Assert.Equal(ServerSettings.File.Regions["EU"].AppId, PelkKestLib.Payment.getAppId());
    }

    [Fact]
    public void No_server_hears_of_a_key_that_could_not_be_stored()
    {
        // The vault is written by way of a file with .new at its end. Holding that file open
        // without sharing makes the write fail, and the lock ends with the using statement, before
        // the next sign-in. The folder is made by hand because no sign-in has created it yet.
        var vault = Path.Combine(Game.Directory, DeviceVault.FolderName, "vault.json");
        Directory.CreateDirectory(Path.GetDirectoryName(vault)!);
        using (File.Open(vault + ".new", FileMode.Create, FileAccess.Write, FileShare.None))
            AssertSignInFails("Error.KeyNotSaved");
        Assert.DoesNotContain(Proxy.Seen, request => request.Path.Contains("authorize"));

        Game.SignIn();
        var (player, host) = (Player, Game.Get<GameHost>());
        // A new game on the same host is the same device after a restart: it must find the stored
        // key and with it the same player.
        using var next = new TestGame(host: _ => host);
        next.SignIn();

        Assert.Equal(player, Player);
        Assert.Empty(Dialogs.Messages);
    }

    [Fact]
    public void With_damaged_preferences_the_device_still_finds_its_player()
    {
        Game.SignIn();
        var (player, host) = (Player, Game.Get<GameHost>());
        var file = Path.Combine(host.DataDirectory, "preferences.json");
        // The JSON breaks off inside a string. The next game gets a new PreferenceStore on this
        // file, since the old store could still hold the values in memory, so the player must be
        // found by other means.
        File.WriteAllText(file, "{ \"xuid\": \"1000");

        using var next = new TestGame(host: _ => host with { Preferences = new PreferenceStore(file) });
        next.SignIn();

        Assert.Equal(player, Player);
    }
}
