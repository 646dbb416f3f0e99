using Quorel.Features.Outing;

namespace Quorel.Features.Mission;

/// <summary>
/// A place for the card that the player trains during an event, with a mark that says whether the card is his.
/// </summary>
public class EventCardPlace : CommonLinkIcon
{
    /// <returns>Null when the event has no such card.</returns>
    public UEventTrainingCardObject? Show(int event_id, Tag tagName, bool hasEnded = false)
    {
        if (SysUser.GetEventTrainingCardObject(event_id) is not { } trainedCard)
        {
            App.Assert("event " + event_id + " has no training card");
            return null;
        }
        var icon = GetIcon(tagName);
        icon.Show(trainedCard.card_id, tagName);
        icon.SetJoin((hasCard: trainedCard.get_flag == 1, hasEnded) switch
        {
            (hasCard: true, hasEnded: true) => UICardIcon.JoinType.EventEnd_Joined,
            (hasCard: true, hasEnded: false) => UICardIcon.JoinType.Joined,
            (hasCard: false, hasEnded: true) => UICardIcon.JoinType.EventEnd_NotJoin,
            _ => UICardIcon.JoinType.NotJoin, // the player doesn't have the card yet
        });
        icon.EnableJoin(true); // the sign that says whether the card has joined the company
        return trainedCard;
    }
}

/// <summary>The spot of an outing, in the colours of the troupe that waits there.</summary>
public sealed class SpotMark : Component
{
    [Authored] Label m_label = null!;
    [Authored] Sprite m_class = null!;

    public void Show(int event_id, int spot)
    {
        Object.Active = true;
        int programId = SysMaster.GetEventObjectPassEventId(event_id)?.program_id ?? 0;
        m_label.Text = Sys.GetFixedString(m_label, OutingMapUtil.NameInProgram(programId, spot)) ?? "";
        int troupe = SysMaster.GetProgramLessonSpotObjectBySpotId(programId, spot)?.tmp_team_type
            ?? (int)Sys.TeamType.Others;
        m_class.Name = $"Icon_Class0{troupe}";
    }
}
