namespace Tarnel.Battle;

/// <summary>Plays one animation of the animator beside it when it starts: the first, unless it names another.</summary>
public sealed class TimelineAnimatorDebugPlayer : Component
{
    [Field] public bool Loop { get; set; }
    [Field] public bool ApplyRootMotion { get; set; }
    [Field] public string AnimationId { get; set; } = "";

    public IEnumerable<string> AnimationIdSelector() => Get<TimelineAnimator>()?.Animations.Select(a => a.Id) ?? [];

    public void Play()
    {
        if (Get<TimelineAnimator>() is not { } animator) return;
        if (AnimationId == "") AnimationId = animator.GetAnimationName(0);
        animator.Play(AnimationId);
        animator.SetLoop(Loop);
        animator.SetRootMotion(ApplyRootMotion);
    }

    protected override void OnStart() => Play();
}
