namespace Tarnel.StandIns;

public enum PhoneService
{
    Authorization, UserId, UserToken, Transfer, SocialSignIn, WordFilter, Store, Purchase, Notifications, Analytics,
}

public enum ServiceMode
{
    Works,

    /// <summary>It can't be reached. A purchase is paid first, and has to be restored.</summary>
    Fails,

    /// <summary>It says no, or the player does on its page.</summary>
    Refuses,
    Late,
}

/// <summary>How developers and tests want the services of the phone to behave.</summary>
public sealed class PhoneFaults
{
    public const int LateSeconds = 5;

    private readonly Dictionary<PhoneService, ServiceMode> _modes = [];

    public ServiceMode this[PhoneService service]
    {
        get => _modes.GetValueOrDefault(service);
        set => _modes[service] = value;
    }

    /// <summary>As if the data had been copied to another machine.</summary>
    public bool IsAnotherDevice { get; set; }

    /// <summary>As on a phone that lets advertisers follow it: only there consent is asked for.</summary>
    public bool AllowsTracking { get; set; }

    /// <summary>Who signs in to social services.</summary>
    public string SocialUser { get; set; } = Application.DeviceIdentifier;

    /// <summary>Waits where the service is late, and tells how it behaves.</summary>
    public async Task<ServiceMode> Meet(PhoneService service)
    {
        var mode = this[service];
        if (mode == ServiceMode.Late) await Wait.RealSeconds(LateSeconds);
        return mode;
    }
}
