using Tarnel.Engine.Driving;
using Tarnel.StandIns;

namespace Tarnel;

/// <summary>
/// Lets the overlay and drives make the local server and each service of the phone misbehave, and drives change the
/// screen, the language and the graphics in the middle of anything.
/// </summary>
public sealed class ServiceSwitches(GameHost host, PhoneFaults faults, LanguageSwitch languages)
{
    private static readonly PhoneService[] Services = Enum.GetValues<PhoneService>();

    /// <summary>How often this player says the same to his room with each frame.</summary>
    private int _chatter;

    public void Offer()
    {
        World.Current.Overlay.AddPage("Services", Draw);
        if (host.ServerControl is { } server)
        {
            DriveSwitches.Current.Add<ServerCondition>("Server", to => server.Condition = to);
            DriveSwitches.Current.Add("Minutes", later => server.MoveClock(TimeSpan.FromMinutes(later)));
            DriveSwitches.Current.Add("RoomNumber", number => server.NextRoomNumber = (int)number);
        }
        DriveSwitches.Current.Add("Chatter", messages => _chatter = (int)messages);
        World.Current.On(FramePhase.Update, Chatter);
        DriveSwitches.Current.Add<UIIndex>("Jump", to => World.Current.Messages.Publish(new OutGameTransition(to)));
        DriveSwitches.Current.AddText("Language", code => languages
            .SwitchAsync(TPLanguage.GetLanguage(code) ?? TPLanguage.English).Forget("Changing the language"));
        // Made when it is asked for: tests put other tables in place before anything reads them.
        DriveSwitches.Current.Add<GraphicQuality>(
            "Quality", quality => GameServices.Get<GraphicSettingService>().SetQualityLevel(quality));
        foreach (var service in Services)
            DriveSwitches.Current.Add<ServiceMode>($"{service}", mode => faults[service] = mode);
    }

    private void Chatter()
    {
        for (var i = 0; i < _chatter && Roomnet.CurrentRoom is { } room; i++)
        {
            RaiseEventSender.SendChatIconEvent(1, Roomnet.ActorNumber);
            room.RaiseEvent(
                (byte)RaiseEventSender.RaiseEventType.ChatMessage, """{"message":"Hi"}""", RoomReceivers.Others);
        }
    }

    private void Draw(Gui gui)
    {
        gui.Value("Player", SignatureProvider.Instance?.XUID() ?? "not signed in");
        if (host.ServerControl is { } server) server.Condition = gui.Choice("Server", server.Condition);
        foreach (var service in Services) faults[service] = gui.Choice($"{service}", faults[service]);
        faults.IsAnotherDevice = gui.Toggle("This is another device", faults.IsAnotherDevice);
        faults.SocialUser = gui.TextField("User of the social services", faults.SocialUser);
    }
}
