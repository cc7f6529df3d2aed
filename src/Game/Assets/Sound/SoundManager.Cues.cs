/*
 * Maps moments of the game to cue keys and starts them. Music goes through PlayBGM, which does
 * nothing while Active is off and otherwise cross-fades on layer 0. Voices go through Play, which
 * doesn't look at Active and hands keys beginning with "VC_" to Speak. Speak takes the third part
 * of the key as the speaker, so a character's VC_BATTLE and VC_ADV lines cut each other off, and
 * the same line within five seconds isn't played again. A key that the table lacks is silent and
 * doesn't throw.
 */
namespace Tarnel;

// An identityId is the sound id of a character's identity.
public sealed partial class SoundManager
{
    public void PlayTitleBGM() => PlayBGM("BGM_TITLE01");
    public void PlayTitleLongBGM() => PlayBGM("BGM_TITLE02");
    /// <summary>
    /// Shares its cue with the mission music, so going from one to the other lets the tune play on:
    /// Change leaves a tune alone that sounds already.
    /// </summary>
    [Spare] public void PlayHomeBGM() => PlayBGM("BGM_FIELD04");
    [Spare] public void PlayMissionBGM() => PlayBGM("BGM_FIELD04");
    public void PlayFormationBGM() => PlayBGM("BGM_SYSTEM03");
    public void PlayLoginBonusBGM() => PlayBGM("BGM_SYSTEM04");
    [Spare] public void PlayBlacksmithBGM() => PlayBGM("BGM_SYSTEM05");
    public void PlayLotteryBGM() => PlayBGM("BGM_SYSTEM06");
    public void PlayShopBGM() => PlayBGM("BGM_SYSTEM07");
    /// <summary>
    /// A jingle played as music: it replaces the tune on layer 0 instead of sounding over it, and
    /// stays there until other music is asked for.
    /// </summary>
    public void PlayBattleFailedBGM() => PlayBGM("JINGLE_BATTLE04");
    public void PlayBattleResultBGM() => PlayBGM("BGM_SYSTEM08");

    public void PlayQuestBGM(int mode = 0)
    {
        // Any other mode leaves the present music as it is.
        if (mode is 0 or 1) PlayBGM(mode == 0 ? "BGM_SYSTEM01" : "BGM_SYSTEM02");
    }

    public void PlayBlacksmithTopVoice() => Play("VC_SYSTEM_8005_001");
    public void PlayEquipmentRefineSuccessVoice() => Play("VC_SYSTEM_8005_004");
    public void PlayEquipmentRefineGreatSuccessVoice() => Play("VC_SYSTEM_8005_005");
    public void PlayShopTopVoice() => Play("VC_SYSTEM_8004_007");
    public void PlayMissionTopVoice() => Play("VC_SYSTEM_8003_010");
    public void PlayMissionReceiveVoice() => Play("VC_SYSTEM_8003_013");
    public void PlayRefineTopVoice() => Play("VC_SYSTEM_8003_014");
    [Spare] public void PlayTitleCallVoice() => Play("VC_ADV_1001_101");
    /// <summary>
    /// The draw picks the speaker, not the phrase, so two calls in a row can give two speakers, who
    /// don't silence each other.
    /// </summary>
    public void PlayPartyBuildVoice() => Play($"VC_SYSTEM_{World.Current.Chance.Next(1003, 1005)}_017");

    public void PlayReadyMagicSpecialVoice(long identityId) => Play($"VC_BATTLE_{identityId}_030");
    public void PlayCrisisVoice(long identityId) => Play($"VC_BATTLE_{identityId}_017");
    public void PlayFoundBossVoice(long identityId) => Play($"VC_BATTLE_{identityId}_034");
    public void PlayTakeSpecialDownVoice(long identityId) => Play($"VC_BATTLE_{identityId}_036");
    public void PlayRebornVoice(long identityId) => Play($"VC_BATTLE_{identityId}_043");
    public void PlayStartStageVoice(long identityId) => Play($"VC_BATTLE_{identityId}_040");
    public void PlayClearStageVoice(long identityId) => Play($"VC_BATTLE_{identityId}_020");
    public void PlayBuddySwitchVoice(long identityId) => Play($"VC_BATTLE_{identityId}_021");
    public void PlayClearResultVoice(long identityId) => Play($"VC_BATTLE_{identityId}_042");

    public void PlaySortieVoice(long identityId) => Play($"VC_ADV_{identityId}_201");
    public void PlayPartyBuildCharacterSetVoice(long identityId) => Play($"VC_ADV_{identityId}_203");
    public void PlayCharacterRefineVoice(long identityId) => Play($"VC_ADV_{identityId}_205");
    public void PlayAumraBoardRefineVoice(long identityId) => Play($"VC_ADV_{identityId}_206");
    public void PlayCharacterEvolveVoice(long identityId) => Play($"VC_ADV_{identityId}_207");
    public void PlayCharacterLimitBreakVoice(long identityId) => Play($"VC_ADV_{identityId}_208");
    public void PlayCharacterAwakeVoice(long identityId) => Play($"VC_ADV_{identityId}_209");

    /// <summary>
    /// Levels up to 9 give 031, 10 to 12 give 032, and higher ones 033: level 10 of identity 1001
    /// plays VC_BATTLE_1001_032.
    /// </summary>
    public void PlayMagicSpecialVoice(long identityId, int level) =>
        Play($"VC_BATTLE_{identityId}_{level switch { <= 9 => "031", <= 12 => "032", _ => "033" }}");

    /// <summary>
    /// The two phrases are separate cues, so a critical hit is heard right after a normal one and
    /// cuts it off. A repeat of the same phrase within the pause returns the earlier handle, and
    /// its volume is ignored.
    /// </summary>
    public void PlayDamageVoice(long identityId, bool critical, float volume = 1) =>
        Play($"VC_BATTLE_{identityId}_{(critical ? "013" : "015")}", volume);

    /// <summary>
    /// D3 pads the number to the three digits that the keys have, so 7 becomes 007. Drawing the
    /// same phrase again within the pause plays nothing new.
    /// </summary>
    public void PlayCharacterDetailRandomVoice(long identityId) =>
        Play($"VC_ADV_{identityId}_{World.Current.Chance.Next(1, 67):D3}");
}
