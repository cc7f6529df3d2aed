namespace VkoUI;

/// <summary>A thumbnail with a count in its corner.</summary>
public sealed partial class XIUIThumbnailAmount : XIUICustomBase
{
    [Part] public readonly XIUIThumbnail reward;
    [Part<int>] public readonly XIUIText amount;

    public override void OnSet()
    {
        // Stamina has its amount in the picture.
        amount.Object.ActiveSelf = entity.amount > 0;
    }
}
