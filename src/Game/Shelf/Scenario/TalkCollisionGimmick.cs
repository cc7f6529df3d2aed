namespace Tarnel.Fadv;

/// <summary>Notes when the player comes within talking distance, and leaves it.</summary>
public sealed class TalkCollisionGimmick : CollisionGimmick
{
    protected override void OnGimmickEnter(SceneObject actor)
    {
        base.OnGimmickEnter(actor);
        DefaultLogger.Log("会話範囲内に入った " + Object.Name);
    }

    protected override void OnGimmickExit(SceneObject actor)
    {
        base.OnGimmickExit(actor);
        DefaultLogger.Log("会話範囲外に出た " + Object.Name);
    }
}
