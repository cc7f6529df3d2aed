namespace VkoUI;

/// <summary>A picture that drifts behind a mask, as clouds do over a locked quest.</summary>
public sealed class UVScrollWithMask : SimpleMask
{
    [Field] private AxisData _xData = new();
    [Field] private AxisData _yData = new();

    protected override UIShader Shader => UIShader.UVScrollWithMask;

    public override void SetMaterial()
    {
        base.SetMaterial();
        CachedMaterial?.Set("_XShift", _xData.shift).Set("_XSpeed", _xData.speed)
            .Set("_YShift", _yData.shift).Set("_YSpeed", _yData.speed);
    }

    public override void LateUpdate()
    {
        base.LateUpdate();
        CachedMaterial?.SetTime(Object);
    }

    /// <summary>In widths or heights of the image, and those a second.</summary>
    public sealed class AxisData
    {
        [Field] public float shift { get; set; }
        [Field] public float speed { get; set; }
    }
}
