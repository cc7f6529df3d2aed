namespace Tarnel.Engine.Ui;

public enum ControlState { Normal, Over, Pressed, Disabled, Selected }

/// <summary>Something to operate. It knows its state; clips and tints follow that.</summary>
public abstract class Control : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    private bool _interactable = true;
    private bool _selected;
    private int _pointersOver;
    private bool _pressed;

    /// <summary>Whether it reacts; it still takes touches.</summary>
    [Field]
    public bool Interactable
    {
        get => _interactable;
        set
        {
            _interactable = value;
            RefreshState();
        }
    }

    [Field]
    public bool Selected
    {
        get => _selected;
        set
        {
            _selected = value;
            RefreshState();
        }
    }

    public ControlState State { get; private set; }

    public event Action<ControlState>? StateChanged;

    /// <summary>Whether it reacts and no group above forbids it.</summary>
    public bool CanOperate
    {
        get
        {
            if (!_interactable) return false;
            for (var at = Object; at is not null; at = at.Parent)
            {
                if (at.Get<CanvasGroup>() is not { Enabled: true } group) continue;
                if (!group.Interactable) return false;
                if (group.IgnoresParents) break;
            }
            return true;
        }
    }

    public virtual void OnPointerEnter(PointerEvent e)
    {
        _pointersOver++;
        RefreshState();
    }

    public virtual void OnPointerExit(PointerEvent e)
    {
        _pointersOver = Math.Max(0, _pointersOver - 1);
        RefreshState();
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        _pressed = true;
        RefreshState();
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        _pressed = false;
        RefreshState();
    }

    protected override void OnEnable() => RefreshState();

    protected override void OnDisable()
    {
        // What was going on ends here: no pointer event reaches what is hidden.
        _pointersOver = 0;
        _pressed = false;
        RefreshState();
    }

    internal void RefreshState()
    {
        var state = this switch
        {
            { Object: not null, CanOperate: false } => ControlState.Disabled,
            { _pressed: true, _pointersOver: > 0 } => ControlState.Pressed,
            { _selected: true } => ControlState.Selected,
            { _pointersOver: > 0 } => ControlState.Over,
            _ => ControlState.Normal,
        };
        if (state == State) return;
        State = state;
        StateChanged?.Invoke(state);
    }
}
