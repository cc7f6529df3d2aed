using Tarnel.Engine.Figures;

namespace Tarnel.Battle;

/// <summary>A marker for laying out a stage: green while its collider touches something, else red.</summary>
public sealed class NavMeshHitChecker : Component, ITriggerEnter, ITriggerExit
{
    [Field] public Model? TargetRenderer { get; set; }

    public void ChangeStatusColor(bool isSafe)
    {
        TargetRenderer?.Color = isSafe ? new Color(0, 1, 0) : new Color(1, 0, 0);
        TargetRenderer?.Alpha = 0.5f;
    }

    public void OnTriggerEnter(Collider other) => ChangeStatusColor(true);
    public void OnTriggerExit(Collider other) => ChangeStatusColor(false);

    protected override void OnCreate() => ChangeStatusColor(false);
}
