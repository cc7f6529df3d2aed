namespace Tarnel.Models;

/// <summary>A notice that comes with a chapter, such as what its first clear opens.</summary>
public sealed class ModelQuestChapterMessage(MasterQuestChapterMessage master, ModelRelease release)
{
    public long MasterQuestChapterMessageId => master.MasterQuestChapterMessageId;
    public long MasterQuestChapterId => master.MasterQuestChapterId;
    public MessageViewType MessageViewType => master.MessageViewType;
    public string? MessageViewLabel => master.MessageViewLabel;
    public bool IsActive => release.IsActive();
}
