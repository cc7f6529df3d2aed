namespace VkoUI;

/// <summary>A cell that is drawn smaller while it is out of focus.</summary>
public interface IScalingScrollCell
{
    void SetScale(float scale);
    [Spare] void SetScaleDown(float dist) { }
    [Spare] void SetScaleUp(float dist) { }
}
