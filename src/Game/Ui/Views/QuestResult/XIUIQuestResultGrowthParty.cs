/*
 * Counts up the experience and levels of three teams at the same time. The step starts CountAsync
 * on its active members that aren't blank and hands them two callbacks, one for the level sound
 * and one for the voice. A member turns the gains its gauge reports into a level, then shows a
 * link level if there is one. It finishes in its own ShowEnd, which the step's ShowEnd also calls
 * to jump straight to the result.
 */
namespace VkoUI;

/// <summary>How the party has grown; all members count up at once.</summary>
public sealed partial class XIUIQuestResultGrowthParty : XIUIQuestResultStep
{
    [Part] public readonly XIUIQuestResultGrowthPartyMemberList team1, team2, team3;

    private IEnumerable<XIUIQuestResultGrowthPartyMember> Members =>
        team1.list.Concat(team2.list).Concat(team3.list).Where(member => member.IsActive() && !member.entity.isBlank);

    /// <summary>With a sound for each level and person it would be louder than any battle: one is heard for all.</summary>
    protected override Task PresentAsync(CancellationToken skip)
    {
        // The callbacks of all members capture these two flags, so the first to call silences the
        // rest. They are locals, so another presentation starts afresh.
        var (isLevelUpHeard, isVoiceHeard) = (false, false);
        return Task.WhenAll(Members.Select(member => member.CountAsync(
            () => PlayOnce(nameof(UISoundPlayer.SEList.RESULT_CHARA_LEVELUP), ref isLevelUpHeard),
            identityId => PlayOnce($"VC_ADV_{identityId}_205", ref isVoiceHeard), skip)));
    }

    protected override void ShowEnd()
    {
        foreach (var member in Members) member.ShowEnd();
    }

    private void PlayOnce(string cue, ref bool isHeard)
    {
        if (!isHeard) PlaySound(cue);
        isHeard = true;
    }
}

public sealed class XIUIQuestResultGrowthPartyMemberList
    : XIUIDataListBase<XIUIQuestResultGrowthPartyMember, XIUIQuestResultGrowthPartyMember.Entity>;

public sealed partial class XIUIQuestResultGrowthPartyMember : XIUICustomBase
{
    private const float LinkLevelDelay = 1;

    [Part<CountupGageDataComponent.Entity>] public readonly XIUIExpGauge expGauge;
    [Part] public readonly XIUIText name;
    [Part<int>] public readonly XIUIText exp;
    [Part] public readonly XIUICharacterThumbnail character;
    [Field] public readonly XIUIText currentLevel, resultLevel;

    [Field] private readonly SceneObject _container, _blank, _supporter, _levelUp, _linkLevelUp, _levelMax, _rise;

    /// <summary>
    /// An empty array gives 0 for both levels and a single entry gives the same level twice; either
    /// way no rise is shown.
    /// </summary>
    private int Before => entity.resultLevel.FirstOrDefault();
    private int After => entity.resultLevel.LastOrDefault();

    public override void OnSet()
    {
        (_container.ActiveSelf, _blank.ActiveSelf) = (!entity.isBlank, entity.isBlank);
        _supporter.ActiveSelf = entity.isSupporter;
        // Has to come before ShowLevelMax, which can hide the experience but doesn't bring it
        // back.
        exp.SetActive(!entity.isSupporter);
        character.PlayEpFadeAnimation();
        currentLevel.Set(Before);
        _rise.ActiveSelf = _levelUp.ActiveSelf = _linkLevelUp.ActiveSelf = false;
        // Shown now only for who was at the maximum before the quest. Who has just reached it gets
        // the sign after the count.
        ShowLevelMax(entity.isLvMax && Before == After);
    }

    /// <param name="ring">Tells of a new level, and is called for each.</param>
    /// <param name="speak">Takes the identity of who has grown.</param>
    public async Task CountAsync(Action ring, Action<long> speak, CancellationToken skip)
    {
        await expGauge.CountAsync(LevelUp, skip);
        ShowLevel(After);
        ShowLevelMax(entity.isLvMax);
        if (entity.identityId > 0) speak(entity.identityId);
        // Leaves the level-up sign standing for a second, since ShowEnd then puts the link level's
        // sign in its place.
        if (entity.isLinkLevelUp) await Wait.Seconds(LinkLevelDelay, skip);
        ShowEnd();

        void LevelUp(int gained)
        {
            // The gauge can report a gain although the levels are equal; that is passed over
            // without a sound.
            if (Before == After) return;
            // Capped at the final level: from 10 to 12, a gain of 1 shows 11 and a gain of 3 still
            // shows 12.
            ShowLevel(Math.Min(Before + gained, After));
            Get<ClipPlayer>()?.Play("Appear");
            ring();
        }
    }

    public void ShowEnd()
    {
        expGauge.ShowEnd();
        ShowLevel(After);
        ShowLevelMax(entity.isLvMax);
        // Must follow ShowLevel, which switches the level-up sign on again for a risen level.
        if (entity.isLinkLevelUp) (_levelUp.ActiveSelf, _linkLevelUp.ActiveSelf) = (false, true);
    }

    private void ShowLevel(int level)
    {
        _rise.ActiveSelf = _levelUp.ActiveSelf = level > Before;
        resultLevel.Set(level);
    }

    private void ShowLevelMax(bool isShown)
    {
        _levelMax.ActiveSelf = isShown;
        if (isShown) exp.SetActive(false);
    }

    public partial class Entity
    {
        public CountupGageDataComponent.Entity expGauge = new() { to = 0 };

        /// <summary>Before and after.</summary>
        public int[] resultLevel = [];

        public bool isBlank, isLinkLevelUp, isSupporter, isLvMax;

        /// <summary>Whose voice tells of a new level; 0 for none.</summary>
        public long identityId;
    }
}
