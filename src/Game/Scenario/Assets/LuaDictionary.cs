/*
 * Looks up entries by label in one list per kind and hands scripts the matching text, position or
 * character. Talk window offsets, voice numbers, blinking and FindCharacter first turn the hero
 * words into a figure through the one-argument GetLabel; the other lookups take the label as it
 * comes. A missing text comes back empty, a missing position as zero and a missing character as
 * null, so callers need no exception handling for unknown labels.
 */
using System.Globalization;

namespace Tarnel;

/// <summary>
/// Turns the labels by which scripts name people, places, effects and positions into what the game needs.
/// </summary>
public sealed class LuaDictionary
{
    /// <summary>
    /// LuaClass offers these to scripts by name, so renaming one breaks the scripts that use it.
    /// NotCloseEyeLabel and PositionLabel have no case in GetLabel and give an empty text there;
    /// IsCloseEyeExpression and GetPosition read that data.
    /// </summary>
    public enum LabelType
    {
        CharacterLabel, CharacterAdvLabel, CharacterFieldLabel, MapLabel, ImageLabel, MotionLabel, FaceLabel, VFXLabel,
        VFXTriggerLabel, BGMLabel, SELabel, NotCloseEyeLabel, TalkWindowOffsetLabel, EffectAssetPath, VFXAssetPath,
        CharacterAdvPath, BacklogThumb, TalkWindowOffsetY, VoiceNumber, Thumbnail, PositionLabel, EffectTriggerName,
        EffectChainTargetLabel,
    }

    public const string Address = LuaText.Folder + "LuaDictionary";
    /// <summary>
    /// The first two are words, the last two are figures with entries of their own. With a man
    /// chosen, Qvx becomes QvxMan and AnotherQvx becomes QvxWoman; otherwise it is the other way
    /// round.
    /// </summary>
    public const string Hero = "Qvx", OtherHero = "AnotherQvx", HeroMan = "QvxMan", HeroWoman = "QvxWoman";

    /// <summary>
    /// CharacterLabel searches this list by Key, everything else by Label. The two differ only for
    /// entries that are given a Key.
    /// </summary>
    [Field, Scripted] public List<LuaCharacterData> CharacterDatas { get; private set; } = [];
    [Field] public List<LuaMapData> Maps { get; private set; } = [];
    [Field] public List<LuaImageData> ImageDatas { get; private set; } = [];
    [Field] public List<LuaLabelData> MotionDatas { get; private set; } = [];
    [Field] public List<LuaLabelData> FaceDatas { get; private set; } = [];
    [Field] public List<LuaVfxData> VfxDatas { get; private set; } = [];
    [Field] public List<LuaLabelData> BgmDatas { get; private set; } = [];
    [Field] public List<LuaLabelData> SeDatas { get; private set; } = [];
    /// <summary>
    /// Searched after the hero words are resolved, so a hero's settings must stand under QvxMan or
    /// QvxWoman.
    /// </summary>
    [Field] public List<LuaAdvCharacterSettingData> AdvDatas { get; private set; } = [];
    [Field] public List<LuaEffectData> EffectDatas { get; private set; } = [];
    [Field] public List<LuaWeaponData> WeaponDatas { get; private set; } = [];
    [Field] public List<LuaLabelData> BacklogThumbDatas { get; private set; } = [];
    [Field] public List<LuaPositionData> PositionDatas { get; private set; } = [];

    /// <summary>
    /// Searched anew at each read, and null without such an entry. Scripts use the name exactly as
    /// it is written here.
    /// </summary>
    [Scripted] public LuaCharacterData? man => Find(CharacterDatas, HeroMan);
    [Scripted] public LuaCharacterData? woman => Find(CharacterDatas, HeroWoman);

    /// <summary>The two words for the heroes as the figures that they stand for; any other label as it is.</summary>
    [Scripted]
    public string GetLabel(string label) => label is Hero or OtherHero
        ? LuaScriptManager.Instance.GetGender() == LuaScriptManager.Man == (label == Hero) ? HeroMan : HeroWoman
        : label;

    /// <summary>Empty where there is no entry.</summary>
    [Scripted]
    public string GetLabel(string label, LabelType type) => type switch
    {
        LabelType.CharacterLabel => CharacterDatas.Find(data => data.Key == label)?.Label,
        LabelType.CharacterAdvLabel => Find(CharacterDatas, label)?.AdvCharacterLabel,
        LabelType.CharacterFieldLabel => Find(CharacterDatas, label)?.FieldCharacterLabel,
        LabelType.MapLabel => Find(Maps, label)?.AssetPath,
        LabelType.ImageLabel => Find(ImageDatas, label)?.AssetLabel,
        LabelType.MotionLabel => Find(MotionDatas, label)?.Label,
        LabelType.FaceLabel => Find(FaceDatas, label)?.Label,
        LabelType.VFXLabel => Find(VfxDatas, label)?.AssetLabel,
        LabelType.VFXTriggerLabel => Find(VfxDatas, label)?.TriggerLabel,
        LabelType.BGMLabel => Find(BgmDatas, label)?.Label,
        LabelType.SELabel => Find(SeDatas, label)?.Label,
        LabelType.TalkWindowOffsetLabel => Find(AdvDatas, GetLabel(label))?.TalkWindowOffset,
        LabelType.EffectAssetPath => Find(EffectDatas, label)?.AssetPath,
        LabelType.VFXAssetPath => Find(VfxDatas, label)?.AssetPath,
        LabelType.CharacterAdvPath => Find(CharacterDatas, label)?.AdvAssetPath,
        LabelType.BacklogThumb => BacklogThumbDatas.Find(data => data.Key == label)?.Label,
        LabelType.TalkWindowOffsetY => Find(AdvDatas, GetLabel(label))?.TalkWindowOffsetY,
        LabelType.VoiceNumber =>
            Find(CharacterDatas, GetLabel(label))?.VoiceNumber.ToString(CultureInfo.InvariantCulture),
        LabelType.Thumbnail => Find(CharacterDatas, label)?.Thumbnail,
        LabelType.EffectTriggerName => Find(EffectDatas, label)?.TriggerName,
        LabelType.EffectChainTargetLabel => Find(EffectDatas, label)?.ChainTargetLabel,
        _ => null,
    } ?? "";

    [Scripted]
    public Vector3 GetPosition(string? label)
    {
        // No label means the origin and is not reported, whereas an unknown label gives the same
        // position but logs an error.
        if (string.IsNullOrEmpty(label)) return default;
        // Each coordinate is read on its own: "1.5", "" and "2" give (1.5, 0, 2).
        if (Find(PositionDatas, label) is { } place) return new(Number(place.X), Number(place.Y), Number(place.Z));
        Log.Error($"[Lua] GetPosition:{label} is not found");
        return default;
    }

    public LuaCharacterData? FindCharacter(string label) => Find(CharacterDatas, GetLabel(label));

    /// <summary>Whether somebody may blink while wearing that face.</summary>
    public bool IsCloseEyeExpression(string character, string expression) =>
        Find(AdvDatas, GetLabel(character))?.NotCloseEyeList.Contains(expression) != true;

    /// <summary>
    /// The invariant culture makes "1.5" the same number on every machine. A comma counts as a
    /// group separator, so "1,5" is read as 15.
    /// </summary>
    internal static float Number(string text, float missing = 0) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : missing;

    /// <summary>
    /// The first match wins, with case respected; a later entry with the same label is never
    /// reached from here.
    /// </summary>
    private static T? Find<T>(List<T> list, string label) where T : LuaLabelData => list.Find(d => d.Label == label);
}
