/*
 * Fills, opens and closes the picture with the thanks. The profile calls Init only for the
 * favourite, as the two pictures are downloaded only then, and its confirm button calls Open.
 */
using Quorel.Features.Lesson;

namespace Quorel.Features.Vote.Chara;

/// <summary>The picture in which the player's favourite gives thanks after the vote.</summary>
public sealed class EventVoteChrMainMsg : EventVoteChrMainBase
{
    [Authored] Picture m_imgBg = null!, m_imgChr = null!;
    [Authored] Label m_labelMsg = null!, m_name = null!;
    [Authored] Sprite m_plate = null!;
    [Authored] CommonButton m_button = null!;

    public override void Init()
    {
        m_imgBg.Texture = AppResourceManager.Load<Texture>(Path.PathMsgBgTexture, Tag);
        m_imgChr.Texture = AppResourceManager.Load<Texture>(Path.PathMsgChrTexture, Tag);
        m_labelMsg.Text = Words.EventVoteMsgChr;
        m_name.Text = SysString.GetCharaFirstName(CharaId);
        LessonMainDataAsset.TintPlate(m_plate, CharaId, Tag);
        m_button.SetDelegate(_ => Close());
        AppAndroidBackManager.HandleKeysWhileActive(Object, onBack: Close);
    }

    public void Open()
    {
        In(finishDel: null, thenAllowsTouches: true);
        // Reuses the component from an earlier opening, so the text is spelled out again without a
        // second component on the label.
        m_labelMsg.Object.GetOrAdd<LetterByLetter>().Play();
    }

    /// <summary>
    /// The object is switched off only after the animation has ended. Until then the back key still
    /// belongs to this picture.
    /// </summary>
    void Close() => Out(() => Object.Active = false, thenAllowsTouches: true);
}
