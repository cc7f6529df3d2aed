namespace Tarnel.Battle;

/// <summary>Steps a unit's trees, after the unit's own step and only while its time runs.</summary>
[UpdateOrder(10)]
public sealed class BehaviourTreeUpdater : Component, IUpdate
{
    private const int MostChangesInAFrame = 3;

    public List<BehaviourTree> BehaviourTrees { get; } = [];
    public bool UpdateEnable { get; set; } = true;

    private UnitController Unit => field ??= Get<UnitController>()!;

    public BehaviourTree? Add(string name, TreeTemplate? template)
    {
        if (template is null) return null;
        BehaviourTrees.Add(new SceneObject(name, Object).Add<BehaviourTree>(tree => tree.Source = template));
        return BehaviourTrees[^1];
    }

    public void Update()
    {
        if (!UpdateEnable || Object.Clock.Rate <= 0 || BehaviourTrees is not [.., var states]) return;
        for (var i = 0; i < BehaviourTrees.Count - 1; i++) BehaviourTrees[i].Step();
        // A state that ends hands over at once: a frame between two states would refuse every command.
        for (var i = 0; i < MostChangesInAFrame; i++)
        {
            var before = Unit.UnitState;
            states.Step();
            if (Unit.UnitState == before) return;
        }
    }
}
