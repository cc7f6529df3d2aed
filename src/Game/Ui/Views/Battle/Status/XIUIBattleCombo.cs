namespace VkoUI;

/// <summary>How many hits have followed each other.</summary>
public sealed partial class XIUIBattleCombo : XIUICustomBase
{
    [Part<int>] private readonly XIUIText count;

    public bool isPlaying { get; private set; }

    public void Initialize() => Set(entity);

    public override void In()
    {
        if (isPlaying) return;
        isPlaying = true;
        this.PlayClip("In");
    }

    public void Out()
    {
        if (isPlaying) this.PlayClip("Out");
    }

    /// <summary>A hit while it goes out brings it back.</summary>
    public void CountUp() => this.PlayClip("Combo");

    [ClipEnd("Out")]
    public void OnCompletedOut()
    {
        isPlaying = false;
        entity.onCompletedOutAnimation?.Invoke();
    }

    public partial class Entity
    {
        public Action? onCompletedOutAnimation;
    }
}

/// <summary>Tells for a moment by how many per cent the combo raises the damage.</summary>
public sealed partial class XIUIBattleComboBonus : XIUICustomBase
{
    [Field] private readonly XIUIText _bonusLabel;
    private bool _isPlay;

    public enum Type { DAMAGE }

    public override void OnSet() => _bonusLabel.Set(entity.bonus.ToString("0.##", Wording.Culture));

    public override void In()
    {
        if (_isPlay) return;
        _isPlay = true;
        this.PlayClip("In");
    }

    [ClipEnd("In")]
    public void OnCompletedAnimation()
    {
        _isPlay = false;
        entity.onCompletedAnimation?.Invoke();
    }

    public partial class Entity
    {
        public float bonus;
        public Type type;
        public Action? onCompletedAnimation;
    }
}

/// <summary>Names for a moment the talent of the player's character that has just come to hold.</summary>
public sealed partial class XIUIBattleTalent : XIUICustomBase
{
    [Part] public readonly XIUIText talentName;

    public override void In() => this.PlayClip("In");
}
