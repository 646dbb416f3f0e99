using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Vote.Chara;

public sealed partial class AppSceneEventVoteChrMain
{
    /// <summary>All words of a candidate's page.</summary>
    public sealed class EventString(MEventCheerPlaceObject candidate, Sys.VoteSection section, bool isFavorite)
    {
        public string CharaName { get; } = SysString.GetCharaFullName(candidate.chara_id);

        /// <summary>The name in the title bar, and up to three lines that pass by.</summary>
        public string?[] StaticMenu() => section == Sys.VoteSection.End
            ? [Words.Ev_Title05.Text(), Words.Ev_Title03_FlowText02.Text(), Words.Ev_Title03_FlowText04.Text(),
                isFavorite ? Words.Ev_Title03_FlowText05.Text() : null]
            : [Words.Ev_Title05.Text(), Words.Ev_Title10_FlowText01.Text(), Words.Ev_Title10_FlowText02.Text(), null];

        public string DialogNextRewardTitle => Words.Ev_Dialog_Title09.Text();
        public string DialogNextRewardText(string points) => Words.Ev_Dialog_Text08.Text(points);
        public string DialogNextRewardAlreadyText => Words.Ev_Dialog_Text13.Text();
        public string DialogInputPtTitle => Words.Ev_SendYell.Text();
        public string DialogInputPtButton => Words.Ev_SendYell.Text();
        public string DialogInputPtUnownedTitle => Words.Ev_Dialog_Title10.Text();
        public string DialogInputPtUnownedText => Words.Ev_Dialog_Text09.Text();
        public string DialogConfirmDialogTitle => Words.Ev_Dialog_Title11.Text();
        public string DialogConfirmDialogText(uint points) => Words.Ev_Dialog_Text10.Text($"{points:#,0}", CharaName);
        public string DialogYellPtResultTitle => Words.Ev_Dialog_Title12.Text();
        public string DialogEventVoteYellPtResult => Words.Ev_Dialog_Text11.Text(CharaName);
        public string DialogErrorTitle => Common.Error.Text();
        public string DialogErrorText => FixedStringAppStringD_Error.ID.Error_071.Text();
        public string TapToEnter => Common.TapToEnter.Text();
        public string EventVoteCutinMsg => candidate.cheer_serif ?? "";
        public string EventVoteMsgChr => candidate.thanks_serif ?? "";
    }
}
