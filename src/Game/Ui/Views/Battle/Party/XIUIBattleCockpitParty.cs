/*
 * Shows as many teams as the formation needs, passes picking on to them, and times the animation
 * when the player takes over another team. In ChangeTeam the other team leaves first, then the
 * data is refilled and team1 enters, and last the other team comes back.
 */
using static VkoUI.UIBattleConstant;

namespace VkoUI;

/// <summary>The team that the player leads, and the two others.</summary>
public sealed partial class XIUIBattleCockpitParty : XIUICustomBase
{
    private const int PC_IN_WAIT_FRAME = 10, NPC_IN_WAIT_FRAME = 3;

    [Part] public readonly XIUIBattleCockpitPartyTeam team3, team2, team1;
    private bool _isChangingTeam;

    public XIUIBattleCockpitPartyTeam[] Teams => field ??= [team1, team2, team3];

    public void SetFormation(PartyFormation formation)
    {
        // Any formation other than these two shows neither the third member nor the other teams.
        team1.sub2?.Object.ActiveSelf = formation == PartyFormation.TRIO;
        team2.Object.ActiveSelf = team3.Object.ActiveSelf = formation == PartyFormation.SEXTET;
    }

    public void SetSelectable(bool isSelectable)
    {
        foreach (var team in Teams) team.SetSelectable(isSelectable);
    }

    /// <summary>The player takes over that team. One change runs at a time; others meanwhile are dropped.</summary>
    public void ChangeTeam(XIUIBattleCockpitPartyTeam npc)
    {
        if (_isChangingTeam) return;
        _isChangingTeam = true;
        npc.PlayAnimation("NPCTeamOut");
        World.Tweens.Call(this, PC_IN_WAIT_FRAME * World.FrameTime, () =>
        {
            npc.OnUpdateTeam();
            team1.ChangeTeam();
            UISoundPlayer.Play(XIUIBattleCockpitPartyTeam.ChangeSe);
        });
        // Both delays count from the start of the change: the refill comes at frame 10, this at
        // frame 13. Only here is the next change allowed.
        World.Tweens.Call(this, (PC_IN_WAIT_FRAME + NPC_IN_WAIT_FRAME) * World.FrameTime, () =>
        {
            npc.PlayAnimation("NPCTeamIn");
            _isChangingTeam = false;
        });
    }
}
