using Tarnel.Engine.Figures;

namespace Tarnel;

/// <summary>
/// Films a figure in a booth of its own, so that no other camera sees it, and shows that in its rectangle.
/// </summary>
public sealed class AdvCharacterRenderer : Component
{
    /// <summary>
    /// Metres from the middle of the picture to its top, and from there down to the middle of the head.
    /// </summary>
    private const float BodySize = 0.7f, HeadBelowTop = 0.48f, FaceSize = 0.33f;

    /// <summary>How far the picture of a body is moved up: its lower part would lie below the screen.</summary>
    private const float BodyRise = 102.4f;

    /// <summary>Degrees by which somebody at the side turns to the middle.</summary>
    private const float Turn = 24;

    private static readonly Vector2 BodyPicture = new(960, 896), FacePicture = new(300, 300);

    private SceneView _view = null!;
    private SceneObject _turntable = null!;
    private float _headHeight, _hat;

    public FigureActor Actor { get; private set; } = null!;
    public Effects Effects => GetRenderCamera().Object.GetOrAdd<Effects>();

    /// <summary>How much taller than most the figure is, in units of the canvas.</summary>
    public float HeightOffset { get; private set; }

    public Camera GetRenderCamera() => _view.Camera;
    public void SetRenderCameraEnabled(bool isEnabled) => _view.Enabled = isEnabled;

    public void Initialize(Template figure)
    {
        const float UsualHeadHeight = 1.42f, UnitsPerMetre = 500;
        _view = Object.Add(new SceneView { TakesTouches = false });
        _view.Stage.Add(new Sky
        {
            Backdrop = false, Fog = Color.Clear, ShadowRange = 2, LightFrom = new Vector2(-155, 18),
            Light = new Color(0.42f, 0.33f, 0.2f), Ambient = new Color(0.66f, 0.68f, 0.8f),
            Bounce = new Color(0.62f, 0.56f, 0.6f),
        });
        _turntable = new SceneObject("Turntable", _view.Stage);
        Actor = FigureActor.Create(figure, _turntable);
        _headHeight = Actor.Object.FindDeep("Face")?.Transform.Position.Y ?? UsualHeadHeight;
        // Higher up, the top of the picture would leave the screen.
        HeightOffset = Math.Clamp((_headHeight - UsualHeadHeight) * UnitsPerMetre, -120, 40);
        _hat = DepthOfHat(Actor.Get<Figure>()!.Extent.Max.Y - _headHeight);
        (_view.Camera.IsOrthographic, _view.Camera.Far) = (true, 10);
        FrameBody();
        TurnToCenter(0);
    }

    public void FrameBody() =>
        Frame(BodyPicture, BodySize, new Vector2(0, HeadBelowTop + _hat - BodySize), BodyRise);

    /// <param name="offset">Metres from the middle of the head.</param>
    public void FrameFace(Vector2 offset)
    {
        Frame(FacePicture, FaceSize, offset, rise: 0);
        TurnToCenter(-0.7f);
    }

    /// <param name="side">Where it stands, from -1 at the left to 1 at the right.</param>
    public void TurnToCenter(float side) => _turntable.Transform.LocalRotation =
        Angles.ToRotation(new Vector3(0, 180 + Math.Clamp(side, -1, 1) * Turn, 0));

    /// <summary>Who wears something so high that the screen would cut it off stands so many metres lower.</summary>
    /// <param name="top">Metres from the middle of the head.</param>
    private float DepthOfHat(float top)
    {
        const float HeadBelowEdge = 0.473f, FreeBelowEdge = 0.023f, UnitsPerMetre = 832;
        var room = HeadBelowEdge - HeightOffset / UnitsPerMetre;
        return top > room ? top - room + FreeBelowEdge : 0;
    }

    private void Frame(Vector2 picture, float size, Vector2 fromHead, float rise)
    {
        (Object.Rect.Size, Object.Rect.AnchoredPosition) = (picture, new Vector2(0, rise));
        _view.Resolution = picture == BodyPicture ? 1.3f : 1.5f;
        _view.Camera.OrthographicSize = size;
        _view.Camera.Transform.LocalPosition = new Vector3(fromHead.X, _headHeight + fromHead.Y, -3);
    }
}
