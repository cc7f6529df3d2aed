using System.Globalization;
using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Error;

/// <summary>
/// Tells a refusal that names something: the new price of what the player was about to take, or the quest that he must
/// win first. The screen stays, and he decides there.
/// </summary>
public sealed class NamedRefusalAction(ErrorTexts texts, Masters masters) : ErrorAction(8)
{
    public override bool Match(ErrorData data) =>
        data.ResultCode() is ErrorCode.PriceChanged or ErrorCode.MultiJoinLocked;

    public override async Task ExecuteAsync(ErrorData data)
    {
        var code = data.ResultCode();
        _ = long.TryParse(data.ErrorHandle.Message, CultureInfo.InvariantCulture, out var named);
        var message = Wording.Format(
            texts[ErrorMessageHelper.LabelOf((long)code)],
            code == ErrorCode.MultiJoinLocked ? masters.QuestNumberOf(named) : named);
        await Dialogs.AlertAsync("General.Notice", message, "General.Close");
        data.GiveUp();
    }
}
