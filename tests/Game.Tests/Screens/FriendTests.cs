using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Master;
using Tarnel.Server.Routes;
using Tarnel.StandIns;

namespace Tarnel.Tests.Screens;

/// <summary>Players of one server with each other, and with their accounts.</summary>
public sealed class FriendTests : IDisposable
{
    private const string Password = "moth and flame";
    private const long Abel = StandIn.FirstId, Bree = Abel + 1, Silent = Abel + 7, Full = Abel + 13, FirstFriendMission = 1012;

    private static readonly string[] AskToRemove =
    [
        "click UITitleView/supportButton", "wait UISupportMenuModal", "click removeUserDataButton",
        "wait UIGenericModal",
    ];

    private readonly TestGame _game = TestGame.StartedAtHome();

    private static long OwnId => long.Parse(SignatureProvider.Instance!.XUID());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Two_players_become_friends_and_a_new_device_takes_one_of_them_over()
    {
        var first = OwnId;
        _game.Await(_game.Get<UserService>().Update("Wren"));
        var code = IssueCode();
        using var other = SecondDevice();
        other.SignIn();
        var second = OwnId;
        Assert.True(other.Await(other.Get<FriendDomainService>().RequestFriendApplyAsync(first)));

        using (TurnFrom(other))
        {
            var asked = _game.Await(Friends.RequestFriendReceivedAsync())
                .Single(one => one.userProfile!.userId == second);
            Assert.True(_game.Await(Friends.RequestFriendApplicationApproveAsync(asked.applicationId!)));
            Assert.Equal([second], FriendsOf(_game));
            AssertRefused(_game, Friends.RequestFriendApplyAsync(second), ErrorCode.FriendApplicationDuplicated);
        }
        Assert.Equal([first], FriendsOf(other));
        var seen = other.Await(other.Get<UserService>().RequestUserProfileAsync(first)).userStatus!;
        Assert.True(seen is { name: "Wren", stamina: null, registeredAt: 0 });

        using var third = SecondDevice();
        third.Start();
        third.ReachTitle();
        third.Drive(
            "click UITitleView/supportButton", "wait UISupportMenuModal", "click dataTransferButton",
            "wait UIDataTransferInputModal", "click idInputCtrl", $"type \"{code}\"", "click passWordInputCtrl",
            $"type \"{Password}x\"", "click decideButton", "wait UIGenericModal 60",
            "contains UIGenericModal/message \"from another server\"",
            "click UIGenericModal/negativeButton", "gone UIGenericModal", "click passWordInputCtrl", "key End",
            "key Backspace", "click decideButton", "wait UIDataTransferConfirmModal 60", "expect playerName \"Wren\"");
        Assert.Equal("", SignatureProvider.Instance!.XUID());
        third.Drive("click UIDataTransferConfirmModal/okButton");
        third.ReachTitle();
        third.Drive("click UITitleView/touchArea");
        third.WaitForScreen("OutGame");
        Assert.Equal(first, OwnId);
        Assert.Equal([second], FriendsOf(third));
    }

    [Fact]
    public void A_player_of_another_region_takes_the_device_there_and_only_his_password_tells_which_it_is()
    {
        const string told = "wait UIGenericModal 60", no = "click UIGenericModal/negativeButton";
        var first = OwnId;
        var code = IssueCode();
        using var other = SecondDevice(region: "AP");
        other.Start();
        other.ReachTitle();
        LastPlayedLongAgo(other);
        other.Drive(
            "click UITitleView/supportButton", "wait UISupportMenuModal", "click dataTransferButton",
            "wait UIDataTransferInputModal", "click idInputCtrl", $"type \"{code}\"", "click passWordInputCtrl",
            $"type \"{Password}x\"", "click decideButton", told,
            "contains UIGenericModal/message \"password is not right\"", no, "gone UIGenericModal",
            "click passWordInputCtrl", "key End", "key Backspace", "click decideButton", told,
            "contains UIGenericModal/message \"Europe and others\"", no, "gone UIGenericModal");
        other.Drive("gone UIDataTransferConfirmModal");
        Assert.Equal("AP", TPRegion.CurrentRegion.Code);

        other.Drive(
            "click decideButton", told, "click UIGenericModal/positiveButton", "wait UIDataTransferConfirmModal 60",
            "click UIDataTransferConfirmModal/okButton");
        other.ReachTitle();
        other.Drive("click UITitleView/touchArea");
        other.WaitForScreen("OutGame");
        Assert.Equal((first, "EU"), (OwnId, TPRegion.CurrentRegion.Code));
    }

    [Fact]
    public void A_device_that_never_heard_of_its_new_player_finds_him_in_his_region()
    {
        var first = OwnId;
        var code = IssueCode();
        using var other = SecondDevice(region: "AP");
        other.Start();
        other.ReachTitle();
        other.SignIn();
        Assert.NotEqual(first, OwnId);
        var verified = other.Await(other.Get<AccountMigrationService>().VerifyMigrationCodeAsync(code, Password, default));
        SignatureProvider.Instance!.SetXUID("", "");
        Assert.True(other.Await(other.Get<PlatformLink>().Post("requestMigration", verified.toJsonString())).IsSuccess);

        other.ReturnToTheTitle();
        other.Drive("click UITitleView/touchArea", "wait UIGenericModal 60", "click UIGenericModal/negativeButton");
        other.ReachTitle();
        other.Drive("click UITitleView/touchArea");
        other.WaitForScreen("OutGame");
        Assert.Equal((first, "EU"), (OwnId, TPRegion.CurrentRegion.Code));
    }

    [Fact]
    public void A_deleted_player_leaves_his_friends_and_the_device_begins_anew()
    {
        var first = OwnId;
        using var other = SecondDevice();
        other.SignIn();
        var second = OwnId;
        other.Await(other.Get<FriendDomainService>().RequestFriendApplyAsync(first));
        using (TurnFrom(other))
        {
            _game.Await(Friends.RequestFriendApplicationApproveAsync($"{second}"));
            _game.Preferences.SetString(Keyboard.StoreKey, "AZERTY");
            OpenSupport();
            LastPlayedLongAgo(_game);
            _game.Drive(
                "click removeUserDataButton", "wait UIGenericModal", "click UIGenericModal/positiveButton", "pause 1",
                "click UIGenericModal/positiveButton", "pause 1", "wait UIGenericModal 30",
                "contains UIGenericModal/message \"has been deleted\"", "click UIGenericModal/negativeButton");
            _game.ReachTitle();
            Assert.Equal("", SignatureProvider.Instance!.XUID());
            Assert.Equal("AZERTY", _game.Preferences.GetString(Keyboard.StoreKey));
            _game.SignIn();
            Assert.True(OwnId > second);
        }
        Assert.Empty(FriendsOf(other));
    }

    [Fact]
    public void A_device_whose_player_has_moved_away_begins_anew_and_he_plays_on_where_he_is()
    {
        var moved = OwnId;
        _game.Await(_game.Get<UserService>().Update("Wren"));
        using var other = MoveToSecondDevice();
        using (TurnFrom(other))
        {
            _game.ReturnToTheTitle();
            _game.Drive(
                "click UITitleView/touchArea", "wait UIGenericModal 60",
                "contains UIGenericModal/message \"has moved to another device\"",
                "click UIGenericModal/negativeButton");
            _game.ReachTitle();
            _game.Drive([
                .. AskToRemove, Expect("Other.ForgetMovedUser"), "click UIGenericModal/negativeButton",
                "gone UIGenericModal", "click UISupportMenuModal/closeButton", "gone UISupportMenuModal",
            ]);

            _game.Get<PhoneFaults>()[PhoneService.Transfer] = ServiceMode.Fails;
            _game.Drive([
                .. AskToRemove, Expect("Other.DeleteUserDataConfirm"), "click UIGenericModal/positiveButton", "pause 1",
                "click UIGenericModal/positiveButton", "pause 1", "wait UIGenericModal 60",
                Expect("Other.ForgetMovedUser"), "click UIGenericModal/negativeButton",
            ]);
            _game.ReachTitle();
            _game.Get<PhoneFaults>()[PhoneService.Transfer] = ServiceMode.Works;
            _game.Drive([.. AskToRemove, Expect("Other.ForgetMovedUser"), "click UIGenericModal/positiveButton"]);
            _game.ReachTitle();
            _game.Drive("click UITitleView/touchArea", "wait UIAgreementModal", "click agreeButton");
            _game.WaitForScreen("OutGame");
            Assert.True(OwnId > moved);
        }
        other.SignIn();
        Assert.Equal(moved, OwnId);
        Assert.Equal("Wren", other.Await(other.Get<UserService>().RequestUserProfileAsync(moved)).userStatus!.name);
    }

    [Fact]
    public void Whose_player_comes_back_while_he_is_asked_to_forget_him_loses_nothing()
    {
        var own = OwnId;
        using var other = MoveToSecondDevice();
        using (TurnFrom(other))
        {
            _game.ReturnToTheTitle();
            _game.Drive([.. AskToRemove, Expect("Other.ForgetMovedUser")]);
        }
        var code = other.Await(other.Get<AccountMigrationService>().RequestMigrationCodeAsync(default));
        other.Await(other.Get<AccountMigrationService>().RegisterMigrationPasswordAsync(Password, default));
        using (TurnFrom(other))
        {
            TakeOver(_game, code);
            _game.Drive(
                "click UIGenericModal/positiveButton", "pause 1", "wait UIGenericModal 60",
                Expect("Other.DeleteUserAuthorizationFailed"), "click UIGenericModal/negativeButton");
            _game.ReachTitle();
            _game.SignIn();
            Assert.Equal(own, OwnId);
        }
    }

    [Fact]
    public void Whoever_has_to_begin_anew_reads_which_buttons_lead_there()
    {
        foreach (var language in QRBLocalize.Languages)
        {
            string Text(string label) => QRBLocalize.Find(language, label)!;
            Assert.Contains(Text("Title.Support"), Text("Error.MigratedDevice"));
            Assert.Contains(Text("Other.DeleteUserData"), Text("Error.MigratedDevice"));
            Assert.Contains(Text("Title.Support"), Text("Error.wyvxuiderr"));
        }
    }

    [Fact]
    public void A_refused_deletion_leaves_player_and_device_as_they_were()
    {
        var own = OwnId;
        OpenSupport();
        _game.Server!.Condition = ServerCondition.Maintenance;
        _game.Drive(
            "click removeUserDataButton", "wait UIGenericModal", "click UIGenericModal/positiveButton", "pause 1",
            "click UIGenericModal/positiveButton", "pause 1", "wait UIGenericModal 60",
            $"expect UIGenericModal/message \"{Words("Other.DeleteUserAuthorizationFailed")}\"",
            "click UIGenericModal/negativeButton");
        _game.Server.Condition = ServerCondition.Open;
        _game.ReachTitle();
        _game.Drive("click UITitleView/touchArea");
        _game.WaitForScreen("OutGame");
        Assert.Equal(own, OwnId);
    }

    [Fact]
    public void Every_step_of_a_transfer_shows_that_it_waits_and_can_be_tried_again_after_a_bad_line()
    {
        var first = OwnId;
        _game.Drive(
            "click UIFrontView/menuButton", "wait UIGlobalMenuModal", "click subFuncCells/cell18",
            "wait UIDataTransferTopModal");
        TryTwice(_game, "settingButton", "wait UIDataTransferSetupInputModal 60");
        _game.Drive($"type \"{Password}\"");
        TryTwice(_game, "yesButton", "wait UIDataTransferSetupResultModal 60");
        var code = _game.World.Scenes.All<VkoUI.UIDataTransferSetupResultModal>().Single().GetIdText();

        using var other = SecondDevice();
        other.Start();
        other.ReachTitle();
        other.Drive(
            "click UITitleView/supportButton", "wait UISupportMenuModal", "click dataTransferButton",
            "wait UIDataTransferInputModal", "click idInputCtrl", $"type \"{code}\"", "click passWordInputCtrl",
            $"type \"{Password}\"", "click decideButton", "wait UIDataTransferConfirmModal 60");
        TryTwice(other, "okButton", "gone UIDataTransferConfirmModal 20");
        other.ReachTitle();
        Assert.Equal(first, OwnId);

        static void TryTwice(TestGame device, string button, string then)
        {
            var faults = device.Get<PhoneFaults>();
            faults[PhoneService.Transfer] = ServiceMode.Fails;
            device.Drive($"click {button}", "wait UIGenericModal 60", "expect positiveButton \"Try again\"", "pause 0.5");
            faults[PhoneService.Transfer] = ServiceMode.Late;
            device.Drive(
                "gone UIFade/connecting", "click UIGenericModal/positiveButton", "see UIFade/connecting/sign", then);
            faults[PhoneService.Transfer] = ServiceMode.Works;
        }
    }

    [Fact]
    public void A_transfer_that_was_cut_off_is_complete_at_the_next_start()
    {
        var first = OwnId;
        var code = IssueCode();
        using var folder = new TemporaryFolder();
        long replaced;
        using (var other = SecondDevice(folder.Path))
        {
            other.SignIn();
            replaced = OwnId;
            var migration = other.Get<AccountMigrationService>();
            var verified = other.Await(migration.VerifyMigrationCodeAsync(code, Password, default));
            // As the device has it when the game ends before the answer arrives.
            SignatureProvider.Instance!.SetXUID($"{replaced}", "");
            other.Await(migration.RequestMigrationAsync(verified, default));
            PrefsRepository.Store.Flush();
        }
        Assert.NotEqual(first, replaced);
        using var restarted = SecondDevice(folder.Path);
        restarted.SignIn();
        Assert.Equal(first, OwnId);
    }

    [Fact]
    public void The_game_starts_over_after_its_cache_is_cleared()
    {
        OpenSupport();
        _game.Drive(
            "click clearCacheButton", "wait UIGenericModal", "click UIGenericModal/positiveButton", "pause 1",
            "expect UIGenericModal/message \"The downloads are gone.\"", "click UIGenericModal/negativeButton");
        _game.ReachTitle();
        _game.Drive("click UITitleView/touchArea");
        _game.WaitForScreen("OutGame");
    }

    [Fact]
    public void Stand_ins_answer_by_the_clock_each_in_its_way()
    {
        Assert.Equal(3, _game.Get<HomeDomainService>().GetReceiveFriendApplicationsCount());
        AssertRefused(_game, Friends.RequestFriendApplyAsync(Full), ErrorCode.FriendMaxTarget);
        AssertRefused(_game, Friends.RequestFriendApplyAsync(OwnId), ErrorCode.UserNotFound);
        AssertRefused(
            _game, Friends.RequestFriendApplicationApproveAsync($"{Abel}"), ErrorCode.FriendApplicationNotFound);
        foreach (var id in new[] { Abel, Silent }) Assert.True(_game.Await(Friends.RequestFriendApplyAsync(id)));
        Assert.Empty(FriendsOf(_game));

        _game.Server!.MoveClock(TimeSpan.FromSeconds(61));
        Assert.True(_game.Await(Friends.RequestFriendApplicationApproveAsync($"{Bree}")));
        Assert.Equal([Abel, Bree], FriendsOf(_game).Order());
        Assert.Equal(MissionStatus.Clear, _game.Get<MissionRepository>().Models[FirstFriendMission].Status);
        var offered = _game.Await(
            _game.Get<ServerRequest>().PostAsync(new ApiSchema.Payload.Request.Api.Quest.Supporter.Gets()));
        Assert.Equal([Abel, Bree], offered.supporters!.Take(2).Select(one => one.userId));
    }

    [Fact]
    public void Every_tab_shows_who_has_answered_while_the_page_was_open()
    {
        const string asked = "click tabRequestingButton", friends = "click tabFriendListButton";
        Assert.True(_game.Await(Friends.RequestFriendApplyAsync(Abel)));
        _game.JumpTo(UIIndex.Friend);
        _game.Drive("wait UIFriendListView 20", asked, "see contentContainer/items/cell0/cancelRequestButton", friends);
        Assert.Empty(Rows());

        _game.Server!.MoveClock(TimeSpan.FromSeconds(61));
        _game.Drive(asked, "pause 0.5");
        Assert.Empty(Rows());
        _game.Drive(friends, "see contentContainer/items/cell0/removeFriendButton");
        Assert.Single(Rows());

        XIUIFriendListItem.Entity[] Rows() =>
            _game.World.Scenes.All<UIFriendListView>().Single().entity.contentContainer.items ?? [];
    }

    /// <summary>His list was there before, and still has the other among the strangers.</summary>
    [Fact]
    public void Who_asks_the_one_that_has_asked_him_says_yes()
    {
        var first = OwnId;
        using var other = SecondDevice();
        other.SignIn();
        other.Await(other.Get<UserService>().Update("Wren"));
        var second = OwnId;
        using (TurnFrom(other))
        {
            _game.JumpTo(UIIndex.Friend);
            _game.Drive("wait UIFriendListView 20", "click tabSearchButton",
                "expect items/cell0/userNameText \"Wren\"");
        }
        Assert.True(other.Await(other.Get<FriendDomainService>().RequestFriendApplyAsync(first)));
        using (TurnFrom(other))
        {
            _game.Drive("click items/cell0/friendRequestButton", "wait UIGenericModal",
                "click UIGenericModal/positiveButton", "pause 1",
                "expect UIGenericModal/message \"You and Wren are friends now.\"",
                "click UIGenericModal/negativeButton", "gone UIGenericModal", "click tabFriendListButton",
                "see contentContainer/items/cell0/removeFriendButton");
            Assert.Equal([second], FriendsOf(_game));
        }
        Assert.Equal([first], FriendsOf(other));
    }

    [Fact]
    public void A_code_is_found_in_an_invitation_that_is_pasted_whole()
    {
        const string code = "9DWW4S2R", link = "Orvane --join ABCD-EFGH-JKLM-NPQR-STUV-WXYZ-2345-6789-ABCD-EFGH";
        var invitations = QRBLocalize.Languages.SelectMany(language => new[]
        {
            string.Format(null, QRBLocalize.Find(language, "FriendInvitation.MessageCodeAlone")!, code),
            string.Format(null, QRBLocalize.Find(language, "FriendInvitation.MessageFormat")!, link, code),
        }).ToArray();
        var wrapped = invitations.Select(text => $"> {text.Replace(" ", "\r\n> ")}\r\n");
        var wide = invitations.Select(text =>
            string.Concat(text.Select(c => c is > ' ' and <= '~' ? (char)(c + '！' - '!') : c)));
        var signed = invitations.Select(text => $"{text}\n\nHERRMANN");
        _game.JumpTo(UIIndex.FriendInvitationTop);
        _game.Drive("click inputCodeButton", "wait UIFriendInvitationCodeModal", "click invitationCodeInput");

        foreach (var text in (string[])[.. invitations, .. wrapped, .. wide, .. signed]) Paste(text, code);
        Paste("\n 9dww 4s2r ", "9dww4s2r");
        Paste("ABCDEFGHJKLMNPQRST", "ABCDEFGHJKLMNPQR");
        Paste(invitations[0], code);

        _game.Drive("click UIFriendInvitationCodeModal/okButton", Expect("FriendInvitation.Register.Success"));

        void Paste(string text, string taken)
        {
            _game.World.Input.Clipboard.Text = text;
            _game.Drive(
                "keydown LeftControl", "key A", "key V", "keyup LeftControl",
                $"expect invitationCodeInput \"{taken}\"");
        }
    }

    [Fact]
    public void A_code_is_entered_once_and_the_own_one_earns_day_by_day()
    {
        var invitations = _game.Get<FriendInvitationService>();
        var own = _game.Await(invitations.RequestFriendInviteCodeAsync(1));
        Assert.Empty(own.invites ?? []);
        AssertRefused(_game, invitations.RequestFriendInviteRegisterAsync(own.inviteCode!), ErrorCode.InviteUser);
        AssertRefused(_game, invitations.RequestFriendInviteRegisterAsync("AAAA{0}"), ErrorCode.InviteNotFound);
        _game.Await(invitations.RequestFriendInviteRegisterAsync(" 9dww4s2r"));
        AssertRefused(_game, invitations.RequestFriendInviteRegisterAsync(InvitationCode.Of(Bree)),
            ErrorCode.InviteAlreadyRegister);
        _game.Drive(
            "click UIFrontView/menuButton", "wait UIGlobalMenuModal", "click subFuncCells/cell21",
            "wait UIEtcLicenseMenuModal", "click serialCodeButton", "wait UISerialCodeModal",
            "click serialCodeInputCtrl", "type \" ｋettle　ＯN\"", "click UISerialCodeModal/okButton",
            "wait UIGenericModal 60", $"expect UIGenericModal/message \"{Words("Etc.SerialCode.Accepted")}\"",
            "click UIGenericModal/negativeButton", "gone UISerialCodeModal", "key Escape", "gone UIEtcLicenseMenuModal",
            "pause 0.5", "key Escape", "gone UIGlobalMenuModal");
        AssertRefused(_game, _game.Get<UserService>().VerifySerialCode("KETTLEON"), ErrorCode.CodeDisabled);
        _game.Await(_game.Get<GiftService>().RequestGiftGetsAsync());
        Assert.Equal(2, _game.Get<UserGiftRepository>().Models.Count);

        _game.Server!.MoveClock(TimeSpan.FromDays(1));
        var next = _game.Await(invitations.RequestFriendInviteCodeAsync(1));
        Assert.Equal(own.inviteCode, next.inviteCode);
        Assert.True(next.invites is [{ masterInviteConditionId: 1, rewardIssueCount: 1 }]);
    }

    private string Expect(string label) => $"expect UIGenericModal/message \"{Words(label)}\"";

    private string Words(string label) => _game.Get<MessageRepository>().GetMessage(label);

    private FriendDomainService Friends => _game.Get<FriendDomainService>();

    private static long[] FriendsOf(TestGame game)
    {
        game.Await(game.Get<FriendDomainService>().RequestFriendGetsAsync());
        return [.. game.Get<UserFriendRepository>().Models.Keys];
    }

    /// <summary>It is said in an alert, and the player stays where he is.</summary>
    private static void AssertRefused(TestGame game, Task request, ErrorCode code)
    {
        var words = game.Get<MessageRepository>().Error((long)code);
        game.Drive(
            "wait UIGenericModal", $"contains UIGenericModal/message \"{words}\"",
            "click UIGenericModal/negativeButton",
            "gone UIGenericModal", "shown UIHomeView");
        Assert.True(request.IsCanceled || request is Task<bool> { IsCompleted: true, Result: false });
    }

    /// <summary>Lets the first game run for a while: the world that stepped last is the current one.</summary>
    private IDisposable TurnFrom(TestGame other)
    {
        var thread = _game.World.OwnThread();
        _game.World.Step();
        return R3.Disposable.Create(() =>
        {
            thread.Dispose();
            other.World.Step();
        });
    }

    /// <summary>Of which the title screen must not speak.</summary>
    private static void LastPlayedLongAgo(TestGame device) => device.Get<UserInfo>().LastUpdatedAt = 1;

    private void OpenSupport()
    {
        _game.ReturnToTheTitle();
        _game.Drive("click UITitleView/supportButton", "wait UISupportMenuModal");
    }

    private TestGame MoveToSecondDevice()
    {
        var (moved, code) = (OwnId, IssueCode());
        var other = SecondDevice();
        other.SignIn();
        SignatureProvider.Instance!.SetXUID($"{moved}", "");
        TakeOver(other, code);
        return other;
    }

    private static void TakeOver(TestGame device, string code)
    {
        var migration = device.Get<AccountMigrationService>();
        var verified = device.Await(migration.VerifyMigrationCodeAsync(code, Password, default));
        device.Await(migration.RequestMigrationAsync(verified, default));
    }

    private string IssueCode()
    {
        _game.Drive(
            "click UIFrontView/menuButton", "wait UIGlobalMenuModal", "click subFuncCells/cell18",
            "wait UIDataTransferTopModal", "click settingButton", "wait UIDataTransferSetupInputModal",
            $"type \"{Password}\"", "click yesButton",
            "wait UIDataTransferSetupResultModal 60");
        var code = _game.World.Scenes.All<VkoUI.UIDataTransferSetupResultModal>().Single().GetIdText();
        _game.Drive("click UIDataTransferSetupResultModal/okButton", "gone UIDataTransferSetupResultModal",
            "key Escape", "gone UIGlobalMenuModal");
        return code;
    }

    private TestGame SecondDevice(string? directory = null, string region = "EU")
    {
        var device = new TestGame(host: host => host with { LocalServer = _game.Server!.Address }, directory: directory);
        var startup = device.Get<UserStartupStatusRepository>();
        startup.SetSelectedLanguage("en");
        startup.SetSelectedRegion(region);
        startup.SetAgreedTermsOfService(true);
        TPRegion.CurrentRegion = TPRegion.GetRegion(startup.GetSelectedRegion())!;
        return device;
    }
}
