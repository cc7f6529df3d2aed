/*
 * Keeps a sum of hate for each team, from which GetMostHateAmountTeamId names the one to go after,
 * and moves a boss's sign to its target. SetTargetObject leads to PrePlayTargetEffect, which
 * remembers the target while signs are hidden, starts the sign, or switches it after a pause.
 * CheckFirstTarget has to be called once signs are visible, to show what was remembered.
 */
namespace Tarnel.Battle;

// How much each team has provoked it, and the sign with which a boss shows whom it is after.
public sealed partial class EnemyUnitController
{
    private const long TargetEffectId = 10500000000139;
    private const float SignPause = 0.2f;

    /// <summary>
    /// Keeps the order in which teams were added, which settles ties. A team lowered to 0 keeps its
    /// place; one that is removed and added again goes to the end.
    /// </summary>
    private readonly OrderedDictionary<int, float> _hateAmountList = [];
    /// <summary>
    /// The first is kept while signs are hidden; the second is whom the sign was last meant for,
    /// and stops it from being started again for him.
    /// </summary>
    private UnitController? _firstTarget, _prevTarget;
    private VfxManager.Vfx? _signEffect;

    public bool IsVisibleTargetEffect { get; set; }

    private bool ShowsSign =>
        this.IsBoss && this.IsAlive && !HasGivenIn
        && (BossPriority < 1 || BattleManager.Instance?.IsFirstPriorityBoss(this) == true);

    [Spare] public IReadOnlyDictionary<int, float> GetHateAmountList() => _hateAmountList;

    public void AddHateAmount(int teamId, float amount)
    {
        // 0 can't be a team here, since it is the answer for nobody.
        if (teamId <= 0 || amount <= 0) return;
        var before = _hateAmountList.GetValueOrDefault(teamId);
        _hateAmountList[teamId] = before + amount;
        AiLogger.Log($"{Object.Name} [AddHateAmount] TEAM({teamId}) {before} -> {before + amount}");
    }

    public void DownHateAmount(int teamId, float amount)
    {
        if (amount <= 0 || !_hateAmountList.TryGetValue(teamId, out var before)) return;
        _hateAmountList[teamId] = Math.Max(before - amount, 0);
        AiLogger.Log($"{Object.Name} [DownHateAmount] TEAM({teamId}) {before} -> {before - amount}");
    }

    public void RemoveHateAmount(int teamId)
    {
        if (_hateAmountList.Remove(teamId)) AiLogger.Log($"{Object.Name} [RemoveHateAmount] TEAM({teamId})");
    }

    public void ClearAllHateAmountList()
    {
        AiLogger.Log($"{Object.Name} [ClearAllHateAmountList]");
        _hateAmountList.Clear();
    }

    /// <summary>Of equals, the team that provoked it first; 0 where it hates none that still stands.</summary>
    public override int GetMostHateAmountTeamId()
    {
        if (BattleManager.Instance is not { } battle) return 0;
        foreach (var team in battle.Party)
        {
            // Dead teams are dropped for good, so one that returns starts from nothing.
            if (team.IsTeamDead) _hateAmountList.Remove(team.TeamId);
        }
        // Starting below 0 lets a team with 0 hate still be chosen. With 50 for team 2, added
        // first, and 50 for team 1, the strict comparison keeps team 2.
        var (hated, most) = (0, -1f);
        foreach (var (teamId, amount) in _hateAmountList)
        {
            if (amount > most) (hated, most) = (teamId, amount);
        }
        AiLogger.Log($"{Object.Name} [GetMostHateAmountTeamId] TEAM({hated}) {most}");
        return hated;
    }

    public override void SetTargetObject(UnitController unit)
    {
        base.SetTargetObject(unit);
        PrePlayTargetEffect(unit);
    }

    public void PrePlayTargetEffect(UnitController? target)
    {
        // ShowsSign is asked only while signs are visible; a hidden target is remembered
        // regardless.
        if (target is null || target == _prevTarget || (IsVisibleTargetEffect && !ShowsSign)) return;
        if (!IsVisibleTargetEffect) _firstTarget = target;
        else if (_signEffect is null) PlayTargetEffect(target);
        else SwitchTargetEffect(target);
    }

    public void PlayTargetEffect(UnitController target)
    {
        // Asked again because a delayed call may arrive after the boss has fallen or the target is
        // gone.
        if (!ShowsSign || !target.Exists()) return;
        _prevTarget = target;
        if (_signEffect?.VfxInstance is null) _signEffect = this.PlayVfx(TargetEffectId);
        _signEffect?.Trigger("hatetarget1");
        foreach (var point in _signEffect?.VfxInstance?.BindPoints ?? [])
        {
            if (point.Object.Name == "HateOwnerRoot") point.Target = Transform;
            else if (point.Object.Name is "HateTargetRoot" or "HateTargetRootSub") point.Target = target.Transform;
        }
    }

    public void SwitchTargetEffect(UnitController target)
    {
        // Set before the pause, so that asking for the same target meanwhile doesn't switch twice.
        _prevTarget = target;
        _signEffect?.Trigger("UnlockLoop");
        World.Tweens.Call(this, SignPause, () => PlayTargetEffect(target));
    }

    /// <summary>One that has fallen or given in is after nobody.</summary>
    public void EndTargetEffect()
    {
        // Forgetting the target lets the same one be shown again later.
        _prevTarget = null;
        _signEffect?.Trigger("UnlockLoop");
    }

    /// <summary>For when another boss comes first.</summary>
    public void ResetTargetEffect()
    {
        (_prevTarget, _signEffect) = (null, null);
        this.ReserveDestroyVfx(TargetEffectId, SignPause);
        // Waits 0.3 seconds against the 0.2 of the removal above, so the new sign doesn't fall to
        // it.
        World.Tweens.Call(this, SignPause * 1.5f, () => PrePlayTargetEffect(TargetController));
    }

    /// <summary>Shows the target that it chose while signs were hidden.</summary>
    public void CheckFirstTarget()
    {
        if (!IsVisibleTargetEffect) return;
        PrePlayTargetEffect(_firstTarget);
        _firstTarget = null;
    }
}
