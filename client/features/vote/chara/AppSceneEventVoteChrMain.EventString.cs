/*
 * Gathers the words of a candidate's page from the text table and from the candidate's own row.
 * The vote's section and the favourite flag are fixed when the object is made and don't follow the
 * vote, so WriteTexts makes a new object when the vote ends. The parts of the page read the
 * current object through Words, and so pick up the new one by themselves.
 */
namespace Quorel.Features.Vote.Chara;

public sealed partial class AppSceneEventVoteChrMain
{
    /// <summary>All words of a candidate's page.</summary>
    public sealed class EventString(MEventCheerPlaceObject candidate, Sys.VoteSection section, bool isFavorite)
    {
        public string CharaName { get; } = SysString.GetCharaFullName(candidate.chara_id);

        /// <summary>The name in the title bar, and up to three lines that pass by.</summary>
        public string?[] StaticMenu() => section == Sys.VoteSection.End
            ? [Ev_Title05.Text(), Ev_Title03_FlowText02.Text(), Ev_Title03_FlowText04.Text(),
                isFavorite ? Ev_Title03_FlowText05.Text() : null]
            : [Ev_Title05.Text(), Ev_Title10_FlowText01.Text(), Ev_Title10_FlowText02.Text(), null];

        public string DialogNextRewardTitle => Ev_Dialog_Title09.Text();
        /// <summary>
        /// Takes finished text, as CheersMissingForTitle has already grouped the digits.
        /// DialogConfirmDialogText takes the bare number and groups it itself.
        /// </summary>
        public string DialogNextRewardText(string points) => Ev_Dialog_Text08.Text(points);
        public string DialogNextRewardAlreadyText => Ev_Dialog_Text13.Text();
        public string DialogInputPtTitle => Ev_SendYell.Text();
        public string DialogInputPtButton => Ev_SendYell.Text();
        public string DialogInputPtUnownedTitle => Ev_Dialog_Title10.Text();
        public string DialogInputPtUnownedText => Ev_Dialog_Text09.Text();
        public string DialogConfirmDialogTitle => Ev_Dialog_Title11.Text();
        public string DialogConfirmDialogText(uint points) => Ev_Dialog_Text10.Text($"{points:#,0}", CharaName);
        public string DialogYellPtResultTitle => Ev_Dialog_Title12.Text();
        public string DialogEventVoteYellPtResult => Ev_Dialog_Text11.Text(CharaName);
        public string DialogErrorTitle => Common.Error.Text();
        public string DialogErrorText => Error_071.Text();
        public string TapToEnter => Common.TapToEnter.Text();
        /// <summary>
        /// A candidate without a line gives an empty text, so the label that shows it doesn't get
        /// null. The same holds for the thanks below.
        /// </summary>
        public string EventVoteCutinMsg => candidate.cheer_serif ?? "";
        public string EventVoteMsgChr => candidate.thanks_serif ?? "";
    }
}
