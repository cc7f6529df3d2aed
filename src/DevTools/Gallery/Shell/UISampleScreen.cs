namespace VkoUI;

/// <summary>A screen of a picture, a title and some buttons.</summary>
public sealed partial class UISampleScreen : UIClassBase
{
    [Part] public readonly XIUIText status;
    [Part] private readonly XIUIText title;
    [Part] private readonly XIUILoadAssetImage picture;
    [Part] private readonly XIUISampleChoices choices;

    /// <summary>For drives, each button is named by the first word on it.</summary>
    public void Show(string heading, string background, params (string Label, Action Run)[] actions)
    {
        Initialize(new Entity
        {
            title = heading,
            picture = background,
            choices = [.. actions.Select(a => new XIUICommonButton.Entity { label = a.Label, onClick = a.Run })],
        });
        foreach (var button in choices.list) button.Object.Name = button.entity.label!.Split(' ')[0];
    }
}

public sealed class XIUISampleChoices : XIUIDataListBase<XIUICommonButton, XIUICommonButton.Entity>;
