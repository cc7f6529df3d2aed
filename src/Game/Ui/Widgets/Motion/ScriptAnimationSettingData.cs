/*
 * Holds a duration and a curve for coming in and, separately, for going out.
 */
namespace VkoUI;

public class ScriptAnimationSettingData
{
    [Field] public float inTime { get; set; } = 0.8f;
    [Field] public float outTime { get; set; } = 0.8f;
    [Field] public KeyCurve inAnimationCurve { get; set; } = KeyCurve.Smooth();
    [Field] public KeyCurve outAnimationCurve { get; set; } = KeyCurve.Smooth();
}
