namespace VkoUI;

/// <summary>Lies on the picture of a film: there the back key skips, also before a tap has brought the button for it.</summary>
public sealed class FilmBackKey : Component, IBackKeyTarget, INeedsParts
{
    [Field] private readonly SceneObject _skipButton = null!;

    public bool TryPress()
    {
        _skipButton.ActiveSelf = true;
        return _skipButton.Get<IBackKeyTarget>()?.TryPress() ?? false;
    }
}
