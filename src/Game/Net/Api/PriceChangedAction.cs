using System.Globalization;
using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Error;

/// <summary>Tells the new price of what the player was about to take. The screen stays, and he decides there.</summary>
public sealed class PriceChangedAction(ErrorTexts texts) : ErrorAction(8)
{
    public override bool Match(ErrorData data) => data.ResultCode() == ErrorCode.PriceChanged;

    public override async Task ExecuteAsync(ErrorData data)
    {
        _ = int.TryParse(data.ErrorHandle.Message, CultureInfo.InvariantCulture, out var price);
        var message = Wording.Format(texts[ErrorMessageHelper.LabelOf((long)ErrorCode.PriceChanged)], price);
        await Dialogs.AlertAsync("General.Notice", message, "General.Close");
        data.GiveUp();
    }
}
