/*
 * Builds the paths of a candidate's pictures and prefabs from the ids in the candidate's row, and
 * lists what has to be downloaded before the page opens. DownloadResource passes that list on, and
 * adds the megaphone once the vote is over and the two thanks pictures for the favourite, so these
 * aren't in the list.
 */
using Quorel.Features.Lesson;

namespace Quorel.Features.Vote.Chara;

public sealed partial class AppSceneEventVoteChrMain
{
    /// <summary>The paths of the files that a candidate's page needs.</summary>
    public sealed class PathData(MEventCheerPlaceObject candidate)
    {
        public const string Page = "Prefab/UI/Event/Event_Vote_ChrMain",
            Megaphone = "Prefab/3D/OptionParts/Tool_Megaphone", Heart = "Prefab/3D/EtudeMain/Eff/Eff_Heart";

        int PictureCardId => candidate.card_id3;
        public string PathSdTexture => SysPath.GetSdChr(PictureCardId);
        public string PathChrTexture => SysPath.GetCard20(PictureCardId);
        /// <summary>
        /// Pads the id to three digits: character 7 gives VotePoster_007.png.
        /// </summary>
        public string PathPosterTexture => $"Img/VotePoster/VotePoster_{candidate.chara_id:000}.png";
        public string PathTitleIcon => SysPath.GetIcon((int)Sys.ItemType.Title, candidate.title_id);

        /// <summary>The picture beside the candidate's thanks: a card made for it, or else the usual one.</summary>
        public string PathMsgChrTexture => SysPath.GetCard20(candidate.card_id_thanks ?? PictureCardId);
        /// <summary>
        /// Pads the team to two digits: team 3 gives VoteBg_03.png, and a character without a row
        /// gives VoteBg_00.png.
        /// </summary>
        public string PathMsgBgTexture =>
            $"Img/VoteBg/VoteBg_{SysMaster.GetCharaObject(candidate.chara_id)?.team_type ?? 0:00}.png";

        /// <summary>
        /// Includes the prefabs of dialogs and of the cut-in, which open only later, so that a
        /// ballot has just the sounds left to download.
        /// </summary>
        public string[] DownloadPathList() =>
        [
            PathSdTexture, PathChrTexture, PathPosterTexture, PathTitleIcon, Page + ".prefab",
            EventVoteInputPt.Path + ".prefab", UIDialogEventPtRewardMain.Path + ".prefab",
            EventVoteCutin.Path + ".prefab", EventVoteYellPtResult.Path + ".prefab", SysPath.SdChr.Prefab.SdChr,
            SysPath.Dialog.Prefab.TouchScreen, LessonMainDataAsset.AssetPath, Heart + ".prefab",
        ];
    }
}
