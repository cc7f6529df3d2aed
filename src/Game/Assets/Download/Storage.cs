namespace Tarnel;

/// <summary>The disk that downloads go to.</summary>
public class Storage(GameHost host)
{
    public virtual long GetStorageFreeSpace() => new DriveInfo(Path.GetFullPath(host.DataDirectory)).AvailableFreeSpace;
}
