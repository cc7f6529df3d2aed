namespace VkoUI;

/// <summary>On the picture of a film: the back key skips it, also before a tap has brought the button for that.</summary>
public sealed class FilmBackKey : Component, IBackKeyTarget, INeedsParts
{
    [Field] private readonly SceneObject _skipButton = null!;

    public bool TryPress()
    {
        _skipButton.ActiveSelf = true;
        return _skipButton.Get<IBackKeyTarget>()?.TryPress() ?? false;
    }
}
