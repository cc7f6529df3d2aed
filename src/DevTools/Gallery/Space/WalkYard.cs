/*
 * Moves the hero over a walkable floor and swaps the stage around him. RunTo only notes a goal;
 * Update finds the way to it each frame, walks one step along it and, on arrival, clears goal and
 * way and lets the hero stand. Enter replaces floor, chest and cameras, with the yard as the place
 * when no stage is given. The zones at the end react to the hero by trigger: they keep HasHero,
 * from which lamps and cameras take their state each frame.
 */
using Tarnel.Engine.Figures;

namespace Tarnel;

/// <summary>
/// The stage of the gallery's walk: its hero runs along the way to a goal, found anew in every frame.
/// </summary>
public sealed class WalkYard : Component, IUpdate
{
    private const float Speed = 4.5f, ChestReach = 1.4f;

    private readonly List<Vector3> _way = [];
    [Field] private readonly SceneObject _yard = null!;
    [Field] private readonly SceneObject _gate = null!;
    [Field] private readonly VirtualCamera _sideView = null!;
    private SceneObject? _stage;
    /// <summary>
    /// Null while the hero stands; this is what starts and ends the run clip.
    /// </summary>
    private Vector3? _goal;

    [Field] public Transform Hero { get; private set; } = null!;
    [Field] public VirtualCamera Flyer { get; private set; } = null!;
    [Field] public ImpulseSource Tremor { get; private set; } = null!;

    /// <summary>What is left of the way; nothing while the hero stands.</summary>
    public IReadOnlyList<Vector3> Way => _way;

    [Field] public WalkableFloor Floor { get; private set; } = null!;

    /// <summary>The chest of the stage, until the hero has opened it.</summary>
    public ClipPlayer? ShutChest { get; private set; }

    /// <summary>Puts one of the game's stages in place of the yard; without one, the yard comes back.</summary>
    public void Enter(Template? stage, Template chest)
    {
        _stage?.DestroyNow();
        _stage = stage?.Create(Object);
        _yard.ActiveSelf = _stage is null;
        // Each stage must contain a WalkableFloor, as First throws without one.
        Floor = (_stage ?? _yard).GetBelow<WalkableFloor>().First();
        _sideView.SetActive(_stage is not null);
        // The stage brings cameras of its own, which are switched off so that the page's camera
        // keeps the picture.
        foreach (var camera in _stage?.GetBelow<Camera>() ?? []) camera.Enabled = false;
        // The chest is created below the stage and so goes with it; the yard has none.
        ShutChest = _stage is null ? null : chest.Create(_stage).Get<ClipPlayer>();
        ShutChest?.Transform.LocalPosition = new Vector3(4.6f, 0, 2.3f);
        ShutChest?.Transform.LocalRotation = Angles.ToRotation(new Vector3(0, 195, 0));
        Hero.Position = new Vector3(-2, 0, 0);
        // Replaces a goal that belonged to the old floor. The next Update finds the hero already
        // there, clears the way and goes to "Idle".
        RunTo(Hero.Position);
    }

    public void SetGate(bool isShut)
    {
        // The first gate is that of the yard and is simply shown or hidden; a stage may have one
        // that plays clips, or none.
        _gate.ActiveSelf = isShut;
        _stage?.Find("Gate")?.Get<ClipPlayer>()?.Play(isShut ? "Shut" : "Open");
    }

    public void RunTo(Vector3 goal)
    {
        // The clip starts only from standing; a drag sets new goals over and over and would
        // otherwise restart it each time.
        if (_goal is null) Play("Run");
        _goal = goal;
    }

    public void Update()
    {
        if (_goal is not { } goal) return;
        OpenChestInReach();
        // Finding the way anew lets a gate that shuts during the run lead the hero round it.
        Floor.FindWay(Hero.Position, goal, _way);
        // The step is spent across corners: at 60 frames a second it is 0.075, so a corner 0.03
        // away is reached and 0.045 is left for the next leg.
        var step = Speed * Object.Clock.Delta;
        foreach (var corner in _way)
        {
            var toCorner = corner - Hero.Position;
            if (toCorner.Length() > step)
            {
                Hero.Position += toCorner.Normalized() * step;
                Hero.Rotation = Quaternion.Slerp(Hero.Rotation, toCorner.ToRotation(), 0.25f);
                return;
            }
            Hero.Position = corner;
            step -= toCorner.Length();
        }
        // Reached when the step outlasts the corners, or when there are none; the hero then stops
        // where he is.
        _goal = null;
        _way.Clear();
        Play("Idle");
    }

    private void OpenChestInReach()
    {
        if (ShutChest is null || Vector3.Distance(ShutChest.Transform.Position, Hero.Position) > ChestReach) return;
        ShutChest.Play("Open");
        // Forgetting the chest marks it as opened, so the clip isn't started again in the next
        // frame.
        ShutChest = null;
    }

    private void Play(string clip) => Hero.Object.GetBelow<ClipPlayer>().First().Play(clip, 0.15f);
}

/// <summary>Knows whether the player's figure is inside the volume on its object.</summary>
public abstract class HeroZone : Component, ITriggerEnter, ITriggerExit
{
    public bool HasHero { get; private set; }

    /// <summary>
    /// Only the player's layer changes the value: others that enter leave it as it was, and so do
    /// others that leave.
    /// </summary>
    public void OnTriggerEnter(Collider other) => HasHero |= other.Object.Layer == Layers.Player;
    public void OnTriggerExit(Collider other) => HasHero &= other.Object.Layer != Layers.Player;
}

public sealed class LampZone : HeroZone, IUpdate
{
    private static readonly Color Cold = new(0.2f, 0.28f, 0.4f);

    [Field] private readonly Lamp _lamp = null!;
    [Field] private readonly Scenery _flame = null!;
    private float _light;

    public void Update()
    {
        // Covers a share of what is missing per frame: 0.15, then 0.2775 and so on with the hero
        // inside, but only 0.02 a frame once he has gone, so lamps light up fast and die down
        // slowly.
        _light = float.Lerp(_light, HasHero ? 1 : 0, HasHero ? 0.15f : 0.02f);
        _lamp.Intensity = 1.8f * _light;
        _flame.Tint = Color.Lerp(Cold, Color.White, _light);
    }
}

public sealed class CameraZone : HeroZone, IUpdate
{
    [Field] private readonly VirtualCamera _camera = null!;

    /// <summary>
    /// Offers the camera while the hero is inside and withdraws it after; the page's brain does the
    /// blending.
    /// </summary>
    public void Update() => _camera.SetActive(HasHero);
}
