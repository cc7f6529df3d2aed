namespace Tarnel.Battle;

/// <summary>
/// Heals and revives the whole party, as often as it is in need; in a room those who live in this game, of whom the
/// others hear.
/// </summary>
public sealed class RecoveryCollisionGimmick : CollisionGimmick
{
    protected override void OnGimmickEnter(SceneObject actor)
    {
        if (BattleManager.Instance is not { } battle) return;
        var teams = battle.Party.FindAll(static team => team.Main.Ctrl is { DisableParametersUpdate: false });
        if (teams.SelectMany(team => team.ValidMembers)
            .All(member => member.CurrentHp >= member.OriginHp && member.CurrentMp >= member.OriginMp))
        {
            return;
        }
        foreach (var team in teams)
        {
            if (Roomnet.InRoom) RaiseEventSender.SendRecoverEvent(team.TeamId);
            for (var type = BattleTeamData.MemberType.Main; type < BattleTeamData.MemberType.Max; type++)
                battle.RecoverMember(team.TeamId, type);
        }
        BattleMessageEvent.Tell("BattleMassage.RecoverMP_HP");
        EventDispatcher.I.RaiseEvent(new BattleChangePartyInfo());
    }
}

/// <summary>Switches an object on.</summary>
public sealed class ActivationCollisionGimmick : CollisionGimmick
{
    [Field] public SceneObject? Target { get; set; }

    protected override void OnGimmickEnter(SceneObject actor)
    {
        base.OnGimmickEnter(actor);
        Target?.ActiveSelf = true;
    }
}

public sealed class SoundCollisionGimmick : CollisionGimmick
{
    [Field] public string? Cue { get; set; }

    protected override void OnGimmickEnter(SceneObject actor)
    {
        base.OnGimmickEnter(actor);
        if (Cue is not null) SoundManager.Instance.Play(Cue);
    }
}
