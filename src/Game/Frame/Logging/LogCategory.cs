namespace Tarnel;

public enum LogCategory
{
    Default, AssetBundle, AssetLoad, UI, SoundSource, Sound, Battle, ScriptEngine, LocalServer, Sage, DisableUITouch,
    Damage, Ai, Tutorial, Unit, Web, Bullet, Adventure, Ad, Bridge, Infra, Roomnet, Durability, FPS, Memory,
    Crashlytics, Test,
}
