/*
 * Builds the name and paths of a cue sheet from three numbers: type, category and id. The other
 * members fix some of these numbers for one purpose and pass the rest to getCueSheetInfo, which
 * alone knows the format. Nothing is stored or checked for existence, so a result only says where
 * a sheet would be. Changing a number here points that purpose at a different sheet.
 */
namespace Quorel.Platform.Sound;

/// <summary>Names every cue sheet by its type, category and number, and knows which one serves which purpose.</summary>
public static class SysSound
{
    /// <summary>The types of the sheets. In <see cref="Voices"/> a character speaks.</summary>
    const int Basics = 1, PageMusic = 3, Songs = 7, Voices = 8, Plays = 10, Shows = 11, Pages = 12;

    /// <summary>A sheet's name, its path below the sounds, and what the download system fetches for it.</summary>
    public sealed record CueSheetInfo(string cueSheetName, string cueSheetPath,
        string cueSheetBankDownloadPath, string cueSheetStreamDownloadPath);

    /// <summary>
    /// Type 12, category 8 and id 1 give the name "Sound012_008_001", the path
    /// "Sound012/Sound012_008_001" and the downloads "Sound/Sound012/Sound012_008_001.bank" and the
    /// same with ".stream".
    /// </summary>
    public static CueSheetInfo getCueSheetInfo(int type, int category, int id)
    {
        // The format pads to three digits but does not cut, so a number of 1000 or more makes the
        // name longer. SoundPlayer and SoundOrderPlayer build their lookup names in this form, and
        // must be given the part after "Sound".
        var name = $"Sound{type:000}_{category:000}_{id:000}";
        var path = $"Sound{type:000}/{name}";
        return new(name, path, $"Sound/{path}.bank", $"Sound/{path}.stream");
    }

    public static CueSheetInfo GetBasic() => getCueSheetInfo(Basics, category: 1, id: 1);
    public static CueSheetInfo GeResultSe() => getCueSheetInfo(Basics, category: 1, id: 2);
    /// <summary>
    /// Shares type and category with the fixed sheets around it, so the id decides alone: 6 gives
    /// the same sheet as GetVolumeVoice.
    /// </summary>
    public static CueSheetInfo GetTitleVoice(int cue_id) => getCueSheetInfo(Basics, category: 1, id: cue_id);
    public static CueSheetInfo GetVolumeVoice() => getCueSheetInfo(Basics, category: 1, id: 6);
    public static CueSheetInfo GetDownloadVoice() => getCueSheetInfo(Basics, category: 1, id: 7);
    public static CueSheetInfo GetStoryTitleVoice() => getCueSheetInfo(Basics, category: 1, id: 8);
    public static CueSheetInfo GetNaviVoice() => getCueSheetInfo(Basics, category: 1, id: 9);
    public static CueSheetInfo GetTitleVoice_aprilFool() => getCueSheetInfo(Basics, category: 1, id: 10);
    public static CueSheetInfo GetBasicBgm() => getCueSheetInfo(PageMusic, category: 1, id: 1);
    /// <summary>
    /// The music's own number is the sheet's id, so music 12 is in "Sound007_001_012".
    /// </summary>
    public static CueSheetInfo GetMusic(int musicId) => getCueSheetInfo(Songs, category: 1, id: musicId);

    /// <summary>
    /// In the voice sheets that take a character the id is the character's number and the category
    /// tells the occasion. Character 41 has "Sound008_002_041" here and "Sound008_003_041" for
    /// GetCardVoice.
    /// </summary>
    public static CueSheetInfo GetPartVoice(int charaId) => getCueSheetInfo(Voices, category: 2, id: charaId);
    public static CueSheetInfo HestersVoice => GetPartVoice(charaId: 41);
    public static CueSheetInfo GetPartVoiceRuvel() => HestersVoice;
    public static CueSheetInfo GetCardVoice(int charaId) => getCueSheetInfo(Voices, category: 3, id: charaId);
    public static CueSheetInfo GetScoutVoice(int charaId) => getCueSheetInfo(Voices, category: 4, id: charaId);
    public static CueSheetInfo GetLoignVoice(int charaId) => getCueSheetInfo(Voices, category: 5, id: charaId);
    public static CueSheetInfo GetChallengeVoice(int charaId) => getCueSheetInfo(Voices, category: 7, id: charaId);
    public static CueSheetInfo GetInGameVoice(int charaId) => getCueSheetInfo(Voices, category: 8, id: charaId);
    /// <summary>
    /// The id is the numeric value of the vote section, not a character, so renumbering that enum
    /// would change which sheet is named.
    /// </summary>
    public static CueSheetInfo GetVoteEventTopVoice(Sys.VoteSection voteSection) =>
        getCueSheetInfo(Voices, category: 9, id: (int)voteSection);
    public static CueSheetInfo GetEventVoteVoice(int charaId) => getCueSheetInfo(Voices, category: 10, id: charaId);

    /// <summary>A character's voice on the home page: the lines for any day, or those of a year of the game.</summary>
    public static CueSheetInfo GetMyPageVoice(int yearCount, int charaId,
        Sys.MypageVoiceType type = Sys.MypageVoiceType.Others)
    {
        const int categoryForAnyDay = 1, categoriesPerYear = 100;
        // Each year has its own block of a hundred categories: year 2 gives 201, so character 5
        // speaks from "Sound008_201_005". General ignores the year and gives category 1, which
        // year 0 gives as well. From year 10 on the category has four digits, such as 1001.
        int category = type == Sys.MypageVoiceType.General
            ? categoryForAnyDay
            : yearCount * categoriesPerYear + categoryForAnyDay;
        return getCueSheetInfo(Voices, category, id: charaId);
    }

    public static CueSheetInfo GetPeformanceSe(int id) => getCueSheetInfo(Plays, category: 1, id: id);

    /// <summary>The sounds of the theater, which other pages use as well.</summary>
    public static CueSheetInfo TheaterSounds => GetPeformanceSe(id: 1);
    /// <summary>
    /// Belongs to the type Shows, whereas GetPeformanceSe uses Plays, so the two name sheets in
    /// different folders: "Sound011" and "Sound010".
    /// </summary>
    [ForPatches] public static CueSheetInfo GetPeformanceBasicSe() => getCueSheetInfo(Shows, category: 5, id: 1);
    [ForPatches] public static CueSheetInfo GetPeformanceBgm(int id) => getCueSheetInfo(Shows, category: 2, id: id);

    public static CueSheetInfo GetInGameSeArbeitSe() => getCueSheetInfo(Pages, category: 1, id: 1);
    /// <summary>
    /// Shares its category with the effects sheet above and differs by id alone.
    /// </summary>
    public static CueSheetInfo GetInGameSeArbeitBgm() => getCueSheetInfo(Pages, category: 1, id: 2);
    [ForPatches] public static CueSheetInfo GetInGameSeArbeitCommon() => getCueSheetInfo(Pages, category: 3, id: 1);
    public static CueSheetInfo GetLoginSe() => getCueSheetInfo(Pages, category: 4, id: 1);
    public static CueSheetInfo GetRankUpSe() => getCueSheetInfo(Pages, category: 5, id: 1);
    public static CueSheetInfo GetLessonSe() => getCueSheetInfo(Pages, category: 6, id: 1);
    public static CueSheetInfo GetDigestSe() => getCueSheetInfo(Pages, category: 7, id: 1);
    /// <summary>
    /// This is the sheet "Sound012_008_001", which a SoundOrderPlayer reaches with a code that
    /// begins "012_008_001@".
    /// </summary>
    public static CueSheetInfo GetCardSe() => getCueSheetInfo(Pages, category: 8, id: 1);
    public static CueSheetInfo GetScoutSe() => getCueSheetInfo(Pages, category: 9, id: 1);
    public static CueSheetInfo GetStorySe() => getCueSheetInfo(Pages, category: 10, id: 1);
    public static CueSheetInfo GetChallengeRookieSe() => getCueSheetInfo(Pages, category: 12, id: 1);
    public static CueSheetInfo GetEtudeSe() => getCueSheetInfo(Pages, category: 13, id: 1);
    /// <summary>
    /// Effects and music of this page share category 13; id 2 is the music.
    /// </summary>
    public static CueSheetInfo GetEtudeBGm() => getCueSheetInfo(Pages, category: 13, id: 2);
    public static CueSheetInfo GetPebbponSe() => getCueSheetInfo(Pages, category: 14, id: 1);
    public static CueSheetInfo GetEventVoteSe() => getCueSheetInfo(Pages, category: 15, id: 1);
    public static CueSheetInfo GetOutingSe() => getCueSheetInfo(Pages, category: 17, id: 1);
    /// <summary>
    /// Category 18 holds a sheet for each id, so id 3 gives "Sound012_018_003", apart from the
    /// single sheet of GetOutingSe in category 17.
    /// </summary>
    [ForPatches] public static CueSheetInfo GetOutingMainSe(int id) => getCueSheetInfo(Pages, category: 18, id: id);
}
