namespace Quorel.Platform.Sound;

/// <summary>Names every cue sheet by its type, category and number, and knows which one serves which purpose.</summary>
public static class SysSound
{
    /// <summary>A sheet's name, its path below the sounds, and what the download system fetches for it.</summary>
    public sealed record CueSheetInfo(string cueSheetName, string cueSheetPath, string cueSheetBankDownloadPath,
        string cueSheetStreamDownloadPath);

    public static CueSheetInfo getCueSheetInfo(int type, int category, int id)
    {
        var name = $"Sound{type:000}_{category:000}_{id:000}";
        var path = $"Sound{type:000}/{name}";
        return new(name, path, $"Sound/{path}.bank", $"Sound/{path}.stream");
    }

    public static CueSheetInfo GetBasic() => getCueSheetInfo(1, 1, 1);
    public static CueSheetInfo GeResultSe() => getCueSheetInfo(1, 1, 2);
    public static CueSheetInfo GetTitleVoice(int cue_id) => getCueSheetInfo(1, 1, cue_id);
    public static CueSheetInfo GetVolumeVoice() => getCueSheetInfo(1, 1, 6);
    public static CueSheetInfo GetDownloadVoice() => getCueSheetInfo(1, 1, 7);
    public static CueSheetInfo GetStoryTitleVoice() => getCueSheetInfo(1, 1, 8);
    public static CueSheetInfo GetNaviVoice() => getCueSheetInfo(1, 1, 9);
    public static CueSheetInfo GetTitleVoice_aprilFool() => getCueSheetInfo(1, 1, 10);
    public static CueSheetInfo GetBasicBgm() => getCueSheetInfo(3, 1, 1);
    public static CueSheetInfo GetMusic(int musicId) => getCueSheetInfo(7, 1, musicId);

    public static CueSheetInfo GetPartVoice(int charaId) => getCueSheetInfo(8, 2, charaId);
    public static CueSheetInfo GetPartVoiceRuvel() => GetPartVoice(41);
    public static CueSheetInfo GetCardVoice(int charaId) => getCueSheetInfo(8, 3, charaId);
    public static CueSheetInfo GetScoutVoice(int charaId) => getCueSheetInfo(8, 4, charaId);
    public static CueSheetInfo GetLoignVoice(int charaId) => getCueSheetInfo(8, 5, charaId);
    public static CueSheetInfo GetChallengeVoice(int charaId) => getCueSheetInfo(8, 7, charaId);
    public static CueSheetInfo GetInGameVoice(int charaId) => getCueSheetInfo(8, 8, charaId);
    public static CueSheetInfo GetVoteEventTopVoice(Sys.VoteSection sec) => getCueSheetInfo(8, 9, (int)sec);
    public static CueSheetInfo GetEventVoteVoice(int charaId) => getCueSheetInfo(8, 10, charaId);

    /// <summary>A character's voice on the home page: the lines for any day, or those of a year of the game.</summary>
    public static CueSheetInfo GetMyPageVoice(int yearCount, int charaId,
        Sys.MypageVoiceType type = Sys.MypageVoiceType.Others) =>
            getCueSheetInfo(8, type == Sys.MypageVoiceType.General ? 1 : yearCount * 100 + 1, charaId);

    public static CueSheetInfo GetPeformanceSe(int id) => getCueSheetInfo(10, 1, id);
    public static CueSheetInfo GetPeformanceBasicSe() => getCueSheetInfo(11, 5, 1);
    public static CueSheetInfo GetPeformanceBgm(int id) => getCueSheetInfo(11, 2, id);

    public static CueSheetInfo GetInGameSeArbeitSe() => getCueSheetInfo(12, 1, 1);
    public static CueSheetInfo GetInGameSeArbeitBgm() => getCueSheetInfo(12, 1, 2);
    public static CueSheetInfo GetInGameSeArbeitCommon() => getCueSheetInfo(12, 3, 1);
    public static CueSheetInfo GetLoginSe() => getCueSheetInfo(12, 4, 1);
    public static CueSheetInfo GetRankUpSe() => getCueSheetInfo(12, 5, 1);
    public static CueSheetInfo GetLessonSe() => getCueSheetInfo(12, 6, 1);
    public static CueSheetInfo GetDigestSe() => getCueSheetInfo(12, 7, 1);
    public static CueSheetInfo GetCardSe() => getCueSheetInfo(12, 8, 1);
    public static CueSheetInfo GetScoutSe() => getCueSheetInfo(12, 9, 1);
    public static CueSheetInfo GetStorySe() => getCueSheetInfo(12, 10, 1);
    public static CueSheetInfo GetChallengeRookieSe() => getCueSheetInfo(12, 12, 1);
    public static CueSheetInfo GetEtudeSe() => getCueSheetInfo(12, 13, 1);
    public static CueSheetInfo GetEtudeBGm() => getCueSheetInfo(12, 13, 2);
    public static CueSheetInfo GetPebbponSe() => getCueSheetInfo(12, 14, 1);
    public static CueSheetInfo GetEventVoteSe() => getCueSheetInfo(12, 15, 1);
    public static CueSheetInfo GetOutingSe() => getCueSheetInfo(12, 17, 1);
    public static CueSheetInfo GetOutingMainSe(int id) => getCueSheetInfo(12, 18, id);
}
