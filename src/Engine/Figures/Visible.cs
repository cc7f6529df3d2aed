using Tarnel.Engine.Effects;
using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Figures;

/// <summary>Something in space that cameras see, by the layer of its object.</summary>
public abstract class Visible : Component
{
    /// <summary>The one that it is a part of.</summary>
    internal Effect? Effect { get; private set; }

    /// <summary>What its effect and the models around it multiply its colours by.</summary>
    internal Color Shown => Object.GetAbove<Model>() is { } model && Look.Of(model) is var look
        ? new Color(look.Tint.X, look.Tint.Y, look.Tint.Z, look.Alpha)
            * (Effect == model.Effect ? Color.White : EffectColor)
        : EffectColor;

    internal Color EffectColor => Effect?.Shown ?? Color.White;

    protected override void OnEnable()
    {
        Effect = Object.GetAbove<Effect>();
        World.Cameras.Visibles.Add(this);
    }

    protected override void OnDisable() => World.Cameras.Visibles.Remove(this);

    /// <param name="booth">The one that the camera stands in.</param>
    internal bool IsSeenBy(Camera camera, Booth? booth) =>
        camera.Sees(Object.Layer) && Object.GetAbove<Booth>() == booth;
}

/// <summary>
/// A place of its own: the cameras below it see only what is below it, and no other camera sees that.
/// </summary>
public sealed class Booth : Component;
