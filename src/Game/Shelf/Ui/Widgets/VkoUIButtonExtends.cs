namespace VkoUI;

/// <summary>A button with the clips "Pressed", "Released" and "Normal", for which leaving it ends a press.</summary>
public sealed class VkoUIButtonExtends : VkoUIButton
{
    private bool _isDown;

    public override void OnPointerDown(PointerEvent e)
    {
        if (_isDown) return;
        _isDown = true;
        base.OnPointerDown(e);
    }

    public override void OnPointerUp(PointerEvent e)
    {
        if (!_isDown) return;
        base.OnPointerUp(e);
        Release();
    }

    public override void OnPointerExit(PointerEvent e)
    {
        ShowHover(false);
        if (!_isDown) return;
        base.OnPointerExit(e);
        Release();
    }

    /// <summary>For the event at the end of "Released".</summary>
    public void OnCompletedReleaseAnimation() => Play(NormalState);

    protected override void OnDisable()
    {
        base.OnDisable();
        _isDown = false;
    }

    private void Release()
    {
        _isDown = false;
        Play("Released");
    }
}
