/*
 * Floats the points of a blow and then counts the total up to its new value. Float starts the clip
 * "Score", whose event calls UpdateTotalScore; the clip's end makes the new total the start of the
 * next count. The entity's scores must therefore be set before SetDealtDamageScore or
 * SetTakenDamageScore is called.
 */
namespace VkoUI;

/// <summary>The score of a ranking battle: what a blow gave or took floats up, then the total counts on.</summary>
public sealed partial class XIUIBattleRankingScore : BattleWidget
{
    [Field] private readonly XIUIText _totalScore, _dealtDamage, _takenDamage;
    private int _beforeTotalScore;
    private bool _isShow;

    public void Show() => canvasGroup.Show(_isShow = true);
    public void Hide() => canvasGroup.Show(_isShow = false);
    public void SetDealtDamageScore() => Float(_dealtDamage, entity.dealtDamage);
    public void SetTakenDamageScore() => Float(_takenDamage, entity.takenDamage);

    /// <summary>For the event of the clip "Score".</summary>
    public void UpdateTotalScore() => _totalScore.Set([_beforeTotalScore, entity.totalScore]);

    public void Reset()
    {
        Get<ClipPlayer>()?.Rewind();
        _totalScore.Set([_beforeTotalScore = 0, 0]);
    }

    protected override void OnFirstSet() => _totalScore.Set([_beforeTotalScore = entity.totalScore, entity.totalScore]);

    [ClipEnd("Score")]
    private void OnCounted() => _beforeTotalScore = entity.totalScore;

    private void Float(XIUIText shown, int amount)
    {
        // Without a clip _beforeTotalScore stays as it is, so the next count starts from the last
        // total that was counted to its end.
        if (!_isShow || amount == 0) return;
        _dealtDamage.Object.ActiveSelf = shown == _dealtDamage;
        _takenDamage.Object.ActiveSelf = shown == _takenDamage;
        shown.Set(amount);
        this.PlayClip("Score");
    }

    public partial class Entity
    {
        public int totalScore, dealtDamage, takenDamage;
    }
}
