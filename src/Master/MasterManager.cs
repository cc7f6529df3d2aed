using Tarnel.Engine.Injection;

namespace Tarnel.Master;

/// <summary>The tables that battles read, loaded together: those that their descriptions mark.</summary>
public sealed partial class MasterManager(Container container) : TableGroup(container)
{
    public MasterEquipmentExpItemContainer MasterEquipmentExpItemContainerContainer =>
        Table<MasterEquipmentExpItemContainer>();
}
