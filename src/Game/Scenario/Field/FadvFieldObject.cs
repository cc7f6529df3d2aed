using static Tarnel.Fadv.FieldObjcetEvent;

namespace Tarnel.Fadv;

/// <summary>
/// A villager or a door: a balloon comes up when the player is near, and a tap on it talks or leads on. Whoever has
/// news for him calls him over from afar.
/// </summary>
public sealed class FadvFieldObject : Component, ILateUpdate
{
    private const float Bob = 0.1f, ScreenMargin = 0.1f;

    /// <summary>Of somebody, against the height.</summary>
    private const float HalfWidth = 0.3f;

    private XIUIFieldBalloon? _balloon;
    private bool? _wasNear;
    private bool _isShown;
    private FadvNpcHolder? _villager;
    private float _elapsedTime;

    [Field] public EventType eventType { get; set; }
    [Field] public TransitionType transitionType { get; set; }
    [Field] public XIUIFieldBalloon.BalloonIcon Icon { get; set; }

    /// <summary>Metres within which the player is near, and from the ground to the balloon.</summary>
    [Field] public float Radius { get; set; } = 1.8f;
    [Field] public float Height { get; set; } = 1.95f;

    /// <summary>From here to where the player stands on coming back from its screen.</summary>
    [Field] public Vector3 Spawn { get; set; } = new(0, 0, -1.2f);

    public Vector3 SpawnPosition => Transform.Position + Spawn;

    private FadvNpcHolder? Villager => _villager ??= Object.GetAbove<FadvNpcHolder>();

    private bool IsInSight => World.Cameras.Main?.WorldToViewport(Transform.Position) is
        { X: > ScreenMargin and < 1 - ScreenMargin, Z: > 0 };

    /// <summary>Whether the player stands close enough to speak with them, or to go in.</summary>
    internal bool IsReached => FadvHolder.Instance?.GetPlayableCharacterHolder() is { } player
        && Vector2.Distance(player.Transform.Position.Flat(), Transform.Position.Flat()) < Radius;

    /// <summary>Who stands at this place of the screen, the foremost first.</summary>
    internal static FadvFieldObject? FindAt(Vector2 place)
    {
        if (World.Current.Cameras.Main is not { } camera || FadvHolder.Instance is not { isReady: true } field) return null;
        return field.Object.GetBelow<FadvFieldObject>()
            .Where(one => one is { IsRunning: true, eventType: not EventType.NONE } && Covers(one))
            .MinBy(one => camera.WorldToViewport(one.Transform.Position).Z);

        bool Covers(FadvFieldObject one)
        {
            var (feet, head) = (camera.WorldToScreen(one.Transform.Position),
                camera.WorldToScreen(one.Transform.Position + Vector3.UnitY * one.Height));
            var size = head.Y - feet.Y;
            // Of who stands right below the camera, only the feet are before it.
            return feet.Z > 0 && head.Z > 0
                && Math.Abs(place.X - feet.X) < size * HalfWidth && place.Y > feet.Y && place.Y < head.Y;
        }
    }

    public void OnClickFieldBalloon()
    {
        if (FadvFieldObjectHolder.Instance is not { IsLockNovelTalk: false } objects) return;
        objects.LockNovelTalk();
        if (eventType == EventType.TRANSITION || Villager is not { } npc)
        {
            Finish(objects);
            return;
        }
        EventDispatcher.I.RaiseEvent(new FieldObjcetEvent(EventType.TALK));
        npc.NpcTalk(() =>
        {
            Finish(objects);
            npc.OnCallbackNpcTalk();
        });
    }

    public void LateUpdate()
    {
        if (eventType == EventType.NONE || FadvHolder.Instance is not { isReady: true } field) return;
        var calls = eventType != EventType.TRANSITION && Villager is { HasNews: true } && IsInSight;
        var isNear = field.GetPlayableCharacterHolder() is { Walker.activeInput: true } && (calls || IsReached);
        if (isNear != _wasNear) Show(isNear);
        _wasNear = isNear;
        if (_isShown) _elapsedTime += Object.Clock.Delta;
        if (_balloon is { IsRunning: true } && World.Cameras.Main is { } camera) Follow(camera);
    }

    private void Finish(FadvFieldObjectHolder objects)
    {
        if (eventType != EventType.TALK && transitionType != TransitionType.NONE)
            objects.OnTransitionEvent(transitionType);
        else EventDispatcher.I.RaiseEvent(new FieldObjcetEvent(EventType.EXIT));
    }

    private void Show(bool isShown)
    {
        if (isShown == _isShown) return;
        (_isShown, _elapsedTime) = (isShown, 0);
        if (!isShown)
        {
            _balloon?.Out();
            return;
        }
        if ((_balloon ??= FadvFieldObjectHolder.Instance?.CreateBalloon(Object.Name)) is not { } balloon) return;
        balloon.Object.ActiveSelf = true;
        balloon.Initialize(new XIUIFieldBalloon.Entity
        {
            balloonIcon = Icon,
            isNew = Villager is { HasNews: true },
            onClick = OnClickFieldBalloon,
            onCompletedOutAnimation = () => balloon.Object.ActiveSelf = false,
        });
    }

    private void Follow(Tarnel.Engine.Graphics.Camera camera)
    {
        var lift = Height + Bob * (1 - MathF.Cos(_elapsedTime * MathF.Tau)) / 2;
        var place = camera.WorldToViewport(Transform.Position + Vector3.UnitY * lift).AsVector2();
        place = Vector2.Clamp(place, new Vector2(ScreenMargin), new Vector2(1 - ScreenMargin, 1 - 2.5f * ScreenMargin));
        _balloon!.Transform.Position = new Vector3(place * camera.PixelSize, 0);
    }
}
