/*
 * Draws a chapter's map by shifting the stage image under the player's mark and placing boss,
 * treasure and goddess icons on it. SetCurrentStage finds the chapter's setting and sets the
 * image; Draw runs from the image's completion callback, as it works with the image's size. Each
 * Draw first removes the icons it made before and puts the mark back, so it can be repeated for
 * another stage.
 */
namespace Tarnel;

/// <summary>The map of an exploration, moved so that the present stage lies under the player's mark.</summary>
public sealed class UIMiniMap : Component, INeedsParts
{
    [Field] private readonly MiniMapSetting _minimapSetting = new();
    [Field] private readonly TreasureChestLabelSetting _treasureChestLabelSetting = new();
    [Field] private readonly Sprite? _treasureSprite = null, _openedTreasureSprite = null, _goddessSprite = null;
    [Field] private readonly XIUILoadAssetImage _stageObject = null!;
    [Field] private readonly RectTransform _playerTransform = null!, _bossTransform = null!;

    private readonly List<SceneObject> _icons = [];
    private Vector2? _home;

    /// <summary>A chapter without a map hides it. The same one serves all stages of a quest, and a retry.</summary>
    public void SetCurrentStage(
        long questChapterId, int stageIndex, QuestChapterDifficulty difficulty, IReadOnlyList<ObstacleInfo> obstacles)
    {
        if (_minimapSetting.Find(questChapterId) is not { } map)
        {
            Object.ActiveSelf = false;
            return;
        }
        // Set before the image is requested, so that one which completes at once is drawn too. It
        // replaces the callback of an earlier call, along with the stage and obstacles that one
        // captured.
        _stageObject.onComplete = () => Draw(map, stageIndex, difficulty, obstacles);
        _stageObject.Set(map.questInfo.stageImagePath);
    }

    /// <summary>Whether the chests of a place have been met, and all of those opened.</summary>
    public bool IsAcquiredCheck(
        MiniMapSetting.TreasureInfo treasure, QuestChapterDifficulty difficulty, IReadOnlyList<ObstacleInfo> obstacles)
    {
        var (normal, hard, veryHard) = (treasure.normalLabelList, treasure.hardLabelList, treasure.veryHardLabelList);
        // All three lists must be filled and equally long, whichever difficulty is asked for:
        // counts of 2, 2 and 1 give false even for Normal.
        if (normal.Count != hard.Count || normal.Count != veryHard.Count || normal.Count == 0)
        {
            Log.Warning(normal.Count + hard.Count + veryHard.Count == 0 ? "データが入力されていません"
                : $"入力されているリストの数が違います: normal: {normal.Count}, hard: {hard.Count}veryHard: {veryHard.Count}");
            return false;
        }
        var labels = difficulty switch
        {
            QuestChapterDifficulty.Normal => normal,
            QuestChapterDifficulty.Hard => hard,
            QuestChapterDifficulty.VeryHard => veryHard,
            _ => [],
        };
        var ids = labels.Select(label => $"TreasureChest_{_treasureChestLabelSetting.GetTreasureChestId(label)}");
        var chests = obstacles.Where(obstacle => ids.Contains(obstacle.uniqueId)).ToList();
        // TrueForAll is true for an empty list, so the count keeps a place closed when none of its
        // chests is among the obstacles.
        return chests.Count > 0 && chests.TrueForAll(chest => chest.status == ObstacleStatus.Dead);
    }

    private void Draw(
        MiniMapSetting.StageSetting map, int stageIndex, QuestChapterDifficulty difficulty,
        IReadOnlyList<ObstacleInfo> obstacles)
    {
        foreach (var icon in _icons) icon.DestroyNow();
        _icons.Clear();
        // The first Draw stores the mark's position and later ones restore it, which undoes the
        // shifts made by Place.
        _playerTransform.AnchoredPosition = _home ??= _playerTransform.AnchoredPosition;
        var (stage, half) = (_stageObject.Object.Rect, _playerTransform.Size / 2);
        stage.AnchoredPosition = stage.Size / 2;
        // An image of 400 by 200 starts at (200, 100). With the stage at (100, 50) and a mark of
        // 40 by 40 it moves by (-120, -70), to (80, 30).
        if (map.stageInfo.Find(info => info.index == stageIndex) is { } here) stage.AnchoredPosition -= here.pos + half;
        foreach (var info in map.stageInfo)
        {
            if (info.isBoss) Place(_bossTransform, info);
            if (info.isTreasure)
            {
                var isOpen = IsAcquiredCheck(info.treasureInfo, difficulty, obstacles);
                Place(CreateIcon("treasure", isOpen ? _openedTreasureSprite : _treasureSprite), info);
            }
            if (info.isGoddess) Place(CreateIcon("goddess", _goddessSprite), info);
        }

        void Place(RectTransform icon, MiniMapSetting.StageInfo info)
        {
            // On the present stage icon and mark would overlap, so they part by half the mark's
            // width each: for a mark 40 wide, the icon goes 20 right and the mark 20 left.
            var aside = info.index == stageIndex ? half with { Y = 0 } : default;
            // With anchors and pivot at zero, info.pos counts from the parent's lower left corner.
            icon.AnchorMin = icon.AnchorMax = icon.Pivot = Vector2.Zero;
            (icon.AnchoredPosition, icon.Object.ActiveSelf) = (info.pos + aside, true);
            _playerTransform.AnchoredPosition -= aside;
        }
    }

    private RectTransform CreateIcon(string name, Sprite? sprite)
    {
        var image = SceneObject.CreateRect(name, _stageObject.Object).Add<Image>();
        (image.Sprite, image.TakesTouches) = (sprite, false);
        image.SetNativeSize();
        // Kept so that the next Draw can destroy it. The boss's icon is a field that is only
        // moved, and must stay out of this list.
        _icons.Add(image.Object);
        return image.Object.Rect;
    }
}
