using Tarnel.Engine.Figures;

namespace Tarnel.Engine.Graphics;

/// <summary>The look of a model together with that of the models around it.</summary>
internal readonly record struct Look(
    Vector4 Overlay, Vector4 Tint, Vector4 Rim, Vector4 Emission, float Alpha, float Grey)
{
    public bool CastsShadow { get; init; }
    public bool IsWireframe { get; init; }

    /// <summary>The colour of the line round what is hidden of it.</summary>
    public Vector4 Through { get; init; }

    /// <summary>Whether it is drawn after such lines, and covers them.</summary>
    public bool IsDense { get; init; }

    /// <summary>Whether it leaves all colours as they are.</summary>
    public bool IsPlain =>
        Overlay.W == 0 && Tint == Vector4.One && Rim + Emission == default && (Alpha, Grey) == (1, 0);

    public static Look Of(Model model)
    {
        var own = new Look(
            model.Color.AsVector(), model.Tint.AsVector(), model.Rim.AsVector() * model.Rim.A,
            model.Emission.AsVector() * model.Emission.A, model.Alpha, model.Grey)
        {
            CastsShadow = model.CastsShadow, IsWireframe = model.IsWireframe, Through = model.Through.AsVector(),
            IsDense = model.IsDense || model.Through.A > 0,
        };
        var outer = model.Object.Parent?.GetAbove<Model>();
        if (model.Effect != outer?.Effect)
        {
            own = own with { Tint = own.Tint * model.EffectColor.AsVector(), Alpha = own.Alpha * model.EffectColor.A };
        }
        if (outer is null) return own;
        var around = Of(outer);
        return new Look(
            own.Overlay.W > around.Overlay.W ? own.Overlay : around.Overlay,
            own.Tint * around.Tint, own.Rim + around.Rim,
            own.Emission + around.Emission, own.Alpha * around.Alpha, MathF.Max(own.Grey, around.Grey))
        {
            CastsShadow = own.CastsShadow && around.CastsShadow,
            IsWireframe = own.IsWireframe || around.IsWireframe,
            Through = own.Through.W > around.Through.W ? own.Through : around.Through,
            IsDense = own.IsDense || around.IsDense,
        };
    }
}
