/*
 * Controls one DebugDrawTriggers that shows the volumes of a battle, from a switch and from the
 * overlay. No field holds it: Drawn looks it up by the name of its scene object and creates it if
 * there is none, so both ways change the same settings.
 */
using Tarnel.Engine.Driving;

namespace Tarnel;

/// <summary>Shows the boxes, aims and reaches of a battle, each kind in its colour.</summary>
internal static class BattleVolumes
{
    /// <summary>
    /// Reading this can create the object. The name tells it apart from other components of this
    /// type in the scenes.
    /// </summary>
    private static DebugDrawTriggers Drawn =>
        World.Current.Scenes.All<DebugDrawTriggers>().FirstOrDefault(drawn => drawn.Object.Name == nameof(BattleVolumes))
        ?? Create();

    public static void Offer(DriveSwitches switches) =>
        switches.Add("Volumes", isOn => Drawn.IsActive = isOn != 0);

    public static void Draw(Gui gui)
    {
        // Read once, as each access searches the scenes.
        var drawn = Drawn;
        drawn.IsActive = gui.Toggle("Volumes", drawn.IsActive);
        // The toggles for the kinds appear only while the whole display is on.
        if (!drawn.IsActive) return;
        using (gui.Row("volumes"))
        {
            drawn.UseAttack = gui.Toggle("Attacks", drawn.UseAttack);
            drawn.UseDamage = gui.Toggle("Damage", drawn.UseDamage);
            drawn.UseCollision = gui.Toggle("Bodies", drawn.UseCollision);
            drawn.UseEfficacy = gui.Toggle("Efficacies", drawn.UseEfficacy);
        }
        using (gui.Row("aims"))
        {
            drawn.UsePreDiction = gui.Toggle("Predictions", drawn.UsePreDiction);
            drawn.UseDirection = gui.Toggle("Directions", drawn.UseDirection);
            drawn.UseTarget = gui.Toggle("Target", drawn.UseTarget);
            drawn.UseSwitchSpecialRange = gui.Toggle("Switch special", drawn.UseSwitchSpecialRange);
        }
    }

    private static DebugDrawTriggers Create()
    {
        var lasting = new SceneObject(nameof(BattleVolumes));
        lasting.Add<DontDestroyObject>();
        // Bodies, directions and the switch special range are not turned on here, but get their
        // colours for when they are toggled.
        return lasting.Add(new DebugDrawTriggers
        {
            UseAttack = true, UseDamage = true, UseEfficacy = true, UsePreDiction = true, UseTarget = true,
            AttackColliderColor = Color.FromBytes(236, 92, 60, 110),
            DamageColliderColor = Color.FromBytes(74, 144, 226, 90),
            CollisionColliderColor = Color.FromBytes(160, 160, 160, 90),
            EfficacyColliderColor = Color.FromBytes(96, 200, 120, 80),
            PreDictionColor = Color.FromBytes(180, 90, 220, 120),
            DirectionColor = Color.FromBytes(244, 200, 110),
            TargetColor = Color.FromBytes(244, 200, 110, 60),
            TargetLockedColor = Color.FromBytes(240, 110, 86, 80),
            SwitchSpecialRangeColor = Color.FromBytes(240, 230, 200, 50),
        });
    }
}
