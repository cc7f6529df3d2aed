/*
 * Leads the player from the list of episodes, or from home, over the parties to the forge, and
 * explains equipment on the way. The handlers decide by IsMatch whether their view takes part; the
 * states each bring a lesson with its own script. Both sides share the key TutorialUI_equipment,
 * and the two handlers at which a walk can begin also pass the name "TutorialEquipment".
 */
using static Tarnel.MasterTutorialIds;
using static Tarnel.TutorialEventKey;

namespace Tarnel;

// Putting on what one has found, and the forge that makes it better.

public sealed class TutorialUIHandlerEquipmentQuest()
    : TutorialScreenHandler<UIQuestEpisodeView>(TutorialUI_equipment, "TutorialEquipment")
{
    public override bool IsMatch => IsEarned(DoneTutorialEquipmentStandby, DoneTutorialEquipmentStart);
}

public sealed class TutorialUIHandlerEquipmentHome()
    : TutorialScreenHandler<UIHomeView>(TutorialUI_equipment, "TutorialEquipment")
{
    /// <summary>
    /// The first half takes up a walk that has begun but not come to Change; the second lets one
    /// begin here, on the same terms as at the episodes.
    /// </summary>
    public override bool IsMatch => IsDue(DoneTutorialEquipmentStart, until: DoneTutorialEquipmentChange)
        || IsEarned(DoneTutorialEquipmentStandby, DoneTutorialEquipmentStart);
}

public abstract class EquipmentHandler<TView>() : TutorialScreenHandler<TView>(TutorialUI_equipment)
    where TView : UIClassBase
{
    /// <summary>
    /// Lasts until Refine, not just until Change, the target of the shared lesson: the forge's turn
    /// comes after Change has been opened.
    /// </summary>
    public override bool IsMatch => IsDue(DoneTutorialEquipmentHome, until: DoneTutorialEquipmentRefine);
}

public sealed class TutorialUIHandlerEquipmentFormationTop : EquipmentHandler<UIFormationTopView>;
public sealed class TutorialUIHandlerEquipmentPartyFormation : EquipmentHandler<UIPartyFormationView>;
public sealed class TutorialUIHandlerEquipmentCharacterEquipment : EquipmentHandler<UIEquipmentChangeCollectionView>;
public sealed class TutorialUIHandlerEquipmentChange : EquipmentHandler<UICharacterDetailsView>;
public sealed class TutorialUIHandlerEquipmentRefine : EquipmentHandler<UIBlacksmithEquipmentModal>;

file static class Equipment
{
    public static TutorialLesson Lesson(string script) => new(DoneTutorialEquipmentChange, TutorialUI_equipment, script,
        DoneTutorialEquipmentStart, DoneTutorialEquipmentHome);
}

public sealed class TutorialEquipmentQuest() : TutorialEveryTimeBaseState(
    Equipment.Lesson("tutorial_equipment_quest") with { Target = DoneTutorialEquipmentStart })
{
    /// <summary>Also where the tutorial begins at home.</summary>
    protected override bool IsPassed => base.IsPassed || !_screens.IsLatest<UIQuestEpisodeView>();
}

public sealed class TutorialEquipmentHome() : TutorialEveryTimeBaseState(Equipment.Lesson("tutorial_equipment_home"));

/// <summary>For a way that leads over the hub; the shipped one goes from home to the parties.</summary>
public sealed class TutorialEquipmentFormationTop()
    : TutorialEveryTimeBaseState(Equipment.Lesson("tutorial_equipment_formation_top"));

public sealed class TutorialEquipmentPartyFormation()
    : TutorialEveryTimeBaseState(Equipment.Lesson("tutorial_equipment_party_formation"));

public sealed class TutorialEquipmentCharacterEquipment()
    : TutorialEveryTimeBaseState(Equipment.Lesson("tutorial_equipment_character_equipment"));

public sealed class TutorialEquipmentChange()
    : TutorialEveryTimeBaseState(Equipment.Lesson("tutorial_equipment_change"))
{
    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        await base.PrepareLuaUIScriptAsync(visit);
        // Must stay behind the await: if that throws, as on a cancelled visit, Change is not
        // opened here.
        OpenFeature(DoneTutorialEquipmentChange);
    }
}

/// <summary>
/// Keeps the shared key and openings but aims at Refine, since Change belongs to the step before.
/// Finished also names End, from which the event tutorial counts as due at home.
/// </summary>
public sealed class TutorialEquipmentRefine() : TutorialEveryTimeBaseState(
    Equipment.Lesson("tutorial_equipment_refine") with
    {
        Target = DoneTutorialEquipmentRefine,
        Help = DoneTutorialEquipmentRefine,
        Finished = [DoneTutorialEquipmentRefine, DoneTutorialEquipmentEnd],
    });
