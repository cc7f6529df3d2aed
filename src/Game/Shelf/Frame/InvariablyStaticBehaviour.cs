/*
 * Gives a component type an instance that is found or made on demand. Instance asks the shared
 * slot first, then adds the component to the holder's object, which is itself made when absent and
 * moved to the lasting scene. DestroyInstance takes the component down and marks it as dismissed.
 */
namespace Tarnel;

/// <summary>A lasting component that is there whenever it is asked for, until the game closes.</summary>
public abstract class InvariablyStaticBehaviour<T> : InvariablyStaticBehaviourBase<T>
    where T : InvariablyStaticBehaviour<T>, new()
{
    public static T? Instance => Own.Find() ?? InvariablyStaticBehaviourHolder.Instance?.Object.Add<T>();

    public static bool HasInstance => Own.Instance.Exists();

    public static void DestroyInstance()
    {
        var slot = Own;
        if (!slot.Instance.Exists()) return;
        // Find passes over this one, which would otherwise be found again in the same frame.
        slot.Dismissed = slot.Instance;
        // Counts it out at once, so that a successor made in this frame isn't reported as a second
        // one.
        slot.Instance.Dispose();
        // On the shared holder only the component goes; destroying the object would take the other
        // lasting components along.
        if (slot.Instance.Get<InvariablyStaticBehaviourHolder>() is null) slot.Instance.Object.Destroy();
        else slot.Instance.Destroy();
        slot.Instance = null;
    }
}

/// <summary>Carries the lasting components.</summary>
public sealed class InvariablyStaticBehaviourHolder : InvariablyStaticBehaviourBase<InvariablyStaticBehaviourHolder>
{
    /// <summary>Null only while the game closes.</summary>
    public static InvariablyStaticBehaviourHolder? Instance
    {
        get
        {
            if (Own.Find() is { } holder) return holder;
            return World.Current.IsClosing
                ? null
                : new SceneObject(nameof(InvariablyStaticBehaviourHolder)).Add<InvariablyStaticBehaviourHolder>();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Object.MoveTo(World.Scenes.Lasting);
    }
}
