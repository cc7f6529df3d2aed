using Tarnel.Engine.Graphics;
using Tarnel.Engine.Tweens;

namespace Tarnel.Engine.Rigs;

/// <summary>
/// Gives the camera on its object the view of the highest virtual camera on the layers that it sees, and blends when
/// that changes. It runs before other late updates, which so find the camera where it is drawn from. Disabled, it
/// stands still.
/// </summary>
[UpdateOrder(-100)]
public sealed class CameraBrain : Component, ILateUpdate
{
    private VirtualCamera? _chosen;
    private VirtualCamera? _leaving;
    private CameraView _left;
    private CameraView _view;
    private (float Time, Ease Ease) _blend;
    private float _blended;
    private (VirtualCamera? From, VirtualCamera? To, float Weight) _override;

    /// <summary>Seconds of the blends that begin from now on; 0 cuts.</summary>
    [Field] public float BlendTime { get; set; } = 2;
    [Field] public Ease BlendEase { get; set; } = Ease.SineInOut;

    /// <summary>The one that is shown, or being blended to.</summary>
    public VirtualCamera? Live => _override.To ?? _chosen;

    public bool IsBlending => _blended < _blend.Time;

    /// <summary>Shows a camera whatever its priority, as timelines do; nothing gives the choice back.</summary>
    /// <param name="weight">Below 1, the rest is the view of the other one, or else the brain's own.</param>
    public void Override(VirtualCamera? camera, float weight = 1, VirtualCamera? other = null) =>
        _override = (other, camera, weight);

    public void LateUpdate()
    {
        if (Get<Camera>() is not { } camera) return;
        var delta = Object.Clock.Delta;
        Choose(AdvanceAll(camera, delta));
        if (_chosen is not null) _view = Blend(delta);
        if (_override.To is { } forced)
        {
            var own = _chosen is null ? forced.Advance(camera, delta) : _view;
            var other = _override.From?.Advance(camera, delta) ?? own;
            Show(camera, CameraView.Lerp(other, forced.Advance(camera, delta), _override.Weight));
        }
        else if (_chosen is not null)
        {
            Show(camera, _view);
        }
    }

    private static void Show(Camera camera, in CameraView view)
    {
        (camera.Transform.Position, camera.Transform.Rotation) = (view.Position, view.Rotation);
        (camera.FieldOfView, camera.OrthographicSize) = (view.FieldOfView, view.OrthographicSize);
    }

    /// <summary>Those that aren't shown keep up too, so that each is ready; answers with the highest.</summary>
    private VirtualCamera? AdvanceAll(Camera camera, float delta)
    {
        VirtualCamera? highest = null;
        foreach (var candidate in World.Only<RigSet>().Cameras)
        {
            if (!camera.Sees(candidate.Object.Layer)) continue;
            candidate.Advance(camera, delta);
            if (highest is null || candidate.Priority >= highest.Priority) highest = candidate;
        }
        return highest;
    }

    private void Choose(VirtualCamera? next)
    {
        if (next == _chosen) return;
        // A blend that is cut short goes on from where it stood.
        (_leaving, _left) = (IsBlending ? null : _chosen, _view);
        (_blend, _blended) = ((_chosen is null || next is null ? 0 : BlendTime, BlendEase), 0);
        _chosen = next;
    }

    private CameraView Blend(float delta)
    {
        _blended += delta;
        if (!IsBlending) return _chosen!.View;
        return CameraView.Lerp(_leaving?.View ?? _left, _chosen!.View, _blend.Ease.At(_blended / _blend.Time));
    }
}
