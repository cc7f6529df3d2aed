using System.Numerics;
using Tarnel.Engine.Figures;

namespace Tarnel;

/// <summary>Fades the model on its object.</summary>
public class MeshFader : FaderBase
{
    public override float GetCurrentValue() => Get<Model>()?.Alpha ?? base.GetCurrentValue();

    public override void SetCurrentValue(float value)
    {
        base.SetCurrentValue(value);
        Get<Model>()?.Alpha = Math.Clamp(value, 0, 1);
    }
}

/// <summary>Turns each switching of the model on its object into a fade.</summary>
public sealed class VisibleFader : MeshFader, ILateUpdate
{
    private bool _isDisplayed;

    [Field] public float fadeDuration { get; set; } = 0.16f;

    public void LateUpdate()
    {
        if (IsFading() || Get<Model>() is not { } model || model.Enabled == _isDisplayed) return;
        (_isDisplayed, model.Enabled) = (model.Enabled, true);
        finished = () => model.Enabled = _isDisplayed;
        StartFade(_isDisplayed ? 1 : 0, fadeDuration, autoActive: false);
    }

    protected override void OnStart() => SetCurrentValue((_isDisplayed = Get<Model>()?.Enabled == true) ? 1 : 0);
}

/// <summary>Fades the scale of its object, along some of its axes.</summary>
public sealed class ScaleFader : FaderBase
{
    [Field] private bool _scalingX = true, _scalingY = true, _scalingZ = true;

    public void SetScalingEnabled(bool axisX, bool axisY, bool axisZ) =>
        (_scalingX, _scalingY, _scalingZ) = (axisX, axisY, axisZ);

    public override float GetCurrentValue()
    {
        var scale = Transform.LocalScale;
        return _scalingX ? scale.X : _scalingY ? scale.Y : _scalingZ ? scale.Z : 1;
    }

    public override void SetCurrentValue(float value)
    {
        var scale = Transform.LocalScale;
        Transform.LocalScale =
            new Vector3(_scalingX ? value : scale.X, _scalingY ? value : scale.Y, _scalingZ ? value : scale.Z);
    }
}
