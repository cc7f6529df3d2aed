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
        var commonItemId = Masters.Define("CHARACTER_AUMRA_BOARD_COMMON_REQUIRED_ITEM_ID");
        return new(row, [.. panels], commonItemId, Releases.Of(row.ReleaseLabel));
    }
}
