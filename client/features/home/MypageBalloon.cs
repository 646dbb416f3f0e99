/*
 * Shows one spoken line at a time: setBallonLabel has MypageVoiceManager start a voice and fills
 * the balloon with the text it returns, while the animator brings the balloon in and out. The name
 * and the plate follow the scene's selectCharaNumber, but the voice follows the slot passed in, so
 * both must mean the same place before a call. LineSaid then tells a listener which face goes with
 * the line.
 */
using Quorel.Features.Lesson;
using Quorel.Ui.People;

namespace Quorel.Features.Home;

/// <summary>The balloon with the actor's first name and line.</summary>
public sealed class MypageBalloon : Component
{
    [Authored, Plays("In", "Out", "Off")] Animator m_ballonAnimation = null!;
    [Authored] Label m_labelName = null!, m_labelText = null!;
    [Authored] Sprite m_plate = null!;
    bool startFlag;
    int m_selectCharaNumber;

    /// <summary>Called with each line and the face that belongs to it.</summary>
    public Action<string, string>? LineSaid { get; set; }

    public void In(int favouriteSlot)
    {
        // Only the first call picks a line; later calls bring the balloon back with the words it
        // already holds.
        if (!startFlag) setBallonLabel(favouriteSlot, isActorNew: false);
        startFlag = true;
        m_ballonAnimation.Restart("In", onEnd: null);
    }

    public void setBallonLabel(int favouriteSlot, bool isActorNew)
    {
        m_selectCharaNumber = favouriteSlot;
        m_labelName.Text = charaFirstName();
        if (AppSceneMypage.Instance!.GetDeckFavoriteCharaObj() is { } speaker
            && LessonMainDataAsset.FindPlateColour(speaker.chara_id, AppSceneMypage.TagName) is { } colour)
            m_plate.Tint = colour;
        var voices = MypageVoiceManager.Instance!;
        // VoicePlay must run before PlayingVoiceId is read, so that the face is looked up for the
        // new voice. A voice without an entry gets "smile".
        m_labelText.Text = voices.VoicePlay(favouriteSlot, isActorNew);
        var facesByVoiceId = LivingBook.Current.FacesOnHomePage;
        LineSaid?.Invoke(m_labelText.Text, facesByVoiceId.GetValueOrDefault(voices.PlayingVoiceId, "smile"));
        m_labelText.Object.GetOrAdd<LetterByLetter>().Play();
    }

    public static string charaFirstName() =>
        AppSceneMypage.Instance!.GetDeckFavoriteCharaObj() is { } chara
            ? SysString.GetD_FirstName(chara.chara_first_name_id) ?? ""
            : "";

    /// <summary>Hides the balloon. Before it was first shown, this does nothing.</summary>
    public void Out(Action? action)
    {
        if (startFlag) m_ballonAnimation.Restart("Out", action);
    }

    public void ChangeCharacter(int favouriteSlot)
    {
        m_ballonAnimation.Restart("In", onEnd: null);
        setBallonLabel(favouriteSlot, isActorNew: true);
    }

    /// <summary>Shows another line. The page calls this from time to time.</summary>
    public void Auto() => TapChangeMessage(favouriteSlot: m_selectCharaNumber); // without a tap

    /// <summary>
    /// The words change only when the balloon has gone out, so the player doesn't see one line
    /// replaced by another.
    /// </summary>
    public void TapChangeMessage(int favouriteSlot) => m_ballonAnimation.Restart("Out", () =>
    {
        setBallonLabel(favouriteSlot, isActorNew: false);
        m_ballonAnimation.Restart("In", onEnd: null);
    });
}
