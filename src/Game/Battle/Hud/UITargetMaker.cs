/*
 * Switches between two marks and plays the clip named after the state. SetLock remembers the lock,
 * and SetVisible applies it again on showing; hiding only scales to zero, so the object stays
 * active.
 */
namespace VkoUI;

/// <summary>The mark on the enemy that is aimed at; it looks otherwise while the aim is locked.</summary>
public sealed class UITargetMaker : Component, INeedsParts
{
    [Field] private SceneObject _defaultMaker = null!;
    [Field] private SceneObject _lockMaker = null!;
    private AnimationState _animationState;
    private bool _isLock;

    public enum AnimationState { None, Default, Lock }

    public void SetVisible(bool isVisible)
    {
        Transform.LocalScale = isVisible ? Vector3.One : Vector3.Zero;
        if (isVisible) SetLock(_isLock);
    }

    public void SetLock(bool isLocked)
    {
        _isLock = isLocked;
        (_defaultMaker.ActiveSelf, _lockMaker.ActiveSelf) = (!isLocked, isLocked);
        PlayAnimation(isLocked ? AnimationState.Lock : AnimationState.Default);
    }

    public void PlayAnimation(AnimationState state)
    {
        // Repeated calls with one state don't restart the clip; the first gets through because the
        // field starts as None.
        if (state == AnimationState.None || state == _animationState) return;
        _animationState = state;
        Get<ClipPlayer>()?.Play(state.ToString());
    }
}
