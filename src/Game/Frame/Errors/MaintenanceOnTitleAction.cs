using System.Globalization;

namespace Tarnel.Error;

/// <summary>Tells at the title why the server rests and until when.</summary>
public sealed class MaintenanceOnTitleAction(ErrorTexts texts)
    : AlertToTitle(6, "Error.MaintenanceTitle", "Error.MaintenanceMessage", "General.Close")
{
    private static readonly double LastTime = DateTimeOffset.MaxValue.AddDays(-1).ToUnixTimeSeconds();

    /// <param name="start">In Unix seconds; 0 where it is not decided, as for the end.</param>
    public sealed record Args(string cause, double start, double end) : IErrorActionArgs;

    public override bool Match(ErrorData data) => Is(data, ClientError.Maintenance);

    protected override string GetMessage(ErrorData data)
    {
        if (data.ErrorHandle.ActionArgs is not Args args) return base.GetMessage(data);
        return string.Format(
            CultureInfo.InvariantCulture, texts["Error.Maintenance.DisplayLimitTime.Message"],
            args.cause, TimeText(args.start), TimeText(args.end), TPRegion.CurrentRegion.TimeZoneString);
    }

    private string TimeText(double time)
    {
        // A time that no date can hold says as little as none.
        if (!(time > 0 && time < LastTime)) return texts["Error.Maintenance.Period.Undecided"];
        var zone = TimeSpan.FromHours(TPRegion.CurrentRegion.TimeZoneOffset);
        var local = DateTimeOffset.FromUnixTimeSeconds((long)Math.Round(time)).ToOffset(zone);
        return local.ToString(texts["Error.Maintenance.DataTimeFormat.Unit"], CultureInfo.InvariantCulture);
    }
}
