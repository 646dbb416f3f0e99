/*
 * Turns enum values into cue names and holds the strings that identify, locate and fetch each
 * sheet. A GetCueName method casts its value to an int, and NameOf takes the string at that index,
 * so an enum and its array must keep the same order. AppCueSheetManager registers a loaded sheet
 * under its sheet name and finds its files by the path. The download paths name the bank and the
 * stream separately, as both are fetched. Nothing is loaded or played here: callers such as
 * AppBasicCueSheet pass the strings on.
 */
namespace Quorel.Platform.Sound;

/// <summary>The sheets that buttons and animations play from, and their cues by meaning.</summary>
public static class AppSound
{
    /// <summary>
    /// Click must stay first for two reasons: index 0 of BasicSeCueName is its cue, and 0 is also
    /// what AppClickSoundHelper.cueNameEnum holds when neither code nor a template sets it.
    /// </summary>
    public enum BasicSeCue { Click, Ok, Close, Tab }
    /// <summary>
    /// Once a sheet is loaded under this name, addCueSheetList returns it for the name alone and no
    /// longer looks at the path.
    /// </summary>
    public const string BasicSeCueSheetName = "Sound001_001_001";
    /// <summary>
    /// Has no extension, because addCueSheetList lowercases it and appends ".bank" and ".stream"
    /// itself: the bank is looked for at sound001/sound001_001_001.bank in the sound folder. If
    /// that file is missing, the sheet is null and its sounds stay silent.
    /// </summary>
    public const string BasicSeCueSheetPath = "Sound001/Sound001_001_001";
    public const string BasicSeCueSheetDownloadBankPath = "Sound/Sound001/Sound001_001_001.bank";
    public const string BasicSeCueSheetDownloadStreamPath = "Sound/Sound001/Sound001_001_001.stream";
    /// <summary>
    /// AppBasicCueSheet.KnockPlay asks the same sheet for cue "5" directly, so that cue has neither
    /// an enum value nor an entry here.
    /// </summary>
    public static readonly string[] BasicSeCueName = ["1", "2", "3", "4"];

    public enum BasicResultCue { Result }
    public const string BasicResultCueSheetName = "Sound001_001_002";
    public const string BasicResultCueSheetPath = "Sound001/Sound001_001_002";
    public const string BasicResultCueSheetDownloadBankPath = "Sound/Sound001/Sound001_001_002.bank";
    public const string BasicResultCueSheetDownloadStreamPath = "Sound/Sound001/Sound001_001_002.stream";
    /// <summary>
    /// The name "1" also occurs in the tables of the clicks, the voices and the music. It
    /// identifies a cue only together with its sheet.
    /// </summary>
    public static readonly string[] BasicResultCueName = ["1"];

    public enum VoiceVolumeCue { Voice1, Voice2, Voice3 }
    public const string VoiceVolumeCueSheetName = "Sound001_001_006";
    public const string VoiceVolumeCueSheetPath = "Sound001/Sound001_001_006";
    public const string VoiceVolumeCueSheetDownloadBankPath = "Sound/Sound001/Sound001_001_006.bank";
    public const string VoiceVolumeCueSheetDownloadStreamPath = "Sound/Sound001/Sound001_001_006.stream";
    public static readonly string[] VoiceVolumeCueName = ["1", "2", "3"];

    /// <summary>
    /// Counts from 0, whereas AppBgmManager.BgmType has None at 0 and uses its number directly as
    /// the cue name. Bgm11 is 10 and finds "11" in the table, while BgmType.Cue11 is 11 and becomes
    /// "11" without it. A cast from one enum to the other is therefore off by one.
    /// </summary>
    public enum BasicBgmCue { Bgm1, Bgm2, Bgm3, Bgm4, Bgm5, Bgm6, Bgm7, Bgm8, Bgm9, Bgm10, Bgm11 }
    /// <summary>
    /// AppBgmManager plays both the usual music and the songs above LastSongWithOwnSheet with this
    /// sheet loaded.
    /// </summary>
    public const string BasicBgmCueSheetName = "Sound003_001_001";
    public const string BasicBgmCueSheetPath = "Sound003/Sound003_001_001";
    public const string BasicBgmCueSheetDownloadBankPath = "Sound/Sound003/Sound003_001_001.bank";
    public const string BasicBgmCueSheetDownloadStreamPath = "Sound/Sound003/Sound003_001_001.stream";
    public static readonly string[] BasicBgmCueName = ["1", "2", "3", "4", "5", "6", "7", "8", "9", "10", "11"];

    /// <summary>
    /// Walking, the ninth member, is 8 and gives "se_d09". The digits in the names run one ahead of
    /// the enum values.
    /// </summary>
    public enum ArbeitSeCue { CountDown, Start, End, Hard, Coin, Box, Warp, Info, Walking }
    public const string ArbeitSeCueSheetName = "Sound012_001_001";
    public const string ArbeitSeCueSheetPath = "Sound012/Sound012_001_001";
    public const string ArbeitSeCueSheetDownloadBankPath = "Sound/Sound012/Sound012_001_001.bank";
    public const string ArbeitSeCueSheetDownloadStreamPath = "Sound/Sound012/Sound012_001_001.stream";
    public static readonly string[] ArbeitSeCueName =
    [
        "se_d01", "se_d02", "se_d03", "se_d04", "se_d05", "se_d06", "se_d07", "se_d08", "se_d09",
    ];

    public enum ArbeitBgmCue { Music1, Bgm1 }
    public const string ArbeitBgmCueSheetName = "Sound012_001_002";
    public const string ArbeitBgmCueSheetPath = "Sound012/Sound012_001_002";
    public const string ArbeitBgmCueSheetDownloadBankPath = "Sound/Sound012/Sound012_001_002.bank";
    public const string ArbeitBgmCueSheetDownloadStreamPath = "Sound/Sound012/Sound012_001_002.stream";
    /// <summary>
    /// The prefixes differ while the digits are the same, so position alone links Music1 to
    /// "jgl_d01" and Bgm1 to "bgm_d01".
    /// </summary>
    public static readonly string[] ArbeitBgmCueName = ["jgl_d01", "bgm_d01"];

    public enum LoginSeCue { SlideIn, PresentGet, Tomorrow, Fricative, Hanko, Footsteps, Pyoyo, StringChange, Cracker }
    public const string LoginSeCueSheetName = "Sound012_004_001";
    public const string LoginSeCueSheetPath = "Sound012/Sound012_004_001";
    public const string LoginSeCueSheetDownloadBankPath = "Sound/Sound012/Sound012_004_001.bank";
    public const string LoginSeCueSheetDownloadStreamPath = "Sound/Sound012/Sound012_004_001.stream";
    /// <summary>
    /// The names run in three groups of three, R, N and S, each numbered from 01. Hanko is 4 and
    /// thus gives "se_LoginN02", so a name can't be computed from the value.
    /// </summary>
    public static readonly string[] LoginSeCueName =
    [
        "se_LoginR01", "se_LoginR02", "se_LoginR03", "se_LoginN01", "se_LoginN02", "se_LoginN03", "se_LoginS01",
        "se_LoginS02", "se_LoginS03",
    ];

    /// <summary>
    /// Cracker is also a member of LoginSeCue, with another cue in another sheet: here it is 2 and
    /// gives "se_RankUp03", there it is 8 and gives "se_LoginS03".
    /// </summary>
    public enum RankUpSeCue { SlideArrow, NumericDisplay, Cracker, Blower, Breath, Flap, Stamp }
    public const string RankUpSeCueSheetName = "Sound012_005_001";
    public const string RankUpSeCueSheetPath = "Sound012/Sound012_005_001";
    public const string RankUpSeCueSheetDownloadBankPath = "Sound/Sound012/Sound012_005_001.bank";
    public const string RankUpSeCueSheetDownloadStreamPath = "Sound/Sound012/Sound012_005_001.stream";
    public static readonly string[] RankUpSeCueName =
        ["se_RankUp01", "se_RankUp02", "se_RankUp03", "se_RankUp04", "se_RankUp05", "se_RankUp06", "se_RankUp07"];

    /// <summary>
    /// A member inserted in the middle shifts all that follow to the next name, so add the new name
    /// at the same index in DigestSeCueName.
    /// </summary>
    public enum DigestSeCue
    {
        Success, Failure, OneTreasureBox, TwoTreasureBox, OneTreasureBoxGet, TwoTreasureBoxGet, GaugeRise, LinkSkillIn,
        FivePeople
    }
    public const string DigestSeCueSheetName = "Sound012_007_001";
    public const string DigestSeCueSheetPath = "Sound012/Sound012_007_001";
    public const string DigestSeCueSheetDownloadBankPath = "Sound/Sound012/Sound012_007_001.bank";
    public const string DigestSeCueSheetDownloadStreamPath = "Sound/Sound012/Sound012_007_001.stream";
    public static readonly string[] DigestSeCueName =
    [
        "se_Digest01", "se_Digest02", "se_Digest03", "se_Digest04", "se_Digest05", "se_Digest06", "se_Digest07",
        "se_Digest08", "se_Digest09",
    ];

    /// <summary>
    /// Footsteps is 1 here and gives "se_card02", but LoginSeCue has a Footsteps of its own, which
    /// gives "se_LoginN03".
    /// </summary>
    public enum CardSeCue
    {
        StringCutIn, Footsteps, CardGet, StringDisplayTraining, GlitterEffect, DownAngle, FlowersBloom, PetalsDance,
        ToGlow, FlowerBlossomsFly, CharacterGlows, CardEmerges, CombiningDisappearing, EffectAppearanceFromBelow,
        StringDisplaySpecialTraining
    }
    public const string CardSeCueSheetName = "Sound012_008_001";
    public const string CardSeCueSheetPath = "Sound012/Sound012_008_001";
    public const string CardSeCueSheetDownloadBankPath = "Sound/Sound012/Sound012_008_001.bank";
    public const string CardSeCueSheetDownloadStreamPath = "Sound/Sound012/Sound012_008_001.stream";
    public static readonly string[] CardSeCueName =
    [
        "se_card01", "se_card02", "se_card03", "se_card04", "se_card05", "se_card06", "se_card07", "se_card08",
        "se_card09", "se_card10", "se_card11", "se_card12", "se_card13", "se_card14", "se_card15",
    ];

    /// <summary>
    /// The number in a member's name matches the digits of its cue, not its value: Num1 is 0 and
    /// gives "se_sc01", Num17 is 16 and gives "se_sc17".
    /// </summary>
    public enum ScoutSeCue
    {
        Num1, Num2, Num3, Num4, Num5, Num6, Num7, Num8, Num9, Num10, Num11, Num12, Num13, Num14, Num15, Num16, Num17
    }
    public const string ScoutSeCueSheetName = "Sound012_009_001";
    public const string ScoutSeCueSheetPath = "Sound012/Sound012_009_001";
    public const string ScoutSeCueSheetDownloadBankPath = "Sound/Sound012/Sound012_009_001.bank";
    public const string ScoutSeCueSheetDownloadStreamPath = "Sound/Sound012/Sound012_009_001.stream";
    public static readonly string[] ScoutSeCueName =
    [
        "se_sc01", "se_sc02", "se_sc03", "se_sc04", "se_sc05", "se_sc06", "se_sc07", "se_sc08", "se_sc09", "se_sc10",
        "se_sc11", "se_sc12", "se_sc13", "se_sc14", "se_sc15", "se_sc16", "se_sc17",
    ];

    public enum StorySeCue { ToBeContinued, StoryClear }
    public const string StorySeCueSheetName = "Sound012_010_001";
    public const string StorySeCueSheetPath = "Sound012/Sound012_010_001";
    public const string StorySeCueSheetDownloadBankPath = "Sound/Sound012/Sound012_010_001.bank";
    public const string StorySeCueSheetDownloadStreamPath = "Sound/Sound012/Sound012_010_001.stream";
    public static readonly string[] StorySeCueName = ["se_story01", "se_story02"];

    /// <summary>
    /// Ok is 1 and gives "2". A value without an entry, such as a cast 4, makes
    /// AppClickSoundHelper.Begin fail its assertion and add no click handler.
    /// </summary>
    public static string GetCueNameBasicSe(BasicSeCue cue) => NameOf(BasicSeCueName, (int)cue);
    public static string GetCueNameBasicResult(BasicResultCue cue) => NameOf(BasicResultCueName, (int)cue);
    public static string GetCueNameVoiceVolume(VoiceVolumeCue cue) => NameOf(VoiceVolumeCueName, (int)cue);
    public static string GetCueNameBasicBgm(BasicBgmCue cue) => NameOf(BasicBgmCueName, (int)cue);
    public static string GetCueNameArbeitSe(ArbeitSeCue cue) => NameOf(ArbeitSeCueName, (int)cue);
    public static string GetCueNameArbeitBgm(ArbeitBgmCue cue) => NameOf(ArbeitBgmCueName, (int)cue);
    public static string GetCueNameLoginSe(LoginSeCue cue) => NameOf(LoginSeCueName, (int)cue);
    public static string GetCueNameRankUpSe(RankUpSeCue cue) => NameOf(RankUpSeCueName, (int)cue);
    public static string GetCueNameDigestSe(DigestSeCue cue) => NameOf(DigestSeCueName, (int)cue);
    public static string GetCueNameCardSe(CardSeCue cue) => NameOf(CardSeCueName, (int)cue);
    public static string GetCueNameScoutSe(ScoutSeCue cue) => NameOf(ScoutSeCueName, (int)cue);
    /// <summary>
    /// The typed parameter ties the enum to its own table, which the cast to int would otherwise
    /// lose: StoryClear is 1 and gives "se_story02".
    /// </summary>
    public static string GetCueNameStorySe(StorySeCue cue) => NameOf(StorySeCueName, (int)cue);

    /// <summary>The name of a cue. Empty for a value outside the table, as an empty name isn't played.</summary>
    static string NameOf(string[] names, int cue) => cue >= 0 && cue < names.Length ? names[cue] : "";
}
