/*
 * Shows who rehearses at a lesson's spot. The dialog passes the lesson's ids to its content, which
 * looks the spot up in the master data and fills in the troupe and the partners before the dialog
 * opens. The arrays of places, pictures, names and marks run in parallel: index i means the same
 * partner in each, so a place in use needs an entry in all of them.
 */
using Quorel.Features.Lesson;

namespace Quorel.Features.Outing;

/// <summary>A dialog with the partners who wait at a spot to rehearse, and their troupe.</summary>
public sealed class UIDialogLessonPartner : UIDialog
{
    public const string Path = "Prefab/UI/OutingSpotSel/DialogContL_LessonPartner";

    public void In(int programId, int lessonId)
    {
        ui!.FindFirst<UIDialogLessonPartnerMain>()!.Refresh(programId, lessonId, TagName);
        In();
    }
}

public sealed class UIDialogLessonPartnerMain : Component
{
    /// <summary>The distance from one partner to the next.</summary>
    public const float PartnerDistance = 146;

    static readonly Common[] s_troupeNames =
        [Common.ClassSpring, Common.ClassSummer, Common.ClassAutumn, Common.ClassWinter];

    [Authored] Sprite m_iconClass = null!;
    [Authored] Label m_textClass = null!;

    /// <summary>The places for the partners.</summary>
    [Authored] SceneObject[] m_partner = [];
    [Authored] Picture[] m_cardIcons = [];
    [Authored] Label[] m_name = [];
    /// <summary>The troupe's mark beside partners who take part in the lesson themselves.</summary>
    [Authored] Sprite[] m_charaIconClass = [];

    public void Refresh(int programId, int lessonId, Tag tagName)
    {
        // An unknown lesson is reported and leaves the content as it was.
        if (SysMaster.GetProgramLessonSpotObject(programId, lessonId) is not { } spot)
        {
            App.Assert("指定したIDのオブジェクトが見つかりません programId " + programId);
            return;
        }
        m_iconClass.Name = $"Icon_Class0{spot.tmp_team_type}";
        // Keeps the index within the four names: 0 yields the first, 5 the last.
        int troupe = Math.Clamp(spot.tmp_team_type, 1, s_troupeNames.Length);
        m_textClass.Text = SysString.GetCommon(s_troupeNames[troupe - 1]) ?? "";
        var partners = spot.partner_ids ?? [];
        for (int i = 0; i < m_partner.Length; i++)
        {
            m_partner[i].Active = i < partners.Length;
            if (i >= partners.Length) continue;
            // Centres the row on 0: three partners stand at -146, 0 and 146, two at -73 and 73.
            // Dividing by 2f keeps the half that integer division would drop.
            float x = (i - (partners.Length - 1) / 2f) * PartnerDistance;
            m_partner[i].Position = m_partner[i].Position with { X = x };
            m_cardIcons[i].Texture = AppResourceManager.Load<Texture>(
                SysPath.GetCardIcon(partners[i].pre_filename, partners[i].post_filename), tagName);
            m_name[i].Text = SysString.GetCharaFirstName(LessonChr.CharaIdOf(partners[i].pre_filename)) ?? "";
            m_charaIconClass[i].Object.Active = partners[i].position_no != null;
            m_charaIconClass[i].Name = m_iconClass.Name;
        }
    }
}
