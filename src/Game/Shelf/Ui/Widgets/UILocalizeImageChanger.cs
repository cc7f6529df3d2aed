namespace VkoUI;

/// <summary>Shows in its image the picture of an enumeration's member, in the form for the language shown.</summary>
public sealed class UILocalizeImageChanger : Component
{
    /// <summary>Addresses, in the order of the members; an empty one shows nothing.</summary>
    [Field] private readonly string[] _spriteList = [];

    public void Localize<T>(T type) where T : struct, Enum
    {
        if (_spriteList.Length == 0) return;
        var picture = Object.GetOrAdd<XIUILoadAssetImage>();
        picture.isLocalized = true;
        picture.Set(_spriteList[Math.Clamp(DataTable.EnumToInt(type), 0, _spriteList.Length - 1)]);
    }
}
