/*
 * Stands a party's three members side by side and moves them as one group. PrepareLoad empties the
 * places and lights the lanterns, Load then asks for the models, and a place fades in by itself
 * once its model is there. To change parties, await FadeOut, set the new record, then call
 * SlideIn, which does the preparing and loading before it moves. The group's alpha and each
 * place's own alpha are separate, so a member is visible only when both are up.
 */
namespace VkoUI;

/// <summary>The three members of a co-op party, standing side by side.</summary>
public sealed partial class XIUIMultiTopParty : XIUICustomBase
{
    private const float FadeSeconds = 1 / 6f, SlideSeconds = 0.75f, Way = 40;

    [Field] private readonly MultiTopMember[] _members = [];

    private CanvasGroup Group => field ??= Object.GetOrAdd<CanvasGroup>();

    /// <summary>Nobody is seen until he is there.</summary>
    public void PrepareLoad()
    {
        foreach (var (place, member) in _members.Zip(entity.Members)) place.Prepare(member);
    }

    public void Load()
    {
        foreach (var (place, member) in _members.Zip(entity.Members)) place.Load(member);
        Group.Alpha = 1;
    }

    /// <param name="direction">-1 to the left, 1 to the right.</param>
    public async Task FadeOut(int direction)
    {
        // Fades from 1 to 0 while moving from 0 to 40 units in the given direction, so -1 ends at
        // x = -40.
        await Run(1, 0, 0, direction * Way, FadeSeconds, Ease.CubicIn);
        foreach (var place in _members) place.Hide();
    }

    /// <param name="side">-1 from the left, 1 from the right.</param>
    public async Task SlideIn(int side)
    {
        PrepareLoad();
        Load();
        await Run(0, 1, side * Way, 0, SlideSeconds, Ease.ExpoOut);
    }

    /// <summary>
    /// The fade lasts FadeSeconds whatever the caller passes; seconds applies to the movement, and
    /// the returned task waits for the movement. In SlideIn the group is therefore fully opaque
    /// after 1/6 of a second but travels for 0.75.
    /// </summary>
    private Task Run(float alpha, float toAlpha, float x, float toX, float seconds, Ease ease)
    {
        // Earlier tweens of this party must end first, or old and new ones would write the same
        // alpha and position.
        World.Tweens.EndOf(this);
        World.Tweens.Run(this, alpha, toAlpha, FadeSeconds, static (party, share) => party.Group.Alpha = share);
        return World.Tweens
            .Run(this, x, toX, seconds, static (party, at) => party.rectTransform.SetAnchoredPositionX(at))
            .With(ease).Done;
    }

    public partial class Entity
    {
        /// <summary>Models; empty where nobody stands.</summary>
        public string member1 = "", member2 = "", member3 = "";

        public int combatPowerMember1, combatPowerMember2, combatPowerMember3;
        public List<string> animationNameList1 = [], animationNameList2 = [], animationNameList3 = [];

        public Action<XIUILoadSceneObjectRender>?
            onLoadCompleteMember1, onLoadCompleteMember2, onLoadCompleteMember3;

        /// <summary>
        /// Built anew at each read from the numbered fields. The order matters: Zip pairs it with
        /// the places, and the top view pairs it with its combat power texts.
        /// </summary>
        internal Member[] Members =>
        [
            new(member1, combatPowerMember1, animationNameList1, onLoadCompleteMember1),
            new(member2, combatPowerMember2, animationNameList2, onLoadCompleteMember2),
            new(member3, combatPowerMember3, animationNameList3, onLoadCompleteMember3),
        ];
    }

    internal sealed record Member(
        string Model, int CombatPower, List<string> Animations, Action<XIUILoadSceneObjectRender>? OnLoadComplete);
}

/// <summary>The place of one member, with a lantern that swings until he has come.</summary>
public sealed class MultiTopMember : Component
{
    private const float Seconds = 1 / 6f;

    [Field] private readonly XIUILoadSceneObjectRender _model = null!;
    [Field] private readonly CanvasGroup _group = null!;
    [Field] private readonly UILoaderAnimationController _loader = null!;

    internal void Prepare(XIUIMultiTopParty.Member member)
    {
        _group.Alpha = 0;
        // An empty model name means that nobody is coming, so no lantern swings there.
        if (member.Model.Length > 0) _loader.Play();
        else _loader.Stop();
    }

    internal void Load(XIUIMultiTopParty.Member member)
    {
        // The callbacks are put in place before Set, so that a model which arrives at once finds
        // those of this member and not of the one before.
        _model.onComplete = Complete;
        _model.onFailed = _loader.Stop;
        _model.animationNameList = member.Animations;
        // A model that already stands here isn't loaded again. Complete is called directly, so the
        // callback and the fade still happen and the lantern still stops.
        if (_model.IsLoaded(member.Model) && _model.displayObject is not null) Complete();
        else _model.Set(member.Model);

        void Complete()
        {
            // The callback gets the model before the fade begins, while the place still has the
            // alpha of 0 that Prepare gave it.
            member.OnLoadComplete?.Invoke(_model);
            _loader.Stop();
            _group.Stopped().Run(_group, 0f, 1f, Seconds, static (group, share) => group.Alpha = share)
                .With(Ease.QuadIn);
        }
    }

    internal void Hide()
    {
        _loader.Stop();
        _group.Alpha = 0;
    }
}
