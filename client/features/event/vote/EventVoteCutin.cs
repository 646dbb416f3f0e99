/*
 * Plays the scene in the ballot box after a vote, driven by animations and taps. Show starts "In"
 * together with a timed run of sounds; the end of "In" or a tap leads to On, which waits for
 * another tap. That tap calls the leaves callback and plays "Out", and when this ends the object
 * is hidden and finish is called. Show can be called again, because it sets data, callbacks and
 * tap handler anew.
 */
using System.Collections;

namespace Quorel.Features.Event.Vote;

/// <summary>Inside the ballot box it is dark, and somebody is sitting there, whose paper comes down through the slot.</summary>
public sealed class EventVoteCutin : Component
{
    public const string Path = "Prefab/UI/Event/Event_Vote_Cutin";
    const string Tag = AppSceneEventVoteChrMain.TagName;

    /// <summary>When the paper falls, the match burns and the voice begins.</summary>
    const float Falls = 0.2f, Burns = 0.9f, Speaks = 1.2f;

    [Authored, Plays("In", "On", "Out", "Off")] Animator m_anime = null!;
    [Authored] Picture m_baseImgChr = null!, m_sdwImgChr = null!;
    [Authored] Label m_msgLabel = null!;
    [Authored] SceneObject m_linkSdChr = null!;
    [Authored] TouchArea m_tap = null!;

    SdChrBase? m_sdChr;
    Routine? m_play;
    EventData m_data = null!;
    Action m_leaves = null!, m_finish = null!;

    /// <param name="leaves">The player has seen enough.</param>
    /// <param name="finish">It is gone.</param>
    public void Show(EventData data, Action leaves, Action finish)
    {
        (m_data, m_leaves, m_finish) = (data, leaves, finish);
        Object.Active = true;
        m_baseImgChr.Texture = m_sdwImgChr.Texture = AppResourceManager.Load<Texture>(data.PathChrTexture, Tag);
        m_sdChr ??= new(m_linkSdChr, data.PathSdTexture, Tag);
        m_msgLabel.Text = data.Candidate.cheer_serif ?? "";
        m_sdChr.Play("Act_801_Support_Cut_00", "Face_Support_Cut00");
        Play("In", On);
        m_play = Run(Sounds());
        TouchEvents.Of(m_tap).Click = _ =>
        {
            AppBasicCueSheet.ClickPlay();
            // A tap cuts the opening short: the remaining sounds are dropped, and the voice that
            // Sounds would have started last is heard at once.
            m_play?.Stop();
            m_data.PlayVoice();
            On();
        };
    }

    IEnumerator Sounds()
    {
        m_data.PlaySe("se_Vote01");
        yield return Wait.Seconds(Falls);
        m_data.PlaySe("se_Vote04");
        // The constants count from the start, so each wait is a difference: 0.9 - 0.2 gives 0.7
        // seconds, and 0.3 more bring the voice at 1.2.
        yield return Wait.Seconds(Burns - Falls);
        m_data.PlaySe("se_Vote05");
        yield return Wait.Seconds(Speaks - Burns);
        m_data.PlayVoice();
    }

    void On()
    {
        Play("On");
        m_sdChr!.Play("Act_801_Support_Cut_01", "Face_Support_Cut01");
        // Replaces the handler from Show, so the next tap leaves instead of skipping.
        TouchEvents.Of(m_tap).Click = _ =>
        {
            AppBasicCueSheet.ClickPlay();
            // Cleared before anything else happens, so that a tap during "Out" can't call leaves
            // and finish a second time.
            TouchEvents.Of(m_tap).Click = null;
            m_data.PlaySe("se_Vote03");
            m_sdChr!.Play("Act_801_Support_Cut_02", "Face_Support_Cut02");
            m_leaves();
            Play("Out", () =>
            {
                Object.Active = false;
                m_finish();
            });
        };
    }

    /// <summary>
    /// Stops the running state before the next begins, and calls then when the new one reports
    /// back. "On" has no follow-up, since there the player's tap goes on.
    /// </summary>
    void Play(string state, Action? then = null)
    {
        var anime = AnimatorHelper.Get(m_anime);
        anime.Stop();
        anime.Play(state, _ => then?.Invoke());
    }
}
