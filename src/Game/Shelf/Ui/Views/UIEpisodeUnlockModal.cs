namespace VkoUI;

/// <summary>Asks whether an item is to be spent on opening an episode.</summary>
public sealed partial class UIEpisodeUnlockModal : UIModalBase
{
    [Part] public readonly XIUITextExtends beforeAmount, afterAmount, text;
    [Part] public readonly XIUIButtonExtends okButton, cancelButton;

    public override void OnSet() => okButton.isLock = !entity.canUnlock;

    public partial class Entity
    {
        public bool canUnlock;
    }
}
