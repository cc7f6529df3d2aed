namespace Tarnel;

// One front a category.

/// <summary>The general category: its errors are what is reported from players' programs.</summary>
public class DefaultLogger : LeveledLog<DefaultLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Default;

    [Spare] public static void Assert(bool condition, object? message)
    {
        if (!condition) GetLogger().Log(LogLevel.Warning, message);
    }
}

public class AiLogger : LeveledLog<AiLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Ai;
}

public class AdventureLogger : CategoryLog<AdventureLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Adventure;

    public static void LogW(object? message) => GetLogger().Log(LogLevel.Warning, message);
    public static void LogE(object? message) => GetLogger().Log(LogLevel.Error, message);
}

public class AdLogger : CategoryLog<AdLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Ad;
}

public class AssetBundleLogger : CategoryLog<AssetBundleLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.AssetBundle;
}

public class AssetLoadLogger : CategoryLog<AssetLoadLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.AssetLoad;
}

public class BattleLogger : CategoryLog<BattleLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Battle;
}

public class BridgeLogger : CategoryLog<BridgeLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Bridge;
}

public class BulletLogger : CategoryLog<BulletLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Bullet;
}

public class DamageLogger : CategoryLog<DamageLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Damage;
}

public class DurabilityLogger : TimedLog<DurabilityLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Durability;
}

public class FPSLogger : CategoryLog<FPSLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.FPS;
}

public class InfraLogger : CategoryLog<InfraLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Infra;
}

public class MemoryLogger : CategoryLog<MemoryLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Memory;
}

public class RoomnetLogger : CategoryLog<RoomnetLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Roomnet;
}

public class SoundLogger : CategoryLog<SoundLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Sound;
}

public class SoundSourceLogger : CategoryLog<SoundSourceLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.SoundSource;
}

public class TestLogger : TimedLog<TestLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Test;
}

public class TutorialLogger : CategoryLog<TutorialLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Tutorial;
}

public class UILogger : CategoryLog<UILogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.UI;
}

public class UnitLogger : CategoryLog<UnitLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Unit;
}

public class WebLogger : CategoryLog<WebLogger>, ILogCategory
{
    public static LogCategory Category => LogCategory.Web;
}

/// <summary>What led to a crash. It belongs to the report, so it passes whatever is switched off.</summary>
public static class CrashlyticsLogger
{
    public static void Log(object? message) => Engine.Log.Debug($"[Crashlytics] {message}");
}
