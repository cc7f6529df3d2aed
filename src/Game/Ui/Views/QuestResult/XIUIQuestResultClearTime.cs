/*
 * Stamps the rank of a clear time and then shows a banner for a record. OnSet writes the rank's
 * letter, PresentAsync plays the stamp before the banner, and ShowEnd switches both to the state
 * in which that ends. Without a rank neither appears, even for a new record.
 */
using static VkoUI.UIQuestConstant;
using static VkoUI.UISoundPlayer;

namespace VkoUI;

/// <summary>How long the quest took; its rank is stamped on, and a record gets a banner.</summary>
public sealed partial class XIUIQuestResultClearTime : XIUIQuestResultStep
{
    [Part] public readonly XIUIText time;
    [Part<ClearRank>] public readonly XIUIImageChanger clearRank;

    [Field] private readonly SceneObject _rankStamp, _newRecord;
    [Field] private readonly TextLabel _rankLetter;

    public override void OnSet() => _rankLetter.Text = $"{entity.clearRank}";

    protected override async Task PresentAsync(CancellationToken skip)
    {
        if (entity.clearRank == ClearRank.NONE) return;
        // NONE has already returned, so the last case serves the ranks other than B and C.
        PlaySound(entity.clearRank switch
        {
            ClearRank.B => SEList.RESULT_RANK02,
            ClearRank.C => SEList.RESULT_RANK03,
            _ => SEList.RESULT_RANK01,
        });
        await PlayClip(_rankStamp, "In", skip);
        if (!entity.isNewRecord) return;
        PlaySound(SEList.RESULT_NEWRECORD);
        await PlayClip(_newRecord, "In", skip);
    }

    protected override void ShowEnd()
    {
        _rankStamp.ActiveSelf = entity.clearRank != ClearRank.NONE;
        // Tied to the stamp, as PresentAsync also leaves before the banner when there is no rank.
        _newRecord.ActiveSelf = _rankStamp.ActiveSelf && entity.isNewRecord;
    }

    public partial class Entity
    {
        public bool isNewRecord;
    }
}
