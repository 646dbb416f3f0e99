/*
 * Shows one notebook entry in two ways: Write fills in a log line with its gain and a sign chosen
 * by SignOf, then plays the entry movement, while Say puts up bare text without gain, sign or
 * movement. Clear is Say with an empty text, so a row can be reused in any order.
 */
using Kind = Quorel.Features.Lesson.LessonLog.PerformanceType;

namespace Quorel.Features.Lesson;

/// <summary>A line of the notebook: a sign, what happened, and how much it brought.</summary>
public sealed class LessonMemoLine : Component
{
    [Authored] Sprite m_sign = null!;
    [Authored] Label m_text = null!, m_gain = null!;
    [Authored, Plays("On", "In")] Animator m_move = null!;

    public Vector3 SignPosition => m_sign.Object.ScenePosition;

    public void Clear() => Say("");

    public void Say(string text)
    {
        (m_text.Text, m_gain.Text) = (text, "");
        m_sign.Object.Active = false;
    }

    public void Write(LessonLog.Line line)
    {
        (m_text.Text, m_gain.Text) = (line.Message, line.Gain);
        string signName = SignOf(line.Kind);
        m_sign.Object.Active = signName != "";
        // A hidden sign keeps its previous name, as the empty string only means that there is no
        // picture to set.
        if (signName != "") m_sign.Name = signName;
        m_move.Play("In", startProgress: 0);
    }

    /// <summary>
    /// Kinds without a case give "", which makes Write hide the sign; kItemDrop, for example, gives
    /// "It_Chest" and shows it.
    /// </summary>
    public static string SignOf(Kind kind) => kind switch
    {
        Kind.kExp or Kind.kActorsHighExp or Kind.kPlayerExpBoost or Kind.kRankUp
            or Kind.kRankLimit => "Cn_Exp", // the last one: experience beyond the last rank
        Kind.kFriendship or Kind.kFriendshipComplete or Kind.kUnitFriendship or Kind.kActorsHighFriendship
            or Kind.kActorsHighUnitFriendship => "Cn_Heart",
        Kind.kTension or Kind.kFeverStart or Kind.kFeverCount or Kind.kFeverEnd => "Cn_Tension",
        Kind.kItemDrop => "It_Chest",
        Kind.kNewMember => "Ic_Member",
        Kind.kEventPerformance or Kind.kEventEtude or Kind.kEventOuting => "Ic_Acting",
        _ => "",
    };
}
