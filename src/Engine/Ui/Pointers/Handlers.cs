namespace Tarnel.Engine.Ui;

/// <summary>Finds and calls the components that handle an event.</summary>
internal static class Handlers
{
    /// <summary>The nearest object, from this one upwards, that handles events of that kind.</summary>
    public static SceneObject? Find<T>(SceneObject? from) where T : class
    {
        for (var at = from; at is not null; at = at.Parent)
        {
            if (Has<T>(at)) return at;
        }
        return null;
    }

    public static bool Has<T>(SceneObject target) where T : class
    {
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is T && components[i].IsRunning) return true;
        }
        return false;
    }

    public static void Call<T, TEvent>(SceneObject? target, TEvent e, Action<T, TEvent> call) where T : class
    {
        if (!target.Exists()) return;
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (component is not T handler || !component.IsRunning) continue;
            try
            {
                call(handler, e);
            }
            catch (Exception exception)
            {
                target.World.Report(component, typeof(T).Name[1..], exception);
            }
        }
    }
}
