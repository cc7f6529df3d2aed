namespace Tarnel.Battle;

/// <summary>Gives things that drift one speed, which a clip may move: a current that swells and ebbs.</summary>
public sealed class TranslationObjectSpeedController : Component, IUpdate
{
    [Field] private readonly List<TranslationObject> _targets = [];

    /// <summary>Metres a frame.</summary>
    [Field] public float Speed { get; set; }

    public void Update()
    {
        foreach (var target in _targets) target.speed = Speed;
    }
}
