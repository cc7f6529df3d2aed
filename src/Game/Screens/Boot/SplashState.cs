/*
 * Silences music and effects and shows the splash for two seconds or until a tap;
 * PassingScreenState does the fading and moves on.
 */
namespace Tarnel;

public sealed class SplashState : PassingScreenState<UISplashView>
{
    protected override double Seconds => 2;
    protected override float LeavingSeconds => FadeTime;

    protected override void Show(UISplashView view, Action onTap)
    {
        SoundManager.Instance.StopBGM();
        SoundManager.Instance.StopSe();
        view.Initialize(new() { button = { onClick = onTap } });
    }
}
