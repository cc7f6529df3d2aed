using static Tarnel.Battle.BattleTeamData;

namespace Tarnel.Battle;

/// <summary>After a paid continue: the player's own teams stand up again, whole.</summary>
public sealed class BattleMainContinueStartState : VkoStateBehaviour
{
    [Field] private readonly StateLink _nextState = null!;
    [Inject] private readonly QuestInfo _quest = null!;

    protected override void OnStateBegin()
    {
        base.OnStateBegin();
        // Who has lost the room plays all teams, and his own may no longer be in the first slot.
        var isShared = _quest.gameMode == UIBattleConstant.GameMode.MULTI && Roomnet.InRoom;
        if (BattleManager.Instance is { } battle)
        {
            foreach (var team in battle.Party.Where(team => !isShared || team.IsMultiMyParty).ToArray())
            {
                // Told first: the others ignore what is given to a unit that they still take for fallen.
                if (isShared) RaiseEventSender.SendRecoverEvent(team.TeamId);
                foreach (var member in (MemberType[])[MemberType.Main, MemberType.Sub1, MemberType.Sub2])
                    battle.RecoverMember(team.TeamId, member);
            }
            // What the others have won meanwhile stays won.
            if (battle.IsWon) battle.ShowRevived();
            else battle.ContinueBattle();
        }
        Follow(_nextState);
    }
}
