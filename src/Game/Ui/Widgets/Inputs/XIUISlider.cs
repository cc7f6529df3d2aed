namespace VkoUI;

/// <summary>A slider that shows the value of its record and reports what the player makes of it.</summary>
public sealed partial class XIUISlider : XIUICustomBase
{
    [Field] public readonly UISliderExtends slider;

    public void UpdateValue() => slider.SetSilently(entity.value);

    public void SetArrowedRightSlide(bool isArrowed) => slider.SetAllowedRightSlide(isArrowed);

    public override void OnSet() => slider.SetSilently(entity.value, entity.minValue, entity.maxValue);

    protected override void OnFirstSet() => slider.Changed += value => entity.onPress?.Invoke(value);

    public partial class Entity
    {
        public Action<float>? onPress;
        public float value;
        public float minValue;
        public float maxValue;
    }
}
