/*
 * Heads the views that describe a chapter. EntityOf copies the values out of a UserQuestChapter,
 * and OnSet then hides the banner or the difficulty plate when its value is NONE.
 */
using static VkoUI.UIQuestConstant;

namespace VkoUI;

/// <summary>
/// The line above all that tells about a chapter: its banner, name, difficulty and the power it asks.
/// </summary>
public sealed partial class XIUIQuestHeading : XIUICustomBase
{
    [Part] public readonly XIUIQuestChapter chapter;
    [Part] public readonly XIUIText title;
    [Part<int>] public readonly XIUIText recommendCombatPower, recommendCombatPowerReachedCount;
    [Field] private readonly UIDifficultyPlate _difficultyPlate;

    /// <summary>
    /// An abyss chapter gets a blank banner entity instead of one made from the chapter; its other
    /// values are copied as usual.
    /// </summary>
    public static Entity EntityOf(UserQuestChapter chapter) => new()
    {
        chapter = chapter.QuestEpisode.IsAbyss ? new() : XIUIQuestChapter.EntityOf(chapter),
        title = chapter.QuestTitle,
        recommendCombatPower = chapter.RecommendCombatPower,
        recommendCombatPowerReachedCount = chapter.RecommendCombatPowerReachedCount,
        difficulty = chapter.DifficultyForUI,
    };

    public override void OnSet()
    {
        chapter.Object.ActiveSelf = entity.chapter.chapterType != ChapterType.NONE;
        _difficultyPlate.SetDifficulty(entity.difficulty);
        // NONE hides the whole plate, so a heading without a difficulty shows no empty label.
        _difficultyPlate.Object.ActiveSelf = entity.difficulty != Difficulty.NONE;
    }

    public partial class Entity
    {
        public Difficulty difficulty;
    }
}
