namespace Tarnel;

/// <summary>Keeps the back key from leaving a lesson, but lets it press the button that the lesson waits for.</summary>
public sealed class TutorialBackKey : Component, IBackKeyTarget
{
    bool IBackKeyTarget.TryPress() => !World.Scenes.All<StillTarget>().Any(target => target is
        { Enabled: true, Object.Tag: AndroidBackKeyPresenter.Tag or AndroidBackKeyPresenter.LowTag });
}
