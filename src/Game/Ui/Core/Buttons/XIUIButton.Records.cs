namespace VkoUI;

public partial class XIUIButton
{
    /// <summary>What a button does. The button takes the actions that the record has when it is set.</summary>
    public class ActionEntity(Action? onClick = null)
    {
        public Action? onClick = onClick;
        public Action? onDown;
        public Action? onUp;
        public Action? onExit;
        public Action? onLongTap;
        public Action? onLongTapEnd;
        public Action? onRepeat;
    }

    /// <summary>The same as events: what is added with += after the button has been set is heard too.</summary>
    public sealed class Entity(Action? onClick = null) : ActionEntity(onClick)
    {
        /// <summary>Actions that raise the events as they are then.</summary>
        internal ActionEntity Relay => field ??= new ActionEntity(() => this.onClick?.Invoke())
        {
            onDown = () => onDown?.Invoke(),
            onUp = () => onUp?.Invoke(),
            onExit = () => onExit?.Invoke(),
        };
    }
}
