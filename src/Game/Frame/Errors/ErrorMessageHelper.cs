using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Error;

/// <summary>The texts of errors as players and developers read them.</summary>
public sealed class ErrorMessageHelper(ErrorTexts texts)
{
    private const int LongestMessage = 300;
    private const int MostLines = 5;

    /// <summary>A short code to tell the support, then the text: "[S1-10000012] There is not enough stamina."</summary>
    public string GetMessage(ErrorData data)
    {
        var group = (ErrorGroup)data.ErrorGroup switch
        {
            ErrorGroup.Client => "C",
            ErrorGroup.Server => "S",
            ErrorGroup.KestLib => "L",
            _ => throw new ArgumentOutOfRangeException(nameof(data), data.ErrorGroup, "Unknown error group"),
        };
        var code = data.ErrorHandle.SubErrorCode;
        return $"[{group}{data.ErrorCode}-{code}] {GetErrorMessage(code)}\n";
    }

    public string GetErrorMessage(long id) => texts.Find(LabelOf(id)) ?? texts["Error.ToTitle"];

    [Spare]
    public static string CreateDebugCode(ErrorData data) => $"[{(ErrorGroup)data.ErrorGroup}:{GetErrorCodeName(data)}]";

    /// <summary>Null for a code without a name.</summary>
    public static string? GetErrorCodeName(ErrorData data) => (ErrorGroup)data.ErrorGroup switch
    {
        ErrorGroup.Client => Enum.GetName((ClientError)data.ErrorCode),
        ErrorGroup.Server => Enum.GetName((ClientServerError)data.ErrorCode),
        ErrorGroup.KestLib => Enum.GetName((ClientKestLibError)data.ErrorCode),
        _ => throw new ArgumentOutOfRangeException(nameof(data), data.ErrorGroup, "Unknown error group"),
    };

    [Spare] public static string LimitMessageLength(string message)
    {
        if (message.AsSpan().Count('\n') > MostLines) message = message.Replace('\n', ' ');
        return message.Length > LongestMessage ? message[..LongestMessage] + "..." : message;
    }

    internal static readonly string FullDisk = LabelOf((long)ErrorCode.CanNotSave);

    internal static string LabelOf(long resultCode) => $"ServerError.{resultCode}";
}

internal static class ResultCodes
{
    /// <summary>The sub code as a result code of the game server.</summary>
    public static ErrorCode ResultCode(this ErrorData data) => unchecked((ErrorCode)data.ErrorHandle.SubErrorCode);
}
