namespace Tarnel;

/// <summary>Keeps its object when another scene is opened.</summary>
public sealed class DontDestroyObject : Component
{
    protected override void OnCreate() => Object.MoveTo(World.Scenes.Lasting);
}
