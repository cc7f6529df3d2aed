/*
 * Shows one of three titles by playing the clips of its kind, ending in "appear" for In and in
 * "dead" for Out. OnSet fills the label of the number, and Play chooses the clips from the
 * entity's type. The end of a "dead" clip hides the canvas group; for START and STAGE it also
 * calls the owner back.
 */
namespace VkoUI;

/// <summary>The title of a quest's start, the number of a stage, the warning of a boss.</summary>
public sealed partial class UIBattleSequenceTitleOverlayView : BattleHudView
{
    [Field] private readonly XIUIText _stageNumber, _difficultyStageNumber;
    [Field] private readonly RectTransform _stageNumbers;
    private float _initialY;

    public enum Type { START, STAGE, BOSS }

    public override void OnSet()
    {
        _stageNumber.Object.ActiveSelf = !entity.isDifficultyStage;
        _difficultyStageNumber.Object.ActiveSelf = entity.isDifficultyStage;
        (entity.isDifficultyStage ? _difficultyStageNumber : _stageNumber).Set(entity.stageNumber);
    }

    public override void In()
    {
        canvasGroup.Alpha = 1;
        // A stage number alone stands at Y 0; otherwise it takes the height that OnFirstSet kept.
        _stageNumbers.AnchoredPosition =
            _stageNumbers.AnchoredPosition with { Y = entity.type == Type.STAGE ? 0 : _initialY };
        Play("appear");
    }

    public override void Out() => Play("dead");

    /// <summary>For the event of the start's clip.</summary>
    public void OnQuestStartAnimation() => UISoundPlayer.Play("BTL_SYS_QUEST_START");

    protected override void OnFirstSet() => _initialY = _stageNumbers.AnchoredPosition.Y;

    private void Play(string phase)
    {
        if (entity.type != Type.STAGE) this.PlayClip($"{(entity.type == Type.BOSS ? "boss" : "start")}_{phase}");
        // A START with a number plays two clips together, such as "start_appear" and
        // "stage_appear".
        if (entity.type == Type.STAGE || (entity.type == Type.START && entity.stageNumber is not null))
            this.PlayClip($"stage_{phase}");
    }

    [ClipEnd("start_dead")]
    private void OnCompletedStartOutAnimation()
    {
        OnCompletedBossOutAnimation();
        entity.onCompletedOutAnimation?.Invoke();
    }

    [ClipEnd("stage_dead")]
    private void OnCompletedStageNumOutAnimation()
    {
        // Beside a START title the number's clip ends too, but "start_dead" already reports that
        // exit, so this check prevents a second callback.
        if (entity.type == Type.STAGE) OnCompletedStartOutAnimation();
    }

    [ClipEnd("boss_dead")]
    private void OnCompletedBossOutAnimation() => canvasGroup.Alpha = 0;

    public partial class Entity
    {
        public Type type;
        public Action? onCompletedOutAnimation;

        /// <summary>The present stage, from 1, and how many there are.</summary>
        public int[]? stageNumber;

        public bool isDifficultyStage;
    }
}
