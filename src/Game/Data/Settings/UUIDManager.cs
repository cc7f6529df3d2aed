namespace Tarnel;

/// <summary>The id of this installation, made when it is first asked for.</summary>
public static class UUIDManager
{
    private const string Key = "ouwzcgd";

    public static string LoadUUID()
    {
        var store = PrefsRepository.Store;
        if (store.GetString(Key) == "")
        {
            store.SetString(Key, Guid.NewGuid().ToString());
            store.Flush();
        }
        return store.GetString(Key);
    }
}
