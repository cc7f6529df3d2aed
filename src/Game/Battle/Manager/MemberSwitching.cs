/*
 * Decides which member of a team is on the field and which team holds slot 1, the player's.
 * Switching within a team ends in SwitchMemberByTeamId, switching between teams in ChangePlayer,
 * and both finish by sending the newcomer through TakeTheField. After a death, CheckPartyStatus
 * tries a member switch first and looks for another team only when the whole team is dead.
 * CheckPlayer goes over the party again for deaths that this path could not settle at the time. A
 * team's SlotId changes when teams change places while its TeamId stays, so look teams up by the
 * one that fits.
 */
using static Tarnel.Battle.BattleTeamData;

namespace Tarnel.Battle;

/// <summary>Who comes in for whom, and which team the player steers.</summary>
public static class MemberSwitching
{
    extension(BattleManager battle)
    {
        /// <param name="activeType">The first of those waiting who can come in.</param>
        public bool CheckCanMemberSwitch(int slotId, out ActiveType activeType)
        {
            // The first one waiting has precedence: with InActive1 dead and InActive2 alive the
            // answer is InActive2, with both alive it is InActive1.
            activeType = battle.CheckCanMemberSwitch(slotId, ActiveType.InActive1) ? ActiveType.InActive1
                : battle.CheckCanMemberSwitch(slotId, ActiveType.InActive2) ? ActiveType.InActive2
                : ActiveType.Active;
            // Active stands for "nobody" here. That is unambiguous because the overload below
            // refuses Active as a target.
            return activeType != ActiveType.Active;
        }

        // Asks for a team that isn't in the middle of a switch, an active member whose unit is in
        // a state that allows one, and a living target. Whether the active member himself is alive
        // is not asked, and CheckForceMemberSwitch depends on that to replace a dead one.
        public bool CheckCanMemberSwitch(int slotId, ActiveType targetType) =>
            targetType != ActiveType.Active
            && battle.FindBattleTeamData(slotId) is { IsSwitching: false, ActiveMember.Ctrl: { } active } team
            && !battle.IsIgnoreSwitchUnitState(active.UnitState) && !team.GetByActiveType(targetType).IsDead;

        // Only translates the slot into a team id. It doesn't call CheckCanMemberSwitch, so
        // callers who need those conditions ask first, as CheckForceMemberSwitch does.
        public bool SwitchMember(
            int slotId, ActiveType targetType, bool isInvincible = false, float invincibleTime = 0) =>
            battle.FindBattleTeamData(slotId) is { } team
            && battle.SwitchMemberByTeamId(team.TeamId, targetType, isInvincible, invincibleTime);

        public bool SwitchMemberByTeamId(
            int teamId, ActiveType targetType, bool isInvincible = false, float invincibleTime = 0)
        {
            if (battle.FindBattleTeamDataByTeamId(teamId) is not { } team) return false;
            // A refused switch leaves here, so listeners, camera and voice only follow one that
            // took place. The steps below read ActiveMember and PrevActiveMember, which have to be
            // up to date by then.
            if (!team.SwitchMember(targetType, isInvincible, invincibleTime)) return false;
            battle.OnSwitchMember?.Invoke(teamId, targetType);
            battle.ResetFollowTargetCam();
            TakeTheField(team.ActiveMember);
            battle.OnPlayerChanged?.Invoke();
            // Only one who leaves alive has his damage display and effects stopped; after a death
            // this block is passed over.
            if (team.PrevActiveMember is { IsDead: false, Ctrl: { } left })
            {
                UIBattleController.Instance?.StopDamage(left.Object);
                left.Effect?.StopAll();
            }
            return true;
        }

        public bool CanChangePlayer(int slotId)
        {
            if (battle.CurrentPlayer is not { } player) return false;
            if (battle.FindBattleTeamData(slotId) is not { } team) return false;
            // It is the state of the current player's unit that counts, not that of the team to be
            // taken over. While he is busy, every slot is refused.
            var isBusy = battle.IsIgnoreChangePlayerState(player.UnitState);
            if (isBusy) BattleLogger.LogFormat("[CanChangePlayer] player cant change. {0}.", player.UnitState);
            else if (team.IsTeamDead) BattleLogger.LogFormat("[CanChangePlayer] SLOT({0}) is team dead.", slotId);
            return !isBusy && !team.IsTeamDead;
        }

        /// <summary>The team in slot 2 or 3 changes places with the player's.</summary>
        public void ChangePlayer(int slotId)
        {
            // Both teams are looked up before the slots are exchanged, as slot 1 means another
            // team afterwards. With slot 3 chosen, the player's former team ends in slot 3 and the
            // chosen one in slot 1.
            if (slotId is not (2 or 3) || battle.FindBattleTeamData(1) is not { } before) return;
            if (battle.FindBattleTeamData(slotId) is not { } chosen) return;
            BattleLogger.LogFormat("[changePlayer] SLOT({0}) -> SLOT({1})", slotId, 1);
            (before.SlotId, chosen.SlotId) = (slotId, 1);
            // Runs with the new slot numbers in place, and over the whole party, not just the two
            // teams that changed places.
            foreach (var team in battle.Party)
            {
                team.ResetInput();
                // Those who wait too: one who was led comes back under the team's own AI.
                foreach (var member in team.ValidMembers) member.SetupAiMode();
            }
            TakeTheField(chosen.ActiveMember);
            chosen.ActiveMember.Ctrl?.ClearTargetObject();
            battle.ResetFollowTargetCam();
            // The team that was left is named by its TeamId, since its SlotId is already the other
            // one.
            BattleManager.Raise(new BattleSwitchHateDownEvent
            {
                HateEventType = AIData.HateEventType.DOWN_TEAM, HateAmount = battle.BattleSettings.HateDownAmount,
                TeamId = before.TeamId,
            });
        }

        /// <summary>Gives the player the first team that still stands.</summary>
        public void ForceChangePlayer()
        {
            if (battle.DisableAutoTeamChange) return;
            foreach (var team in battle.Party)
            {
                // CheckPartyStatus and CheckPlayer come here with slot 1's team dead, so that team
                // is refused and the search goes on to the others in the party's order. If the
                // player's unit is busy nobody is chosen, and CheckPlayer can try again.
                if (!battle.CanChangePlayer(team.SlotId)) continue;
                battle.ChangePlayer(team.SlotId);
                return;
            }
        }

        /// <summary>
        /// Sends in the next member for one who has fallen. Another player's team does so in its own game.
        /// </summary>
        public bool CheckForceMemberSwitch(BattleTeamData team) =>
            team.ActiveMember is { IsDead: true, Ctrl: not { DisableParametersUpdate: true } }
            && battle.CheckCanMemberSwitch(team.SlotId, out var next)
            && battle.SwitchMember(team.SlotId, next, true, battle.BattleSettings.CharaInvincibleTimeAfterDead);

        /// <summary>After a member's death.</summary>
        public void CheckPartyStatus(BattleTeamData team)
        {
            // The switch comes first, and IsTeamDead is read after it.
            var hasSwitched = battle.CheckForceMemberSwitch(team);
            if (hasSwitched) BattleManager.Raise(new BattleForceBuddySwitch { SlotId = team.SlotId });
            if (team.IsTeamDead)
            {
                // The player moves on before the event is raised. If slot 2 takes over, listeners
                // of BattleTeamDead find the fallen team in slot 2 already.
                if (team.SlotId == 1) battle.ForceChangePlayer();
                BattleManager.Raise(new BattleTeamDead { Team = team });
            }
            if (hasSwitched || team.IsTeamDead) BattleManager.Raise(new BattleChangePartyInfo());
        }

        /// <summary>
        /// What a death couldn't bring about at once, because a switch was under way, is made up for here.
        /// </summary>
        internal void CheckPlayer()
        {
            foreach (var team in battle.Party)
            {
                // Waits until the dead member's object is switched off. A team that is dead
                // altogether is left to the check below.
                if (team is { IsTeamDead: false, ActiveMember: { IsDead: true, Ctrl.Object.ActiveSelf: false } })
                    battle.CheckPartyStatus(team);
            }
            if (battle.FindBattleTeamData(1) is not { IsTeamDead: true } fallen) return;
            battle.ForceChangePlayer();
            // ForceChangePlayer returns nothing, so the slot of the fallen team tells whether it
            // worked: still 1 means that nobody took over, and no event is due.
            if (fallen.SlotId != 1) BattleManager.Raise(new BattleChangePartyInfo());
        }
    }

    /// <summary>
    /// Expects the change to be complete, for it greets whoever is passed as the new one. The voice
    /// needs only his data, the camera setting a unit.
    /// </summary>
    private static void TakeTheField(BattleCharacterData member)
    {
        SoundManager.Instance.PlayBuddySwitchVoice(member.Data.SoundId);
        member.Ctrl?.ApplyDefaultCameraSetting(true);
    }
}
