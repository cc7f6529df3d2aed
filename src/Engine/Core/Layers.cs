using System.Reflection;

namespace Tarnel.Engine;

/// <summary>
/// The layers of objects that have names. Cameras, triggers and ray casts choose by them; 24 to 31 are free.
/// </summary>
public static class Layers
{
    public const int Count = 32;

    public const int Default = 0;
    public const int UI = 5;
    public const int Player = 8;
    public const int Enemy = 9;
    public const int Gimmick = 10;
    public const int BattleUI = 11;
    public const int StageFar = 12;
    public const int VfxUnitGround = 13;
    public const int AdvVfx = 14;
    public const int Face = 15;
    public const int Light = 16;
    public const int LightArea = 17;
    public const int ExcludeNearLight = 18;
    public const int Opaque = 19;
    public const int PostProcess = 20;

    private static readonly Dictionary<string, int> Numbers = typeof(Layers)
        .GetFields(BindingFlags.Public | BindingFlags.Static)
        .Where(field => field.Name != nameof(Count))
        .ToDictionary(field => field.Name, field => (int)field.GetRawConstantValue()!);

    public static IEnumerable<string> Names => Numbers.Keys;

    /// <summary>The layer of that name; -1 where there is none.</summary>
    public static int Find(string name) => Numbers.GetValueOrDefault(name, -1);
}
