using System.Globalization;
using System.Text.Json;

namespace WyvSequences;

public abstract partial class Prologue
{
    private MaintenanceResponse m_maintenanceResponse = new();

    protected string m_maintenanceURL { get; set; } = "";
    protected int m_maintenanceTimeout { get; set; } = 9;
    protected virtual DateTimeOffset UtcTimeNow => World.WallClock.GetUtcNow();

    private double Now => UtcTimeNow.ToUnixTimeMilliseconds() / 1000.0;

    /// <summary>Whether this player may play during maintenance.</summary>
    public bool IsWhiteUser() => m_maintenanceResponse.LetsPass(Signer.XUID());

    public bool InMaintenance(int enabledLevel) =>
        m_maintenanceResponse.Applies(enabledLevel, Now, Common.Settings.Region?.Invoke() ?? "", Version());

    protected virtual void WebRequestOverride(WebRequest request) { }

    private static string Describe(WebAnswer error) => error.Status switch
    {
        408 => "request timeout",
        504 => "gateway timeout",
        _ => $"server error\n{error.Status} {error.Reason}",
    };

    private void CheckMaintenance0_Init()
    {
        // The time keeps caches from answering.
        var address = string.Create(CultureInfo.InvariantCulture, $"{new Uri(m_maintenanceURL).AbsoluteUri}?t={Now}");
        var request = new WebRequest(new Uri(address), m_maintenanceTimeout);
        WebRequestOverride(request);
        CheckMaintenance(request).Forget("The maintenance check");
    }

    private async Task CheckMaintenance(WebRequest request)
    {
        if (await Fetch(request) is { } failure) Fail(null, $"CheckMaintenance0_Init {failure}");
        else Next(IsShutOut(MaintenanceResponse.BeforeSignIn) ? ID.ShowMaintenance : ID.WyvInitialize);
    }

    /// <summary>Null when the file has been read, else what went wrong.</summary>
    private async Task<string?> Fetch(WebRequest request)
    {
        try
        {
            var answer = await World.Outside.Run(request.SendAsync);
            if (answer.IsError) return Describe(answer);
            new MaintenanceChain(ServerSettings.File.Maintenance).Apply(answer.Body);
            m_maintenanceResponse = ApiJson.Read<MaintenanceResponse>(answer.Body);
            return null;
        }
        catch (Exception e)
        {
            return e is JsonException ? $"parse error\n{e.Message}" : "unexpected error";
        }
    }

    private bool IsShutOut(int level) => !IsWhiteUser() && InMaintenance(level);

    private void CheckMaintenance1_Init() =>
        Next(IsShutOut(MaintenanceResponse.AfterSignIn) ? ID.ShowMaintenance : ID.End);

    private void ShowMaintenance_Init() => DialogMaintenance(
        m_maintenanceResponse.start, m_maintenanceResponse.end, m_maintenanceResponse.CauseIn(Language()),
        () => Next(ID.Restart));
}
