/*
 * Runs a blur's change over time and keeps the picture that derived blurs may freeze. StartBlur
 * records the change, Update moves the strength along it, and Finish sets the final value and
 * reports back. A duration above 0 is what marks a change as running.
 */
namespace Tarnel;

/// <summary>A blur whose strength passes from one value to another; 0 is sharp.</summary>
public abstract class GaussianBlurBase : ImagePass, IUpdate
{
    /// <summary>Whether it is switched off while it is sharp.</summary>
    [Field] protected bool autoDisable { get; set; } = true;

    [Field] private float _blurScale;

    private (float From, float To, float Duration, Action? OnFinished) _change;
    private float _elapsedTime;

    /// <summary>
    /// Gives 1 when nothing runs, which also avoids dividing by a duration of 0.
    /// </summary>
    public float normalizeTime => IsPlaying() ? _elapsedTime / _change.Duration : 1;

    public bool IsPlaying() => _change.Duration > 0;
    public float GetBlurScale() => _blurScale;

    public void SetBlurScale(float blurScale)
    {
        _blurScale = blurScale;
        // A change that starts at 0 must stay enabled, or Update could not carry it on.
        if (autoDisable) Enabled = blurScale > 0 || IsPlaying();
    }

    public void StartBlur(float targetBlurScale, float duration, Action? onFinished = null) =>
        StartBlur(_blurScale, targetBlurScale, duration, onFinished);

    public virtual void StartBlur(float startBlurScale, float targetBlurScale, float duration, Action? onFinished)
    {
        (_change, _elapsedTime) = ((startBlurScale, targetBlurScale, duration, onFinished), 0);
        if (duration > 0) SetBlurScale(startBlurScale);
        else Finish();
    }

    public virtual void Update()
    {
        if (!IsPlaying()) return;
        // From 0 to 4 in 2 seconds, 0.5 seconds in: the time is 0.25 and the strength 1.
        if ((_elapsedTime += Object.Clock.Delta) > _change.Duration) Finish();
        else SetBlurScale(float.Lerp(_change.From, _change.To, normalizeTime));
    }

    private void Finish()
    {
        // Cleared first, so that SetBlurScale can switch off at 0. The callback comes last, so
        // that it may start another blur without having it overwritten.
        _change.Duration = 0;
        SetBlurScale(_change.To);
        _change.OnFinished?.Invoke();
    }
}

/// <summary>Beside a camera: a blur that can keep a picture.</summary>
public abstract class CaptureGaussianBlurBase : GaussianBlurBase
{
    protected RenderTarget? Capture { get; private set; }

    /// <summary>
    /// An existing target is kept whatever the size asked for, until it is released.
    /// </summary>
    protected RenderTarget CreateCaptureTexture(Texture like) =>
        Capture ??= World.Graphics.CreateTarget(like.Width, like.Height);

    protected void ReleaseCaptureTexture()
    {
        Capture?.Dispose();
        Capture = null;
    }

    protected void Blur(ImagePainter painter, Texture picture, RenderTarget? to)
    {
        // The blurred target is borrowed from the painter and goes back only after it has been
        // drawn.
        var blurred = DownsampleGaussianBlur.Blur(painter, picture, GetBlurScale());
        painter.Draw(ImagePainter.Unchanged, blurred.Texture, to);
        painter.Return(blurred);
    }

    protected override void OnDisable() => ReleaseCaptureTexture();
}
