namespace VkoUI;

/// <summary>The medal of an achievement by itself. A golden one shines.</summary>
public sealed class QuestResultAchievementTitleFront : Component
{
    [Field] private readonly XIUIImageChanger _icon = null!;

    public void Show(int iconNumber, bool isGold)
    {
        _icon.Set(iconNumber);
        if (isGold) this.PlayClip("Gold");
    }
}

/// <summary>An option of a piece of equipment, with its name from the document. A high one stands out.</summary>
public sealed class QuestResultEquipmentOption : Component
{
    [Field] private readonly XIUITextExtends _label = null!, _value = null!;

    public void SetNormal(string value) => Show(value, XIUITextExtends.ColorType.DEFAULT);
    public void SetHighlight(string value) => Show(value, XIUITextExtends.ColorType.EXTRA);

    private void Show(string value, XIUITextExtends.ColorType color)
    {
        _value.Set(value);
        _label.SetColor(color);
        _value.SetColor(color);
    }
}
