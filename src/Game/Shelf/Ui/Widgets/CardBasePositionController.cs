namespace VkoUI;

/// <summary>For a scene in which a card is laid out: keeps its base and its view where the fields say.</summary>
public sealed class CardBasePositionController : Component, IUpdate
{
    private SceneObject? _base, _cardView;

    [Field] public Vector3 BasePosition { get; set; }
    [Field] public float BaseScale { get; set; } = 1;
    [Field] public float ViewScale { get; set; } = 0.8f;

    /// <summary>The next frame reads place and scale from the card anew.</summary>
    public void ResetBaseTransform() => _base = null;

    public void SaveCardEffectManager()
    {
        if (_base is not null) return;
        var card = Object.Parent?.Parent?.Parent?.GetBelow<CardEffectManager>().FirstOrDefault();
        if ((_base = card?.Object.Children.FirstOrDefault()) is null) return;
        (BasePosition, BaseScale) = (_base.Transform.LocalPosition, _base.Transform.LocalScale.X);
    }

    public void Update()
    {
        _cardView ??= Object.GetAbove<Canvas>()?.Object.Find("Card");
        _cardView?.Transform.LocalScale = new Vector3(ViewScale);
        SaveCardEffectManager();
        _base?.Transform.LocalPosition = BasePosition;
        _base?.Transform.LocalScale = new Vector3(BaseScale);
    }
}

/// <summary>Keeps the guide that is laid over such a card at its scale.</summary>
public sealed class CardGuideScaleController : Component, IUpdate
{
    [Field] public float Scale { get; set; } = 1;

    public void Update() => Transform.LocalScale = new Vector3(Scale);
}
