/*
 * Keeps one model for each bingo sheet and finds the sheet in play in each group. Rows goes
 * through the master sheets and looks up the player's row for each, then Build adds the ordered
 * cells, the release and the line counts. The queries all start from Active, so a sheet outside
 * its release is not found, and InOrder sorts a group by Index.
 */
namespace Tarnel.Repositories;

/// <summary>Every bingo sheet of the game, begun or not.</summary>
public sealed class BingoMissionRepository : UserRepository<long, Struct.BingoMissionSheet, ModelBingoMission>
{
    private IEnumerable<ModelBingoMission> Active => GetsSync(sheet => sheet.IsActive);

    public bool IsBingoMissionExist() => Active.Any();

    /// <summary>The current sheet of each group.</summary>
    public List<ModelBingoMission> FindActive() =>
        [.. Active.Select(sheet => sheet.GroupId).Distinct().Select(group => GetCurrentByGroupId(group)!)];

    /// <summary>The first that is not complete.</summary>
    public ModelBingoMission? GetCurrentActiveByGroupId(int groupId) =>
        InOrder(groupId).FirstOrDefault(sheet => !sheet.IsCompleted);

    /// <summary>The last sheet of a finished group stays the current one.</summary>
    public ModelBingoMission? GetCurrentByGroupId(int groupId) =>
        GetCurrentActiveByGroupId(groupId) ?? InOrder(groupId).LastOrDefault();

    public ModelBingoMission? GetByIndex(int groupId, int index) =>
        InOrder(groupId).FirstOrDefault(sheet => sheet.Index == index);

    /// <summary>
    /// A sheet that the payload doesn't mention gets a new row with only its id, so it has 0 lines
    /// instead of being left out.
    /// </summary>
    protected override IEnumerable<Struct.BingoMissionSheet> Rows(Response.User.Gets payload) =>
        Masters.BingoMissionSheet.DataList.Select(master => master.MasterBingoMissionSheetId).Select(id =>
            payload.bingoMissionSheets?.FirstOrDefault(row => row.masterBingoMissionSheetId == id)
            ?? new() { masterBingoMissionSheetId = id });

    protected override long KeyOf(ModelBingoMission model) => model.MasterBingoMissionSheetId;

    protected override ModelBingoMission Build(Struct.BingoMissionSheet row)
    {
        var id = row.masterBingoMissionSheetId;
        var master = Masters.BingoMissionSheet.Require(id);
        var cells = Masters.BingoMissionCell.MasterBingoMissionSheetIdIndexer[id]
            .OrderBy(cell => cell.Position).ToList();
        // A sheet must have cells; one without stops the build with an exception.
        if (cells.Count == 0) throw new MissingRowException(nameof(MasterBingoMissionCell), id);
        // Read while the old model is still in place: if that had 2 lines and the row has 3, the
        // new model gets 2 before and 3 now. Without an old model both are the row's count, so no
        // line looks newly won.
        var before = Models.GetValueOrDefault(id)?.BingoLineCount ?? row.bingoLineCount;
        return new(master, cells, Releases.Of(master.ReleaseLabel), row.bingoLineCount, before);
    }

    private IEnumerable<ModelBingoMission> InOrder(int groupId) =>
        Active.Where(sheet => sheet.GroupId == groupId).OrderBy(sheet => sheet.Index);
}
