/*
 * Compares the model's Enabled with the state noted last. When other code has switched it, the new
 * state is noted, the model is kept enabled so that the fade can be seen, and the wanted state is
 * set at the end.
 */
using Tarnel.Engine.Figures;

namespace Tarnel;

/// <summary>Turns each switching of the model on its object into a fade.</summary>
public sealed class VisibleFader : MeshFader, ILateUpdate
{
    private bool _isDisplayed;

    [Field] public float fadeDuration { get; set; } = 0.16f;

    public void LateUpdate()
    {
        // During a fade Enabled is held at true and doesn't tell what is wanted.
        if (IsFading() || Get<Model>() is not { } model || model.Enabled == _isDisplayed) return;
        (_isDisplayed, model.Enabled) = (model.Enabled, true);
        finished = () => model.Enabled = _isDisplayed;
        StartFade(_isDisplayed ? 1 : 0, fadeDuration, autoActive: false);
    }

    protected override void OnStart() => SetCurrentValue((_isDisplayed = Get<Model>()?.Enabled == true) ? 1 : 0);
}
