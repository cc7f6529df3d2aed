namespace VkoUI;

public static class ActionEntityFactory
{
    public static XIUIButton.ActionEntity Create(
        Action? onClick = null, Action? onDown = null, Action? onUp = null, Action? onLongTap = null,
        Action? onLongTapEnd = null, Action? onRepeat = null) => new(onClick)
    {
        onDown = onDown, onUp = onUp, onLongTap = onLongTap, onLongTapEnd = onLongTapEnd, onRepeat = onRepeat,
    };
}
