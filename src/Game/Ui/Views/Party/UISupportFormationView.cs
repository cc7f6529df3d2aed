/*
 * Shows the places of the support party and turns their panels with one button. Each member draws
 * its blank signs from its record and keeps its own panel in the base class.
 */
namespace VkoUI;

/// <summary>Whom the player lends to others: one of any element, and one of each.</summary>
public sealed partial class UISupportFormationView : UIClassBase
{
    [Part] public readonly XIUISupportMember all, earth, wind, water, fire, dark, light, moon, wood;
    [Field] public readonly XIUIButtonExtends toggleButton;

    protected override void OnFirstSet() => toggleButton.OnClick = () =>
    {
        // Finds the members by walking the objects under the view, so it needs no list of the
        // parts.
        foreach (var member in Object.GetBelow<XIUISupportMember>()) member.OnChangeStatusDisplay();
    };
}

public sealed partial class XIUISupportMember : XIUIMemberBase
{
    [Field] private readonly SceneObject _memoryGemBlankImage;

    public override void OnSet()
    {
        base.OnSet();
        _memoryGemBlankImage.ActiveSelf = entity.isMemoryGemBlank;
    }

    public void OnChangeStatusDisplay()
    {
        // A blank place is passed over and keeps its panel, while the filled ones go on from
        // character to equipment to status.
        if (!entity.isBlank) ChangeDisplayPanel();
    }

    public new partial class Entity
    {
        public string characterId = "", memoryGemId = "";
    }
}
