/*
 * Shows one sentence at a time and waits for a tap. Setup fills in the face and text and has the
 * voice played; Tap runs the callback, through which TutorialMainManager calls Setup with the next
 * sentence.
 */
namespace Quorel.Features.Tutorial;

/// <summary>The guide's face with a sentence. A tap leads on.</summary>
public sealed class TutorialNavi : TutorialAnimator
{
    public enum State { On, Off }

    public const string PathFaces = "Atlas/guide.atlas";

    [Authored] TouchArea m_button = null!;
    [Authored] Sprite m_face = null!;
    [Authored] Label m_label = null!;
    Action? m_finishDel;
    bool m_isOut;
    bool IsLastSentence { get => m_isOut; set => m_isOut = value; }

    public State m_state { get; private set; } = State.Off;

    /// <param name="isLastSentence">Whether this is the last sentence, after which the guide leaves before the callback
    /// runs.</param>
    public void Setup(int faceId, int cueId, string text, Action? finishDel, bool isLastSentence)
    {
        Object.Active = true;
        m_face.Name = $"Navi_Face_{faceId:00}";
        m_label.Text = text;
        m_finishDel = finishDel;
        IsLastSentence = isLastSentence;
        // Reads whether the guide was there before this sentence, so m_state may only be set
        // afterwards.
        if (m_state == State.Off) In(Speak);
        else On(Speak);
        m_state = State.On;

        void Speak()
        {
            if (cueId != TutorialMainInfoAsset.VoiceNone) TutorialMainManager.PlayVoice(cueId);
        }
    }

    protected override void Made() =>
        m_face.Atlas = AppResourceManager.Load<Atlas>(PathFaces, TutorialMainManager.TagName);

    protected override void Begin()
    {
        AppClickSoundEventClick.Get(m_button.Object).Click += _ => Tap();
        // If Setup ran before Begin, the guide is already speaking and must stay active.
        if (m_state == State.Off) Object.Active = false;
    }

    public void Tap()
    {
        if (!IsLastSentence) m_finishDel?.Invoke();
        else Out(() =>
        {
            // Reset before the callback, so that a Setup called there brings the guide in anew and
            // she isn't hidden afterwards.
            m_state = State.Off;
            Object.Active = false;
            m_finishDel?.Invoke();
        });
    }
}
