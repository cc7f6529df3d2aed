/*
 * Shows a tip with a made-up progress bar that gains one per cent in each frame. Update raises the
 * entity's value, writes the matching MB text and calls SetProgressBar; OnSet lays out the view
 * with or without the bar.
 */
namespace VkoUI;

/// <summary>A tip to read during a long wait. Its bar counts frames, not bytes.</summary>
public sealed partial class UILoadingLong : LoadingView, IUpdate
{
    private const float LABEL_CONTAINER_CENTER_X = -20;
    private const float Whole = 100;

    /// <summary>
    /// The bar's own gauge, with a maximum of 100, because the entity's maximum is in MB while its
    /// value is in per cent.
    /// </summary>
    private readonly DefaultGageDataComponent.Entity _share = new() { max = Whole };

    [Part] private readonly XIUIText title, details;
    [Part] private readonly XIUIGage progressBar;
    [Part] private readonly XIUIText progressStatus;

    [Field] private readonly RectTransform _labelContainer, _labelContainerPosition;
    [Field] private readonly SceneObject _tip;

    public override void OnSet()
    {
        base.OnSet();
        progressBar.Object.ActiveSelf = progressStatus.Object.ActiveSelf = entity.useProgress;
        // Without a bar the labels move to the fixed centre position.
        var x = entity.useProgress ? _labelContainerPosition.AnchoredPosition.X : LABEL_CONTAINER_CENTER_X;
        _labelContainer.AnchoredPosition = _labelContainer.AnchoredPosition with { X = x };
        SetTips();
        SetProgressBar();
    }

    public void SetTips()
    {
        _tip.ActiveSelf = !string.IsNullOrEmpty(entity.title + entity.details);
        title.Set(entity.title);
        details.Set(entity.details);
    }

    public void SetProgressBar()
    {
        _share.value = entity.progressBar.value;
        progressBar.Set(_share);
        progressStatus.Set(entity.progressStatus);
    }

    void IUpdate.Update()
    {
        if (!HasEntity || !entity.useProgress) return;
        var gauge = entity.progressBar;
        // Stops the count at 100 by clearing the flag. The bar stays visible until the next OnSet
        // reads it.
        entity.useProgress = gauge.value < Whole;
        if (!entity.useProgress) return;
        gauge.value++;
        // With a maximum of 250 and a value of 40 it reads 100.00MB/250.00MB.
        entity.progressStatus =
            string.Create(Wording.Culture, $"{gauge.max * gauge.value / Whole:f2}MB/{gauge.max:f2}MB");
        SetProgressBar();
    }

    public partial class Entity
    {
        /// <summary>Its value is in per cent, its maximum the whole in MB.</summary>
        public DefaultGageDataComponent.Entity progressBar = new() { value = 0 };

        public bool useProgress = true;
    }
}
