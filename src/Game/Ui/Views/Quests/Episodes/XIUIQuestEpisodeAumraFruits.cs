namespace VkoUI;

/// <summary>The fruit that stands for an episode.</summary>
public sealed partial class XIUIQuestEpisodeAumraFruits : XIUICustomBase
{
    private const float RestingScale = 0.6f;

    [Part] public readonly XIUILoadAssetImage thumb;
    [Field] private readonly CanvasGroup _focus;

    /// <param name="steps">How far it is from the front of the ring. Those that pass behind fade away.</param>
    public void SetDistance(float steps)
    {
        var share = Math.Max(0, 1 - steps);
        rectTransform.LocalScale = new Vector3(float.Lerp(RestingScale, 1, share));
        _focus.Alpha = share;
        var group = Object.GetOrAdd<CanvasGroup>();
        (group.Alpha, group.BlocksTouches) = (Math.Clamp(3 - steps, 0, 1), steps < 2.5f);
    }

    public partial class Entity
    {
        public int index;
        public Action? onClick;
        public UIQuestConstant.QuestHardType hardType;
    }
}

public sealed class XIUIQuestEpisodeAumraFruitsCarousel
    : XIUIDynamicCircularCarousel<XIUIQuestEpisodeAumraFruits.Entity, XIUIQuestEpisodeAumraFruits>;
