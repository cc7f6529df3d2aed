namespace VkoUI;

/// <summary>A view in a modal window.</summary>
public abstract partial class UIModalBase : UIClassBase
{
    [Part] public readonly XIUIModalWindow modal;
}
