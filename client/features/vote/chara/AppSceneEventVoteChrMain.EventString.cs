using Comm.Core.Api.GenericObjects.Master;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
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
            ? [Text(Words.Ev_Title05), Text(Words.Ev_Title03_FlowText02), Text(Words.Ev_Title03_FlowText04), isFavorite ? Text(Words.Ev_Title03_FlowText05)
                : null]
            : [Text(Words.Ev_Title05), Text(Words.Ev_Title10_FlowText01), Text(Words.Ev_Title10_FlowText02), null];

        public string DialogNextRewardTitle => Text(Words.Ev_Dialog_Title09);
        public string DialogNextRewardText(string points) => Text(Words.Ev_Dialog_Text08, points);
        public string DialogNextRewardAlreadyText => Text(Words.Ev_Dialog_Text13);
        public string DialogInputPtTitle => Text(Words.Ev_SendYell);
        public string DialogInputPtButton => Text(Words.Ev_SendYell);
        public string DialogInputPtUnownedTitle => Text(Words.Ev_Dialog_Title10);
        public string DialogInputPtUnownedText => Text(Words.Ev_Dialog_Text09);
        public string DialogConfirmDialogTitle => Text(Words.Ev_Dialog_Title11);
        public string DialogConfirmDialogText(uint points) => Text(Words.Ev_Dialog_Text10, $"{points:#,0}", CharaName);
        public string DialogYellPtResultTitle => Text(Words.Ev_Dialog_Title12);
        public string DialogEventVoteYellPtResult => Text(Words.Ev_Dialog_Text11, CharaName);
        public string DialogErrorTitle => SysString.GetCommon(Common.Error) ?? "";
        public string DialogErrorText => SysString.GetD_Error(FixedStringAppStringD_Error.ID.Error_071) ?? "";
        public string TapToEnter => SysString.GetCommon(Common.TapToEnter) ?? "";
        public string EventVoteCutinMsg => candidate.cheer_serif ?? "";
        public string EventVoteMsgChr => candidate.thanks_serif ?? "";

        static string Text(Words text, params object?[] args) => EventVoteText.Of(text, args);
    }
}
