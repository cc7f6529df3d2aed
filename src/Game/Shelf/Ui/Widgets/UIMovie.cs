namespace VkoUI;

/// <summary>Lets the width or the height of a movie's frame lead, as suits the screen.</summary>
public sealed class UIMovie : UIResolution
{
    [Field] private readonly AspectFitter? _movieAspectRatioFitter = null;

    protected override void OnUpdate() => FitMovie(_movieAspectRatioFitter);
}

public sealed class UISafeAreaAndMovieAspectMode : UISafeArea
{
    [Field] private readonly AspectFitter? _movieAspectRatioFitter = null;

    protected override void OnUpdate()
    {
        FitMovie(_movieAspectRatioFitter);
        base.OnUpdate();
    }
}
