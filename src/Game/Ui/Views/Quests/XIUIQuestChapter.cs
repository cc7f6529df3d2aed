using static VkoUI.UIQuestConstant;

namespace VkoUI;

/// <summary>The small banner of a chapter: its kind and its number.</summary>
public sealed partial class XIUIQuestChapter : XIUICustomBase
{
    [Part<ChapterType>] public readonly XIUIImageChanger chapterType;
    [Part] public readonly XIUIText chapterNumber;
    [Field] public readonly XIUIText chapterLabel;

    public static Entity EntityOf(UserQuestChapter chapter) =>
        new() { chapterType = (ChapterType)chapter.ChapterCellType, chapterNumber = chapter.GetQuestNumber() };

    public override void OnSet() => chapterLabel.Set(
        entity.chapterType == ChapterType.NONE ? "" : LocalizeTranslator.Translate($"Quest.Kind.{entity.chapterType}"));
}
