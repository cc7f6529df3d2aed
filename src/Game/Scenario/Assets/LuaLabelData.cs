namespace Tarnel;

public enum LuaAvatarPosition { Left, Center, Right }

/// <summary>An entry of the <see cref="LuaDictionary"/>.</summary>
public class LuaLabelData
{
    /// <summary>What fields call it; its label unless given.</summary>
    [Field] public string Key { get => field ?? Label; set; }

    [Field] public string Label { get; set; } = "";
}

/// <summary>
/// Somebody who appears in stories. One figure serves as portrait and in the field, unless two are named.
/// </summary>
public sealed class LuaCharacterData : LuaLabelData
{
    [Field, Scripted] public long MasterId { get; set; }
    [Field] public string AdvCharacterLabel { get => field ?? Label; set; }
    [Field] public string AdvAssetPath { get => field ?? AdvPathOf(Label); set; }
    [Field] public string FieldCharacterLabel { get => field ?? Label; set; }
    [Field] public string FieldAssetPath { get => field ?? AdvAssetPath; set; }
    [Field] public long VoiceNumber { get; set; }

    /// <summary>The picture beside their lines in the backlog.</summary>
    [Field] public string Thumbnail { get; set; } = "";

    public static string AdvPathOf(string name) => $"Character/{name}/{name}Default/Adv/{name}DefaultAdv";

    [Scripted] public bool IsEnemy() => FieldAssetPath.StartsWith("Enemy/", StringComparison.Ordinal);
    [Scripted] public bool IsCharacter() => FieldAssetPath.StartsWith("Character/", StringComparison.Ordinal);
}

public sealed class LuaAdvCharacterSettingData : LuaLabelData
{
    /// <summary>Where the camera stands that films the face for the talk window.</summary>
    [Field] public string TalkWindowOffset { get; set; } = "";
    [Field] public string TalkWindowOffsetY { get; set; } = "";

    /// <summary>The faces in which they don't blink.</summary>
    [Field] public List<string> NotCloseEyeList { get; set; } = [];
}

public sealed class LuaMapData : LuaLabelData
{
    [Field] public string AssetPath { get; set; } = "";
}

public sealed class LuaImageData : LuaLabelData
{
    [Field] public string AssetLabel { get; set; } = "";
}

public sealed class LuaVfxData : LuaLabelData
{
    [Field] public string AssetLabel { get; set; } = "";
    [Field] public string TriggerLabel { get; set; } = "";
    [Field] public string AssetPath { get; set; } = "";
}

public sealed class LuaEffectData : LuaLabelData
{
    [Field] public string AssetPath { get; set; } = "";

    /// <summary>The clip that it plays.</summary>
    [Field] public string TriggerName { get; set; } = "";

    /// <summary>Another label, whose object it plays that clip on.</summary>
    [Field] public string ChainTargetLabel { get; set; } = "";
}

public sealed class LuaWeaponData : LuaLabelData
{
    [Field] public string WeaponType { get; set; } = "";
    [Field] public string WeaponPath { get; set; } = "";
}

public sealed class LuaPositionData : LuaLabelData
{
    [Field] public string X { get; set; } = "";
    [Field] public string Y { get; set; } = "";
    [Field] public string Z { get; set; } = "";
}
