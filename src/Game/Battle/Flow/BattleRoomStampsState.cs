using static Tarnel.RaiseEventSender;

namespace Tarnel.Battle;

/// <summary>Shows the stamps of the other players of a room. What isn't a stamp of its sender is dropped.</summary>
public sealed class BattleRoomStampsState : VkoStateBehaviourRoomCallbacks
{
    public override void OnEvent(RoomEvent raised)
    {
        if (raised.Code != (byte)RaiseEventType.ChatIcon) return;
        if (raised.Data is not int[] { Length: 2 } data || data[0] < 0 || data[1] != raised.Sender)
        {
            DefaultLogger.LogWarning($"A stamp from player {raised.Sender} is malformed");
            return;
        }
        var slotId = BattleManager.Instance?.FindBattleTeamDataByTeamId(raised.Sender)?.SlotId ?? 0;
        BattleCache.Instance.UiBattleCockpitView?.multiPlayer.parties.ElementAtOrDefault(slotId - 2)
            ?.ShowStamp(FormattableString.Invariant($"{data[0]:000}"));
    }
}
