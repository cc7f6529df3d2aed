namespace Tarnel.Models;

public sealed record UserCostume(MasterCostume masterCostume, Struct.Costume costume)
{
    public long Id => masterCostume.MasterCostumeId;
    public long IdentityId => masterCostume.MasterIdentityId;
}
