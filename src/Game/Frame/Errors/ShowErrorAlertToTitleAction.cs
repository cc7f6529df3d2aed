/*
 * Ends a run that can't go on: the error is logged and shown with its code, and once the player
 * has closed the alert, the game returns to the title. Match takes the listed codes even where a
 * retry is offered, and every error that offers none. ShowErrorAlertAction reads the same list to
 * leave those codes alone.
 */
using Tarnel.ApiSchema.Struct.Enum;
using static Tarnel.ApiSchema.Struct.Enum.ErrorCode;

namespace Tarnel.Error;

/// <summary>After these the client's data may no longer be the server's, so the game starts over.</summary>
public sealed class ShowErrorAlertToTitleAction(ErrorMessageHelper messages) : ErrorAction(10)
{
    private const int UnreadableAnswer = 599;

    /// <summary>
    /// A change here also changes ShowErrorAlertAction: a code that is taken out and has a text of
    /// its own is accepted there, and the screen stays.
    /// </summary>
    internal static readonly HashSet<ErrorCode> Codes =
    [
        Common, ErrorCode.Type, SaveUserDataRepositoryNotFound, InvalidInputData, ApiLock, PlatformError,
        ExpiredReleaseLabel, ErrorCode.Debug, MaintenanceFileNotFound, MaintenanceUnknown, AuthorizationError,
        ClientTimeBadRequest, UserDataNotFound, Kestlib, TitleBack,
        User, UserBan, ErrorCode.UserStatus, ErrorCode.UserInfo,
        UserInfoInvalidArgumentClientUserId, UserInfoInvalidArgumentKestlibUserId,
        GemIsNotEnough, StaminaIsNotEnough, ItemIsNotEnough, PointIsNotEnough, UserEquipmentCountMax,
        StaminaRecoverInvalid, UserExtendCharacterCountOver, UserExtendMemoryGemCountOver, UserExtendEquipmentCountOver,
        MultiRoomNotFound, PartyIsInvalid, SupportPartyIsInvalid, MultiPartyIsInvalid,
        CostumeCanNotEquip, WeaponCanNotEquip, EquipmentCanNotEquip,
        CharacterRefine, CharacterEvolve, CharacterLimitBreak, CharacterAwake, AumraBoardRefine,
        MemoryGemRefine, MemoryGemLimitBreak, EquipmentRefine, MultiRoomCanNotOpen, MultiRoomUpdate, Lottery, Mission,
        Exchange, ExchangeItemNotFound, ExchangeNotSellItem, FriendApplicationApproveByOtherUser, GiftDoesNotExists,
        LoginBonus, Critical, MasterDataNotFound, MasterDataInvalid,
    ];

    /// <summary>
    /// What this refuses has a Retry, so ShowRetryDialogAction accepts it. Null ActionArgs pass the
    /// last test, whatever the sub code.
    /// </summary>
    public override bool Match(ErrorData data) =>
        data.ErrorHandle.SubErrorCode == UnreadableAnswer
        || Codes.Contains(data.ResultCode())
        || data.ErrorHandle.ActionArgs is not ShowRetryDialogAction.Args { Retry: not null };

    public override async Task ExecuteAsync(ErrorData data)
    {
        var message = messages.GetMessage(data);
        DefaultLogger.LogError(message);
        await Dialogs.AlertAsync("Error.Error", message, "General.Close");
        data.GiveUp();
        World.Current.Messages.Publish(new ErrorHandlerEvent(data.ErrorHandle.SubErrorCode));
        // Go uses this Match to drop waiting errors, up to the first one with a Retry and an
        // unlisted code.
        Title.Go(this);
    }
}
