/*
 * Shows the favourite's card, name and line, and plays the voice that belongs to the line. SetUp
 * may run again with new data: it first releases the old cue sheet, then fills the views and adds
 * the new one. PlayVoice and StopVoice work on the cue sheet that SetUp has stored.
 */
using Quorel.Features.Lesson;

namespace Quorel.Features.Vote.Select;

/// <summary>The candidate for whom the player cheers most. A tap on the candidate repeats the spoken line.</summary>
public sealed class EventVoteChrSelectMainFavorite : EventVoteChrSelectMainBase
{
    [Authored] Picture m_texture = null!;
    [Authored] CommonButton m_charactor = null!;
    [Authored] SceneObject m_title = null!, m_balloon = null!;
    [Authored] Label m_text = null!, m_name = null!;
    [Authored] Sprite m_plate = null!;

    EventVoteChrSelectData.FavoriteData m_favorite = null!;
    AppCueSheet? m_voice;

    public override void SetUp(EventVoteChrSelectData data)
    {
        var tag = AppSceneEventVoteChrSelect.TagName;
        base.SetUp(data);
        // Has to come before m_favorite changes, because Remove names the cue sheet to release by
        // the old favourite.
        Remove();
        m_favorite = data.Favorite;
        m_title.Active = !IsOver && data.IsMember;
        m_texture.Texture = AppResourceManager.Load<Texture>(SysPath.GetCard20(m_favorite.cardId), tag);
        m_name.Text = SysString.GetCharaFirstName(m_favorite.charaId);
        m_text.Text = m_favorite.text;
        m_balloon.Active = m_favorite.text != "";
        LessonMainDataAsset.TintPlate(m_plate, m_favorite.charaId, tag);
        if (data.IsMember) m_charactor.SetDelegate(_ => PlayVoice());
        else m_charactor.Disable();
        // Without a cue sheet m_voice stays null, and PlayVoice then only runs the text effect.
        if (m_favorite.voiceCueSheet != "")
            m_voice = AppCueSheetManager.Instance?.addCueSheetList(m_favorite.voiceCueSheet,
                androidUseLowLatencyVoicePool: false, $"{m_favorite.voiceType}/{m_favorite.voiceCueSheet}");
    }

    public void PlayVoice()
    {
        StopVoice();
        m_voice?.playVoice(m_favorite.voiceCueName);
        m_text.Object.GetOrAdd<LetterByLetter>().Play();
    }

    public void StopVoice() => m_voice?.stop();

    public void Remove()
    {
        StopVoice();
        if (m_voice != null) AppCueSheetManager.Instance?.removeCueSheet(m_favorite.voiceCueSheet);
        m_voice = null;
    }
}
