/*
 * Init splits the character's profile text at line breaks and gives one line to each of eight
 * labels, then fills the backstage story and flavour text from ids on the card itself.
 */
namespace Quorel.Features.Cards;

/// <summary>Shows the profile of the card's character.</summary>
public sealed class UIDialogCardDetailProfile : Component
{
    [Authored]
    Label m_labelAge = null!, m_labelBirthday = null!, m_labelHeight = null!, m_labelBlood = null!,
        m_labelJob = null!, m_labelFlower = null!, m_labelHobby = null!, labelCv = null!, labelBackStage = null!,
        labelFlavorText = null!;

    public void Init(int cardID)
    {
        var card = SysMaster.GetCardObject(cardID)!;
        var profile = SysMaster.GetCharaProfileObject(card.chara_id, card.section_id, card.profile_id);
        // The profile's text has one line for each label, in this order.
        string[] lines = (profile == null ? "" : SysString.GetD_Profile(profile.profile_text_id) ?? "").Split('\n');
        Label[] labels = [m_labelAge, m_labelBirthday, m_labelHeight, m_labelBlood, m_labelJob, m_labelFlower,
            m_labelHobby, labelCv];
        // A missing profile or a text with too few lines leaves the remaining labels empty, and
        // lines after the eighth are ignored.
        for (int i = 0; i < labels.Length; i++) labels[i].Text = lines.ElementAtOrDefault(i) ?? "";
        labelBackStage.Text = SysString.GetD_StoryBack(card.backstage_name_id) ?? "";
        labelFlavorText.Text = SysString.GetD_Flavor(card.flavor_id) ?? "";
    }
}
