namespace Quorel.Platform.Sound;

/// <summary>Names every cue sheet by its type, category and number, and knows which one serves which purpose.</summary>
public static class SysSound
{
    /// <summary>The type of all sheets in which a character speaks.</summary>
    const int Voices = 8;

    /// <summary>A sheet's name, its path below the sounds, and what the download system fetches for it.</summary>
    public sealed record CueSheetInfo(string cueSheetName, string cueSheetPath,
        string cueSheetBankDownloadPath, string cueSheetStreamDownloadPath);

    public static CueSheetInfo getCueSheetInfo(int type, int category, int id)
    {
        var name = $"Sound{type:000}_{category:000}_{id:000}";
        var path = $"Sound{type:000}/{name}";
        return new(name, path, $"Sound/{path}.bank", $"Sound/{path}.stream");
    }

    public static CueSheetInfo GetBasic() => getCueSheetInfo(type: 1, category: 1, id: 1);
    public static CueSheetInfo GeResultSe() => getCueSheetInfo(type: 1, category: 1, id: 2);
    public static CueSheetInfo GetTitleVoice(int cue_id) => getCueSheetInfo(type: 1, category: 1, id: cue_id);
    public static CueSheetInfo GetVolumeVoice() => getCueSheetInfo(type: 1, category: 1, id: 6);
    public static CueSheetInfo GetDownloadVoice() => getCueSheetInfo(type: 1, category: 1, id: 7);
    public static CueSheetInfo GetStoryTitleVoice() => getCueSheetInfo(type: 1, category: 1, id: 8);
    public static CueSheetInfo GetNaviVoice() => getCueSheetInfo(type: 1, category: 1, id: 9);
    public static CueSheetInfo GetTitleVoice_aprilFool() => getCueSheetInfo(type: 1, category: 1, id: 10);
    public static CueSheetInfo GetBasicBgm() => getCueSheetInfo(type: 3, category: 1, id: 1);
    public static CueSheetInfo GetMusic(int musicId) => getCueSheetInfo(type: 7, category: 1, id: musicId);

    public static CueSheetInfo GetPartVoice(int charaId) => getCueSheetInfo(Voices, category: 2, id: charaId);
    public static CueSheetInfo HestersVoice => GetPartVoice(charaId: 41);
    public static CueSheetInfo GetPartVoiceRuvel() => HestersVoice;
    public static CueSheetInfo GetCardVoice(int charaId) => getCueSheetInfo(Voices, category: 3, id: charaId);
    public static CueSheetInfo GetScoutVoice(int charaId) => getCueSheetInfo(Voices, category: 4, id: charaId);
    public static CueSheetInfo GetLoignVoice(int charaId) => getCueSheetInfo(Voices, category: 5, id: charaId);
    public static CueSheetInfo GetChallengeVoice(int charaId) => getCueSheetInfo(Voices, category: 7, id: charaId);
    public static CueSheetInfo GetInGameVoice(int charaId) => getCueSheetInfo(Voices, category: 8, id: charaId);
    public static CueSheetInfo GetVoteEventTopVoice(Sys.VoteSection sec) =>
        getCueSheetInfo(Voices, category: 9, id: (int)sec);
    public static CueSheetInfo GetEventVoteVoice(int charaId) => getCueSheetInfo(Voices, category: 10, id: charaId);

    /// <summary>A character's voice on the home page: the lines for any day, or those of a year of the game.</summary>
    public static CueSheetInfo GetMyPageVoice(int yearCount, int charaId,
        Sys.MypageVoiceType type = Sys.MypageVoiceType.Others)
    {
        const int categoryForAnyDay = 1, categoriesPerYear = 100;
        int category = type == Sys.MypageVoiceType.General
            ? categoryForAnyDay
            : yearCount * categoriesPerYear + categoryForAnyDay;
        return getCueSheetInfo(Voices, category, id: charaId);
    }

    public static CueSheetInfo GetPeformanceSe(int id) => getCueSheetInfo(type: 10, category: 1, id: id);

    /// <summary>The sounds of the theater, which other pages use as well.</summary>
    public static CueSheetInfo TheaterSounds => GetPeformanceSe(id: 1);
    public static CueSheetInfo GetPeformanceBasicSe() => getCueSheetInfo(type: 11, category: 5, id: 1);
    public static CueSheetInfo GetPeformanceBgm(int id) => getCueSheetInfo(type: 11, category: 2, id: id);

    public static CueSheetInfo GetInGameSeArbeitSe() => getCueSheetInfo(type: 12, category: 1, id: 1);
    public static CueSheetInfo GetInGameSeArbeitBgm() => getCueSheetInfo(type: 12, category: 1, id: 2);
    public static CueSheetInfo GetInGameSeArbeitCommon() => getCueSheetInfo(type: 12, category: 3, id: 1);
    public static CueSheetInfo GetLoginSe() => getCueSheetInfo(type: 12, category: 4, id: 1);
    public static CueSheetInfo GetRankUpSe() => getCueSheetInfo(type: 12, category: 5, id: 1);
    public static CueSheetInfo GetLessonSe() => getCueSheetInfo(type: 12, category: 6, id: 1);
    public static CueSheetInfo GetDigestSe() => getCueSheetInfo(type: 12, category: 7, id: 1);
    public static CueSheetInfo GetCardSe() => getCueSheetInfo(type: 12, category: 8, id: 1);
    public static CueSheetInfo GetScoutSe() => getCueSheetInfo(type: 12, category: 9, id: 1);
    public static CueSheetInfo GetStorySe() => getCueSheetInfo(type: 12, category: 10, id: 1);
    public static CueSheetInfo GetChallengeRookieSe() => getCueSheetInfo(type: 12, category: 12, id: 1);
    public static CueSheetInfo GetEtudeSe() => getCueSheetInfo(type: 12, category: 13, id: 1);
    public static CueSheetInfo GetEtudeBGm() => getCueSheetInfo(type: 12, category: 13, id: 2);
    public static CueSheetInfo GetPebbponSe() => getCueSheetInfo(type: 12, category: 14, id: 1);
    public static CueSheetInfo GetEventVoteSe() => getCueSheetInfo(type: 12, category: 15, id: 1);
    public static CueSheetInfo GetOutingSe() => getCueSheetInfo(type: 12, category: 17, id: 1);
    public static CueSheetInfo GetOutingMainSe(int id) => getCueSheetInfo(type: 12, category: 18, id: id);
}
