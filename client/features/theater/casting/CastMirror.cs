/*
 * Shows one role and the card that is cast in it. Create sets the role's plate and connects the
 * touches; Change then follows for each new card. It updates the mirror, ribbon and badge at once,
 * but the portrait only when its picture has been downloaded.
 */
using Quorel.Features.Cards;

namespace Quorel.Features.Theater;

/// <summary>A role and who plays it, as a mirror in the dressing room: dark until somebody looks out of it.</summary>
public sealed class CastMirror : Component
{
    [Authored, Plays("In", "Off")] Animator m_face = null!;
    [Authored] Sprite m_mirror = null!, m_plate = null!, m_badge = null!;
    [Authored] Picture m_portrait = null!;
    [Authored] Label m_plateName = null!, m_role = null!, m_question = null!;
    [Authored] SceneObject m_ribbon = null!;
    [Authored] TouchArea m_area = null!;

    public int CardId { get; private set; } = UICardIcon.NoNumber;

    static PerformanceUnitSelManager Play => PerformanceUnitSelManager.Instance!;

    /// <summary>
    /// Call this once per mirror, since each call adds another pair of touch handlers.
    /// </summary>
    public void Create(PerformanceUnitSelManager.CastPlate plate, string role, Action clickEvent)
    {
        (m_plate.Name, m_plateName.Text, m_role.Text) = (plate.spriteName, plate.labelName, role);
        AppClickSoundEventClick.Get(m_area.Object).Click += _ => clickEvent();
        LongTapHelper.Get(m_area.Object).OnLongTap += () =>
        {
            // Reads CardId at the time of the long tap, so it shows the current card; an empty
            // mirror opens nothing.
            if (CardId > 0) StaticDialog.CardDetail_InAlbumCard(CardId, seasonBadges: [Play.GetSeasonBadge(CardId)]);
        };
    }

    /// <param name="formal">That is whoever played it on the first night.</param>
    public void Change(int cardId, bool formal)
    {
        // Must be set before the download, whose callback compares it: if card 7 is followed by
        // card 9, the callback for 7 finds 9 and leaves the portrait alone.
        CardId = cardId;
        bool cast = cardId > 0;
        m_mirror.Name = cast ? "Mirror_1" : "Mirror_0";
        (m_question.Object.Active, m_ribbon.Active) = (!cast, formal);
        var badge = Play.GetSeasonBadge(cardId);
        m_badge.Object.Active = badge != UICardIcon.SeasonBadge.None;
        // Removes the previous face at once, so that it isn't seen under the new role data while
        // the next picture loads.
        m_portrait.Texture = null;
        if (!cast) return;
        SysDownload.Then(this, AppScenePerformanceUnitSel.TagName, [SysPath.GetCard05(cardId)], () =>
        {
            // Somebody else may have been picked meanwhile.
            if (CardId != cardId) return;
            m_portrait.Texture = AppResourceManager.Load<Texture>(SysPath.GetCard05(cardId), AppScenePerformanceUnitSel.TagName);
            m_face.Play("In", 0);
        });
    }
}
