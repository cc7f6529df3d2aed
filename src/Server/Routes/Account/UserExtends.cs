/*
 * Picks the counter, the error and the gem reason by the kind of room asked for, checks the limit
 * against the ceiling and then takes the gems.
 */
using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Server.Routes;

/// <summary>Sells one step of room for characters, memory gems or equipment.</summary>
sealed class UserExtends : Route<Request.User.Extends, Response.User.Extends>
{
    protected override Response.User.Extends Answer(Request.User.Extends request, Call call)
    {
        var status = call.Player.status;
        // The postfix ++ hands the old count to had while the status already holds the new one:
        // with 3 steps bought, had is 3 and the status says 4.
        var (room, had, full, reason) = request.userExtendsType switch
        {
            UserExtendsType.Character => (Possession.Characters, status.extendCharacterCount++,
                ErrorCode.UserExtendCharacterCountOver, KestlibReasonType.ExtendCharacterCount),
            UserExtendsType.MemoryGem => (Possession.MemoryGems, status.extendMemoryGemCount++,
                ErrorCode.UserExtendMemoryGemCountOver, KestlibReasonType.ExtendMemoryGemCount),
            UserExtendsType.Equipment => (Possession.Equipment, status.extendEquipmentCount++,
                ErrorCode.UserExtendEquipmentCountOver, KestlibReasonType.ExtendEquipmentCount),
            _ => throw new Refused(ErrorCode.InvalidInputData, "There is no such kind of room"),
        };
        // The limit is worked out from the steps held before this purchase, and one that equals
        // the ceiling is refused too.
        if (room.Limit(call.Master, had) >= room.Ceiling(call.Master))
            throw new Refused(full, "There is no more room to buy");

        var paid = call.Pay(Cost.Gems(room.GemsPerStep(call.Master)));
        call.NoteGems(reason);
        if (room == Possession.Equipment) call.Missions.Count(MissionType.ExtendEquipment);
        return new() { userStatus = status, gem = paid.Gem };
    }
}
