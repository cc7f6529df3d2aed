namespace Tarnel.Tests.Assets;

public sealed class MusicTests : SoundTest
{
    [Fact]
    public void Tunes_cross_fade_in_real_time_and_the_old_one_leaves_with_its_sheet()
    {
        Game.World.Clock.Paused = true;
        var title = Sound.PlayBGM(Title);
        Step(30);
        Assert.Same(title, Sound.PlayBGM(Title));
        Assert.Equal([100], Heard);

        Sound.PlayHomeBGM();
        Step(6);
        Assert.Equal([80, 20], Heard);
        Step(24);
        Assert.Equal([100], Heard);
        Assert.Equal(["bgm_field04"], Sheets);

        Sound.PlayQuestBGM(2);
        Assert.Equal(Home, Sound.CurrentCueName());
        Sound.StopBGM();
        Step(31);
        Assert.Empty(Voices);
        Assert.Null(Sound.CurrentCueName());
    }

    [Fact]
    public void Covered_tunes_wait_and_go_on_where_they_were()
    {
        var bgm = Sound.bgm;
        bgm.Change(Title, 0, 0);
        Step(60);
        bgm.Change(Boss, 0, 0, layerIndex: 2);
        var waiting = bgm.Push(Home, layerIndex: 0);
        Step(60);
        Assert.Equal(Boss, waiting!.soundKey);
        Assert.Equal([100], Heard);

        bgm.StopAllForLayer(0, 0, layerIndex: 2);
        Assert.True(bgm.IsSameBGM(Home));
        bgm.Pop();
        Step(31);
        Assert.Equal([100], Heard);
        Assert.Equal(1.5, Assert.Single(Voices).Time, 0.05);
        Assert.Throws<ArgumentOutOfRangeException>(() => bgm.Push(Home, -1));
    }

    [Fact]
    public void A_tune_that_comes_back_goes_on_where_it_was_unless_it_is_to_begin_anew()
    {
        Sound.PlayBGM(Title);
        Step(120);
        foreach (var (forgets, seconds) in new[] { (false, 3.0), (true, 0.5) })
        {
            Sound.PlayHomeBGM();
            Step(60);
            if (forgets) Sound.bgm.Forget(Title);
            Sound.PlayBGM(Title);
            Step(31);
            Assert.Equal(seconds, Assert.Single(Voices).Time, 0.1);
        }

        // Nor is it lost to who changes his mind while it fades out.
        Sound.PlayHomeBGM();
        Step(6);
        Sound.PlayBGM(Title);
        Step(31);
        Assert.Equal(1, Assert.Single(Voices).Time, 0.1);

        // A defeat is no tune that one comes back to.
        for (var i = 0; i < 2; i++)
        {
            Sound.PlayBattleFailedBGM();
            Step(40);
            Assert.Contains(Voices, voice => voice.Time is > 0.6 and < 0.7);
            Sound.PlayHomeBGM();
            Step(60);
        }
    }

    [Fact]
    public void A_tune_that_comes_back_while_it_fades_out_is_not_paused_by_that_fade()
    {
        Sound.bgm.Change(Title, 0, 0);
        Sound.bgm.Push(Boss);
        Step(6);
        Sound.bgm.Pop();
        Assert.Equal([80, 20], Heard);
        Step(60);
        Assert.Equal([100], Heard);
        Assert.Equal(["bgm_title01"], Sheets);
    }

    [Fact]
    public void Tunes_that_leave_without_a_fade_free_their_sources()
    {
        foreach (var tune in new[] { Title, Home, Boss }) Sound.bgm.Push(tune, 0, 0);
        Sound.bgm.StopAllForLayer(0, 0);
        Step(1);
        Assert.Empty(Voices);
        Assert.Empty(Sheets);
    }

    [Fact]
    public void Of_tunes_asked_for_while_their_sheets_load_only_the_last_sounds_and_once()
    {
        var sheets = HoldSheets();
        Sound.PlayBGM(Title);
        var home = Sound.PlayBGM(Home);
        Sound.PlayBGM(Home);
        Assert.Equal((Home, true, false), (home.soundKey, home.isLoading, home.isPlaying));

        sheets.SetResult();
        Step(2);
        Assert.Equal([100], Heard);
        Assert.Equal(["bgm_field04"], Sheets);
    }

    [Fact]
    public void New_music_brings_a_lowered_category_back_unless_a_story_keeps_it()
    {
        Sound.PlayBGM(Title);
        Sound.FadeBGM(0, 0.05f);
        Sound.CheckVolume = false;
        Sound.PlayBGM(Home);
        Assert.Equal([0], Heard);
        Step(30);
        Assert.Equal(0.025f, Voices[0].Category.Volume);

        Sound.FadeBGM(0, 0.4f);
        Sound.CheckVolume = true;
        Sound.PlayBGM(Home);
        Step(9);
        Sound.FadeBGM(1, 0);
        Assert.Equal(0.7f, Sound.GetInternalVolume(MainGroup.BGM), 0.001f);
        Step(9);
        Assert.Equal(1, Sound.GetInternalVolume(MainGroup.BGM));

        // What was faded out was the tune before.
        Sound.FadeBGM(1, 0);
        Step(30);
        Sound.PlayBGM(Title);
        Step(60);
        Assert.Equal([100], Heard);
        Assert.Equal(1, Sound.GetInternalVolume(MainGroup.BGM));
    }

    [Fact]
    public void An_ambient_sound_plays_once_under_its_key_and_can_be_called_back()
    {
        var forest = Sound.PlayAmbient(Forest, 1);
        Step(30);
        Assert.Equal([50], Heard);
        Sound.StopAmbient();
        Step(15);
        Assert.Same(forest, Sound.PlayAmbient(Forest));
        Step(60);
        Assert.Equal([100], Heard);

        Sound.StopAmbient(Forest, 0.1f);
        Step(7);
        Assert.Empty(Voices);
        Assert.Null(Sound.env.Get(Forest));
    }

    [Fact]
    public void A_state_holds_its_sheets_a_second_longer_and_stops_only_its_own_music()
    {
        var sheets = HoldSheets();
        var module = new LoadSoundModule { bgmSoundKey = Title, soundKeyList = [Tap, Title], isStopBGMOnExit = true };
        module.OnStateBegin();
        Assert.True(module.isBusy);
        sheets.SetResult();
        Step(1);
        Assert.False(module.isBusy);
        module.OnLoadComplete();
        Assert.True(Sound.bgm.IsSameBGM(Title));

        module.OnStateEnd();
        Assert.False(Sound.bgm.IsSameBGM(Title));
        Sound.PlayBGM(Home);
        module.Dispose();
        Step(55);
        Assert.Equal(["bgm_field04", "bgm_title01", "se_base"], Sheets);
        Step(6);
        Assert.Equal(["bgm_field04"], Sheets);
        Assert.Equal([100], Heard);
    }
}
