/*
 * Joins each title the player has with its master row, its passive skill and the text for a title
 * without a skill effect, which is why the messages must be loaded first.
 */
namespace Tarnel.Repositories;

public sealed class TitleRepository(MessageRepository messages) : UserRepository<long, Struct.Title, ModelTitle>
{
    protected override IEnumerable<IRepository> Needs => [messages];
    protected override IEnumerable<Struct.Title> Rows(Response.User.Gets payload) => payload.titles ?? [];
    protected override long KeyOf(ModelTitle model) => model.MasterTitleId;

    protected override ModelTitle Build(Struct.Title row)
    {
        var master = Masters.Title.Find(row.masterUserTitleId)
            ?? throw new MissingRowException("[masterUserTitleId]", row.masterUserTitleId);
        var skill = Masters.PassiveSkill.Find(master.MasterPassiveSkillId);
        // A missing title row stops the build, but a missing skill is only logged and passed on as
        // null; id 0 means no skill and isn't logged.
        if (skill is null && master.MasterPassiveSkillId != 0)
            DefaultLogger.Log($"Not Found [MasterPassiveSkillId] {master.MasterPassiveSkillId}");
        return new(master, skill, messages.GetMessage("Party.NoneTitlePassiveSkillEffect"), row);
    }
}
