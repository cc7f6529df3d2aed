namespace VkoUI;

// Beside a story stands the episode's memory gem, beside a battle its enemies.
public sealed partial class UIQuestSelectionView
{
    public enum ChapterPreviewType { NONE, MEMORY_GEM, UNIT_PREVIEW }

    /// <summary>
    /// Where the enemies stand, by their number: the first in front, and wings below the buttons of an event.
    /// </summary>
    private static readonly Vector2[][] Places =
    [
        [],
        [new(0, 0)],
        [new(-150, -55), new(150, -15)],
        [new(0, -65), new(-250, -15), new(250, -15)],
        [new(-110, -70), new(190, -70), new(-280, -10), new(60, 35)],
        [new(0, -75), new(-280, -50), new(280, -50), new(-150, 35), new(150, 35)],
    ];

    [Field] private readonly ClipPlayer _memoryGemPanel, _enemyPanel, _unitPreview;
    [Field] private readonly XIUILoadSceneObjectRender[] _unitPreviews = [];

    /// <summary>
    /// Metres from the middle of a preview to its top: small creatures are seen from nearer than bosses.
    /// </summary>
    [Field] private readonly float _creatureSize = 1, _bossSize = 2;

    public ChapterPreviewType PreviewType { get; private set; }

    public void ShowPreview() => ShowPreviewOf(Focused);

    /// <summary>The enemies step back while the list moves.</summary>
    public void HideEnemyPreviewObjects() => _unitPreview.Play("Out");

    /// <param name="bossScale">For one that stands alone as a boss.</param>
    public void SetEnemyPreviewObjects(string[] assetPaths, float? bossScale = null)
    {
        var places = Places[Math.Min(assetPaths.Length, _unitPreviews.Length)];
        // Later nodes are drawn over earlier ones.
        foreach (var (i, preview) in Enumerable.Reverse(_unitPreviews).Index())
        {
            preview.Object.ActiveSelf = i < places.Length;
            preview.Set("");
            if (i >= places.Length) continue;
            preview.Object.Rect.AnchoredPosition = places[i];
            preview.Object.Rect.Size = bossScale is null ? new(420, 520) : new(820, 560);
            preview.orthographicSize = bossScale is { } scale ? _bossSize / scale : _creatureSize;
            preview.Set(assetPaths[i]);
        }
        _unitPreview.Play("In");
    }

    private void ShowPreviewOf(XIUIQuestCell.Entity? cell)
    {
        var type = cell is null || entity.eventType == UIQuestConstant.EventType.RANKING_EVENT ? ChapterPreviewType.NONE
            : entity.isMemoryGemReleased || cell.IsStory ? ChapterPreviewType.MEMORY_GEM
            : ChapterPreviewType.UNIT_PREVIEW;
        if (type == PreviewType) return;
        PanelOf(PreviewType)?.Play("Out");
        PanelOf(PreviewType = type)?.Play("In");
    }

    private void HidePanelsAtOnce()
    {
        PreviewType = ChapterPreviewType.NONE;
        _memoryGemPanel.Play("Default");
        _enemyPanel.Play("Default");
    }

    private ClipPlayer? PanelOf(ChapterPreviewType type) => type switch
    {
        ChapterPreviewType.MEMORY_GEM => _memoryGemPanel,
        ChapterPreviewType.UNIT_PREVIEW => _enemyPanel,
        _ => null,
    };
}
