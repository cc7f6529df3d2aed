using Tarnel.Engine.Preferences;

namespace Tarnel.Tests.Assets;

public sealed class EffectTests : SoundTest
{
    [Fact]
    public void What_cannot_be_played_gives_an_empty_handle()
    {
        Assert.All([null, "", "NO_SUCH_CUE"], key => Assert.IsType<FenwaEmptySoundHandler>(Sound.Play(key)));
        Sound.Active = false;
        Assert.All([Sound.PlaySystemSe(Tap), Sound.PlayBGM(Home), Sound.PlayAmbient(Forest)],
            handle => Assert.IsType<FenwaEmptySoundHandler>(handle));

        for (var i = 0; i < 48; i++) Assert.Equal(Tap, Sound.Play(Tap).soundKey);
        Assert.IsType<FenwaEmptySoundHandler>(Sound.Play(Tap));
        Step(60);
        Assert.Equal(Tap, Sound.Play(Tap).soundKey);
    }

    [Fact]
    public void An_old_handle_has_no_hold_on_what_its_source_plays_next()
    {
        var old = Sound.Play(Tap);
        Step(60);
        var next = Sound.Play(Tap, 0.8f);
        next.internalVolume = 0.5f;
        old.systemVolume = 0;
        old.Pause();
        old.Dispose();

        Assert.Equal([40], Heard);
        Assert.Equal(["se_base"], Sheets);
    }

    [Fact]
    public void A_loading_sound_can_be_paused_and_cancelled_and_a_failed_one_ends()
    {
        using var log = Log.Capture();
        var sheets = HoldSheets();
        var (paused, cancelled) = (Sound.Play(Tap), Sound.Play(Tap));
        paused.Pause();
        cancelled.Dispose();
        sheets.SetResult();
        Step(60);
        Assert.True(Assert.Single(Voices).Paused);

        sheets = HoldSheets();
        var failed = Sound.Play(Home);
        Sound.Fade(failed, 1, 0);
        var preload = Sound.PreLoadAsync("se_result");
        sheets.SetException(new IOException("cut"));
        Step(2);
        Assert.Equal((false, false, false), (failed.isLoading, failed.isPlaying, Sound.IsFading));
        Assert.Throws<IOException>(() => Game.Await(preload));
        Assert.Single(log.Errors);

        HoldSheets().SetResult();
        Game.Await(Sound.PreLoadAsync("se_result"));
        Assert.True(Sound.Play(Home).isPlaying);
    }

    [Fact]
    public void Stopping_effects_spares_music_ambience_and_a_named_sound_but_not_its_successor()
    {
        const string Counting = "SYS_COUNT_UP";
        ISoundHandler[] lasting = [Sound.PlayBGM(Home), Sound.PlayAmbient(Forest), Sound.Play(Tap)];
        ISoundHandler[] others = [Sound.Play(Counting), Sound.bgm.Push(Boss, 1)!];
        Sound.StopSe(Tap);
        Sound.StopSe();
        Assert.All(lasting, handle => Assert.True(handle.isPlaying));
        Assert.All(others, handle => Assert.False(handle.isPlaying));

        Step(60);
        others = [Sound.Play(Counting), Sound.Play(Counting)];
        Sound.StopSe();
        Assert.All(others, handle => Assert.False(handle.isPlaying));
    }

    [Fact]
    public void A_fade_ends_exactly_on_its_target_or_with_its_sound()
    {
        var forest = Sound.Play(Forest);
        Sound.Fade(forest, 0.11f, 0.3f);
        Step(7);
        Assert.Equal((0.3f, false), (forest.internalVolume, Sound.IsFading));

        Sound.Fade(Sound.Play(Tap), 100, 0);
        Assert.True(Sound.IsFading);
        Step(60);
        Assert.False(Sound.IsFading);
    }

    [Fact]
    public void Sheets_stay_while_anything_holds_them_and_disposal_lets_go_of_all()
    {
        Game.Await(Sound.PreLoadAsync("se_base", "se_base", "se_battle_common"));
        Sound.Play(Tap).Dispose();
        Sound.UnloadPreloadSound("se_battle_common");
        Assert.Equal(["se_base"], Sheets);
        Assert.Contains("soundKey=NONE", Assert.Throws<KeyNotFoundException>(
            () => Sound.CreateLoader().LoadByCueName("NONE")).Message);

        var before = Sound;
        Sound.PlayBGM(Home);
        SoundManager.Dispose();
        Step(1);
        Assert.Empty(Voices);
        Assert.Empty(Sheets);
        Assert.NotSame(before, Sound);
    }

    [Fact]
    public void The_players_volumes_survive_a_restart_and_the_games_own_do_not()
    {
        Sound.SetSystemVolume(MainGroup.SYSTEM_SE, 0.8f);
        Sound.SetInternalVolume(MainGroup.SYSTEM_SE, 0.25f);
        Sound.Play(Tap);
        Assert.Equal(0.2f, Voices[0].Category.Volume);
        Game.Preferences.Flush();

        var file = Path.Combine(Game.Get<GameHost>().DataDirectory, "preferences.json");
        using var next = new TestGame(host: host => host with { Preferences = new PreferenceStore(file) });
        Sound.Play(Tap);
        Sound.PlayBGM(Home);
        Assert.Equal([0.8f, 0.5f], next.World.Sound.Voices.Select(voice => voice.Category.Volume));
    }

    [Fact]
    public void The_cache_writes_a_file_once_for_all_and_a_failure_is_only_a_failure()
    {
        const string Address = "Sound/SE/se_base/se_base.acb";
        var told = new List<string>();
        var (first, second) = (Loader("first"), Loader("second"));
        first.LoadFromPath(Address);
        second.LoadFromPath(Address);
        Step(2);
        Assert.EndsWith("/Sound/Sound@SE@se_base@se_base.acb", first.CachedFilePath);
        Assert.Equal(Game.Get<Engine.Content.BuiltInContent>().Read(Address), File.ReadAllBytes(first.CachedFilePath));
        Loader("at once").LoadFromPath(Address);
        Assert.Equal(["at once", "first", "second"], told.Order());

        told.Clear();
        SoundCacheLoader.DeleteAllSoundCache();
        var obstacle = Directory.CreateDirectory(first.CachedFilePath + ".new");
        first.LoadFromPath(Address);
        second.LoadFromPath("Movie/none");
        Step(2);
        Assert.Equal(["first failed", "second failed"], told.Order());
        Assert.False(File.Exists(first.CachedFilePath));

        obstacle.Delete();
        first.LoadFromPath(Address);
        Step(2);
        Assert.True(first.isLoaded);

        SoundCacheLoader Loader(string name)
        {
            var loader = new SoundCacheLoader(name);
            loader.complete += () => told.Add(name);
            loader.onError += () => told.Add(name + " failed");
            return loader;
        }
    }
}
