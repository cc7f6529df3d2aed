namespace VkoUI;

/// <summary>The two heroes side by side; the chosen one steps into the light.</summary>
public sealed partial class UIGenderSelectView : UIClassBase
{
    public enum Gender { MALE, FEMALE }

    [Part] public readonly XIUILoadSceneObjectRender man, woman;
    [Part] public readonly XIUIButton maleButton, femaleButton;
    [Part] public readonly XIUIButtonExtends okButton;
    [Field] private readonly Tarnel.Engine.Clips.ClipPlayer _pair;

    public Gender SelectedGender { get; private set; }

    public override void OnSet()
    {
        maleButton.Set(new(() => SelectGender(Gender.MALE)));
        femaleButton.Set(new(() => SelectGender(Gender.FEMALE)));
        QuietChosen();
    }

    public void SelectGender(Gender gender)
    {
        if (gender == SelectedGender) return;
        SelectedGender = gender;
        QuietChosen();
        _pair.Play(gender == Gender.MALE ? "LeftSwitch" : "RightSwitch");
        (gender == Gender.MALE ? man : woman).InvokeCompleteAction();
    }

    /// <summary>Only a click that chooses sounds.</summary>
    private void QuietChosen() => (maleButton.button.playSe, femaleButton.button.playSe) =
        (SelectedGender != Gender.MALE, SelectedGender != Gender.FEMALE);
}
