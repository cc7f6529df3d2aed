namespace Tarnel.Battle;

/// <summary>
/// Heals and revives the whole party, as often as it is in need; in a room those who live in this game, of whom the
/// others hear.
/// </summary>
public sealed class RecoveryCollisionGimmick : CollisionGimmick
{
    public event Action? Healed;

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
        Healed?.Invoke();
    }
}

/// <summary>
/// What a spring has: one healing takes it all, and until it has gathered again there is nothing to step into. Whoever
/// waits in it has it as soon as it is full.
/// </summary>
public sealed class SpringWater : Component, IUpdate
{
    [Field] private readonly float _seconds = 60;

    /// <summary>Seen while it is full.</summary>
    [Field] private readonly SceneObject _full = null!;

    /// <summary>Seen while it gathers, and grows from nothing to its size.</summary>
    [Field] private readonly SceneObject _gathering = null!;

    private float _gathered;

    public bool IsFull => _gathered >= _seconds;

    public void Update()
    {
        if (IsFull) return;
        _gathered += Object.Clock.Delta;
        Show();
    }

    protected override void OnCreate()
    {
        _gathered = _seconds;
        Show();
        Get<RecoveryCollisionGimmick>()!.Healed += () =>
        {
            _gathered = 0;
            Show();
        };
    }

    private void Show()
    {
        Get<Collider>()!.Enabled = _full.ActiveSelf = IsFull;
        _gathering.ActiveSelf = !IsFull;
        _gathering.Transform.LocalScale = new Vector3(Math.Clamp(_gathered / _seconds, 0.01f, 1));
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
