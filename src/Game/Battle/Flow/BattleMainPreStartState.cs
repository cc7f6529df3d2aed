namespace Tarnel.Battle;

/// <summary>Arranges the first picture, uncovers it, and lets those enter who have an entrance.</summary>
public sealed class BattleMainPreStartState : BattleFlowState
{
    private const float RevealSeconds = 0.3f;

    [Field] private readonly StateLink _toStartState = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        SetupBeforeFadeout();
        Battle.VisibleEnemyStatusAll(false);
        Battle.VisibleEnemyTargetEffectAll(false);
        Root.CloseLoading();
        uiFade.FadeOutToBlack(RevealSeconds);
        if (!Quest.IsFakeBossStageInBossRushEvent)
            await World.Messages.PublishAsync(new StageStartEvent()).During(visit);
        Follow(_toStartState);
    }

    private void SetupBeforeFadeout()
    {
        foreach (var team in Battle.Party)
        {
            foreach (var member in team.ValidMembers)
            {
                member.Visible(member == team.ActiveMember && !member.IsDead);
                AddDefaultPassiveSkill(member.Ctrl!);
            }
        }
        ChooseAutoMode();
        Main.Lessons.Tell(BattleMoment.Prepared);
    }

    private void AddDefaultPassiveSkill(CharacterUnitController unit)
    {
        var id = unit.Parameters.Current.WeaponType switch
        {
            WeaponType.Flail => Battle.BattleSettings.FlailPassiveId,
            WeaponType.Staff => Battle.BattleSettings.StaffPassiveId,
            _ => 0,
        };
        if (id > 0) unit.PassiveSkillController.Add(id, disableVisibility: false);
    }

    private void ChooseAutoMode()
    {
        if (Quest.AutoRepeatPlay == AutoRepeatPlayCondition.Ongoing)
        {
            Battle.IsAutoRepeatPlay = Battle.BattleResultData.Operation.isAutoRepeat = true;
            Battle.AutoMode = BattleAutoMode.AUTO;
            return;
        }

        // One who explores is to choose the way at least once.
        var beginsToExplore =
            Quest is { isFirstStage: true, selectedChapter.ChapterType: QuestChapterType.Exploration };
        if (beginsToExplore || (Quest.AutoMode == BattleAutoMode.AUTO && !Battle.CanAutoPlay))
            Quest.AutoMode = BattleAutoMode.SEMI_AUTO;
        Battle.AutoMode = Quest.AutoMode;
        // Nobody has asked for this help.
        if (beginsToExplore) Battle.BattleResultData.Operation.isUseSemiAuto = false;
    }
}
