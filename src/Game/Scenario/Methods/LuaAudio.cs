/*
 * Passes the audio calls of scripts on to the SoundManager, with the names of music and sounds in
 * upper case. Fades of the music volume run as tweens on the script manager's MusicFades, and
 * voices are handed to its TrackVoice. PlayVC builds the cue name of a voice from the dictionary's
 * entry for the speaker.
 */
namespace LuaMethods;

/// <summary>Music, sounds and voices.</summary>
public static class LuaAudio
{
    private static readonly string[] VoiceKinds = ["ADV", "BATTLE", "SYSTEM", "MAGIC"];

    private static SoundManager Sound => SoundManager.Instance;

    public static void PlayBGM(string bgmName) => Sound.PlayBGM(bgmName.ToUpperInvariant());
    public static void PlayBGMWithCrossfade(string bgmName) { }
    public static void ChangeBGMVolume(float volume) => Sound.SetInternalVolume(MainGroup.BGM, volume);

    public static void FadeInBGM(string bgmName, float duration, float from, float to)
    {
        PlayBGM(bgmName);
        // The fade has no direction of its own: from 0 to 1 it rises, from 1 to 0 it falls.
        FadeOutBGM(duration, from, to);
    }

    public static void FadeOutBGM(float duration, float from, float to) => World.Current.Tweens.Run(
        LuaScriptManager.Instance.MusicFades, from, to, duration, static (_, volume) => ChangeBGMVolume(volume));

    public static void StopBGM() => Sound.StopBGM();
    public static void StopAllBGM() => StopBGM();
    public static void StopSE() => Sound.StopSe();
    public static void PlaySE(string cueName) => Sound.Play(cueName.ToUpperInvariant());
    public static void PlayVoice(string cueName) => LuaScriptManager.Instance.TrackVoice(Sound.Play(cueName));

    /// <param name="type">0 for stories, 1 for battles, 2 for screens, 3 for spells.</param>
    public static void PlayVC(LuaProxy proxy, int type, string label, int num)
    {
        var speaker = proxy.provider.LuaDictionary?.GetLabel(label, LuaDictionary.LabelType.VoiceNumber);
        // Who is only seen in passing has no voice.
        if (speaker is null or "" or "0") return;
        // Type 1, speaker "12" and num 7 give "VC_BATTLE_12_007"; a type outside 0 to 3 finds no
        // kind and plays nothing.
        if (VoiceKinds.ElementAtOrDefault(type) is { } kind) PlayVoice($"VC_{kind}_{speaker}_{num:D3}");
    }

    public static void SetupAudioClipSourceHandler(LuaProxy proxy, string name) { }
}
