namespace VkoUI;

/// <summary>The root of a card made of layers: knows where the card stands on each screen.</summary>
public sealed class CardEffectManager : Component, INeedsParts, ILateUpdate
{
    public enum CutinType
    {
        Normal, Cutin, CutinMultiNum2Odd, CutinMultiNum2Even, CutinMultiNum3Odd, CutinMultiNum3Even, CharacterDetail,
        QuestResult, AumraBoard, CharacterDetailFullBody,
    }

    [Field] private readonly SceneObject _container = null!;
    [Field] private readonly Vector3 _basePosition = default;
    [Field] private readonly float _baseScale = 1;
    [Field] private readonly List<Placement> _placements = [];

    /// <summary>Costly decoration, which the light-weight mode does without.</summary>
    [Field] private readonly List<SceneObject> _hideObjectList = [];

    [Field] private readonly List<Graphic> _layers = [];

    private bool _isLightWeight;

    /// <summary>Of every layer.</summary>
    [Field] public Color Color { get; set; } = Color.White;

    /// <summary>Takes effect with this frame's late update.</summary>
    [Field] public bool LightWeightMode { get; set; }

    public void SetLightWeightMode(bool mode)
    {
        foreach (var decoration in _hideObjectList) decoration.ActiveSelf = !mode;
        LightWeightMode = _isLightWeight = mode;
    }

    public void UpdateColor()
    {
        foreach (var layer in _layers) layer.Color = Color;
    }

    public void LateUpdate()
    {
        UpdateColor();
        if (LightWeightMode != _isLightWeight) SetLightWeightMode(LightWeightMode);
    }

    public void SetPosition(CutinType type)
    {
        var (_, position, scale) = _placements.Find(placement => placement.Type == type) ?? new(type, default);
        _container.Transform.LocalPosition = _basePosition * _baseScale + position * scale;
        _container.Transform.LocalScale = new Vector3(_baseScale * scale);
    }

    /// <summary>On top of the base placement.</summary>
    public sealed record Placement(CutinType Type, Vector3 Position, float Scale = 1);
}
