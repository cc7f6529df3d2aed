namespace Tarnel;

/// <summary>A line of the table browser: a name, a value, and what a click on it does.</summary>
public sealed class TableLine : Button
{
    [Field] private readonly TextLabel _key = null!;
    [Field] private readonly TextLabel _value = null!;
    [Field] private readonly SceneObject _link = null!;

    public void Show(string key, string value, Action? click, bool isLink = false)
    {
        (Object.Name, _key.Text, _value.Text) = (key, key, value);
        (Interactable, _link.ActiveSelf) = (click is not null, isLink);
        Clicked += click;
    }
}
