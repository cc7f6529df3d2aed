namespace Tarnel;

/// <summary>Whoever stands back for long is told again what the others leave to him.</summary>
public sealed class TutorialUIHandlerLead(TutorialBattleScripts scripts, TutorialScriptPlayer player)
    : TutorialBattleHandler
{
    public override TutorialEventKey InitializeKey => default;

    /// <summary>Once he has been told in the first fight.</summary>
    public override bool IsMatch => IsAllowed && _repository.IsRead(MasterTutorialIds.DoneTutorial11);

    public override void Notice(BattleMoment moment)
    {
        base.Notice(moment);
        if (moment == BattleMoment.StoodBack && !player.IsPlaying)
            scripts.PlayAsync("tutorial_practice_lead", Battle.Object.Lifetime).Forget("What is left to the player");
    }

    protected override string? KeyOf(BattleMoment moment) =>
        moment is BattleMoment.EnemyFalling or BattleMoment.AllDefeated ? "practice_lead_end" : null;
}
