/*
 * Keeps the notices of the chapter table and hands out those of one chapter that are in force when
 * asked. QuestChapterRepository reads them while it builds its chapters, so they have to be loaded
 * before it.
 */
namespace Tarnel.Repositories;

public sealed class QuestChapterMessageRepository
    : LocalRepository<long, MasterQuestChapterMessage, ModelQuestChapterMessage>
{
    /// <summary>Those in force now.</summary>
    public ModelQuestChapterMessage[] GetQuestChapterMessage(long chapterId) =>
        [.. GetsSync(message => message.MasterQuestChapterId == chapterId && message.IsActive)];

    protected override IEnumerable<MasterQuestChapterMessage> Rows() => Masters.QuestChapterMessage.DataList;
    protected override long KeyOf(ModelQuestChapterMessage model) => model.MasterQuestChapterMessageId;

    protected override ModelQuestChapterMessage Build(MasterQuestChapterMessage row) =>
        new(row, Releases.Of(row.ReleaseLabel));
}
