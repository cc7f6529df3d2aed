using Tarnel.Engine.Figures;

namespace Tarnel;

/// <summary>Puts weapons into the hands of figures. A unit is a figure, or any component above one.</summary>
public static class WeaponUtils
{
    public const string EQUIPMENT_ASSETBUNDLE_PREFIX = "Equipment";

    private const string Right = "GripR", Left = "GripL";

    /// <summary>By the member's exact name.</summary>
    [Spare] public static WeaponType GetWeaponType(string? text) =>
        Array.Find(Enum.GetValues<WeaponType>(), type => type.ToString() == text);

    public static bool CanAttachWeaponType(WeaponType weaponType, SceneObject characterRoot)
    {
        string[] grips = weaponType is WeaponType.Knife or WeaponType.Glove or WeaponType.Bow ? [Right, Left] : [Right];
        return weaponType != WeaponType.None && grips.All(grip => characterRoot.FindDeep(grip) is not null);
    }

    /// <summary>Changes the weapon. Ends when it is in hand, has failed, or another was asked for.</summary>
    public static async Task AttachCharacterWeaponLocal(MasterWeapon weapon, Component? unit)
    {
        var prefix = $"[{nameof(AttachCharacterWeaponLocal)}]{weapon.WeaponType}: ";
        if (HolderOf(unit) is not { } holder)
            DefaultLogger.LogError(prefix + "characterUnitController is null");
        else if (!CanAttachWeaponType(weapon.WeaponType, holder.Object))
            DefaultLogger.Log($"{prefix}{holder.Object.Name} Can't equip");
        else
            await holder.ChangeAsync(weapon.MasterWeaponId, AddressOf(weapon.WeaponType, weapon.EquipmentPath));
    }

    /// <summary>For stories: shows a weapon beside what is held. Null where it can't be had.</summary>
    public static async Task<SceneObject?> EquipWeapon(string weaponType, string weaponPath, Component? unit)
    {
        Enum.TryParse(weaponType, ignoreCase: true, out WeaponType type);
        return HolderOf(unit) is { } holder ? await holder.ShowAsync(AddressOf(type, weaponPath)) : null;
    }

    /// <summary>Shows or hides all that is held and has that text in its name.</summary>
    public static void VisibleEquipment(Component? unit, string targetName, bool visible)
    {
        foreach (var gear in Held(unit).Where(gear => gear.Object.Name.Contains(targetName, StringComparison.Ordinal)))
            gear.Object.ActiveSelf = visible;
    }

    /// <summary>Hides all that is held, and gives it.</summary>
    public static List<Gear> CleanUpWeapon(Component? unit)
    {
        VisibleEquipment(unit, "", visible: false);
        return Held(unit);
    }

    private static List<Gear> Held(Component? unit) => unit.Exists() ? [.. unit.Object.GetBelow<Gear>()] : [];

    private static WeaponHolder? HolderOf(Component? unit) =>
        unit.Exists() ? unit.Object.GetBelow<Figure>().FirstOrDefault()?.Object.GetOrAdd<WeaponHolder>() : null;

    private static string AddressOf(WeaponType type, string? path)
    {
        var file = Path.GetFileNameWithoutExtension(path);
        return FigureAddress.Of($"{EQUIPMENT_ASSETBUNDLE_PREFIX}/{type}/{file}/{file}");
    }
}
