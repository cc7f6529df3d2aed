/*
 * Builds the growth boards from the local master tables, one model per board row, keyed by the
 * board's id.
 */
namespace Tarnel.Repositories;

public sealed class AumraBoardRepository : LocalRepository<long, MasterAumraBoard, ModelAumraBoard>
{
    protected override IEnumerable<MasterAumraBoard> Rows() => Masters.AumraBoard.DataList;
    protected override long KeyOf(ModelAumraBoard model) => model.MasterAumraBoardId;

    protected override ModelAumraBoard Build(MasterAumraBoard row)
    {
        var panels = Masters.AumraBoardPanel.MasterAumraBoardPanelGroupIdIndexer
            .Require(row.MasterAumraBoardPanelGroupId, nameof(MasterAumraBoardPanel))
            .Select(panel => new ModelAumraBoardPanel(panel));
        // Spreading runs the lazy Select once, so the board keeps one fixed set of panel objects.
        return new(row, [.. panels], AumraBoardRules.CommonItem(Masters), Releases.Of(row.ReleaseLabel));
    }
}
