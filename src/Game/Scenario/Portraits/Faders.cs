/*
 * Lets a fade drive either the alpha of a model or the local scale of an object.
 */
using Tarnel.Engine.Figures;

namespace Tarnel;

/// <summary>Fades the model on its object.</summary>
public class MeshFader : FaderBase
{
    public override float GetCurrentValue() => Get<Model>()?.Alpha ?? base.GetCurrentValue();

    public override void SetCurrentValue(float value)
    {
        base.SetCurrentValue(value);
        // The base gets the value unclamped; a value of 1.2 makes the alpha 1.
        Get<Model>()?.Alpha = Math.Clamp(value, 0, 1);
    }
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
        // The first enabled axis speaks for all: with only Y enabled, a scale of (1, 0.3, 1) reads
        // as 0.3. With none enabled it is 1.
        return _scalingX ? scale.X : _scalingY ? scale.Y : _scalingZ ? scale.Z : 1;
    }

    public override void SetCurrentValue(float value)
    {
        var scale = Transform.LocalScale;
        // Disabled axes keep their present scale.
        Transform.LocalScale =
            new Vector3(_scalingX ? value : scale.X, _scalingY ? value : scale.Y, _scalingZ ? value : scale.Z);
    }
}
