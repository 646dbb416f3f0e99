/*
 * Fills the steps of LoginBonusPage with an actor who greets a new player by voice and speech
 * balloon. Init takes the card and message from the scene and the gifts from the server's answer,
 * and has to run before In, which stamps the day that Init has set. The voice starts at an event
 * of the page's animation or, at the latest, when the page begins to wait.
 */
namespace Quorel.Features.LoginBonus;

/// <summary>The page of one of a new player's first days, on which an actor greets the player.</summary>
public sealed class LoginBonusRookie : LoginBonusPage
{
    const string GreetingCue = "0";

    [Authored, Plays("In", "On", "Off")] Animator m_anime = null!;
    [Authored, Plays("In", "On", "Off")] Animator m_animeSelif = null!;
    [Authored] UITextureAlphaTransition m_chr = null!;
    [Authored] Label m_balloonLabel = null!, m_label = null!;
    [Authored] Picture m_texture = null!;
    AppCueSheet? m_cueSheet;
    /// <summary>
    /// Set at the first call of Speak and not reset, so that the animation event and
    /// ShowWaitingState together start the voice only once.
    /// </summary>
    bool m_voiceDone;
    Animator SpeechBalloon => m_animeSelif;

    public void Init()
    {
        var scene = AppSceneLoginBonus.Instance!;
        var answer = AppSceneLoginBonus.Response;
        // Throws when the answer has no rookie login count, so the page is only for days that have
        // one.
        int day = answer.u_loginbonus_rookie!.login_count!.Value;
        ShowPicture(m_chr, scene.rookieCharaID == 0 ? "" : SysPath.GetCard20(scene.rookieCardID));
        m_balloonLabel.Text = scene.rookieMessage;
        SpeechBalloon.Object.Active = scene.rookieMessage != "";
        SpeechBalloon.Restart("Off");
        // The page's animation says when the actor begins to speak.
        m_anime.Object.GetOrAdd<AnimationEventHelper>().Event = _ => Speak();
        if (SysMaster.GetLoginbonusRookieObject(day) is { } giftRow)
        {
            var gift = new LoginBonusReward(giftRow.type, giftRow.num, giftRow.option_id);
            ShowPicture(m_texture, gift.Icon);
            m_label.Text = Sys.GetFixedString(m_label, gift.Text) ?? gift.Text;
        }
        m_itemList.Init([.. (answer.m_loginbonus_rookie ?? [])
            .Select(static row => new LoginBonusReward(row.type, row.num, row.option_id))], day);
    }

    protected override void Enter(Action onEntered) => m_anime.Restart("In", onEntered);

    protected override void Greet(Action onGreeted)
    {
        m_balloonLabel.Object.GetOrAdd<LetterByLetter>().Play();
        SpeechBalloon.Restart("In", onGreeted);
    }

    protected override void ShowWaitingState()
    {
        Speak();
        m_anime.Restart("On");
        SpeechBalloon.Restart("On");
    }

    /// <summary>
    /// The voice may sound on while the page goes out; it is stopped before onGone reports that the
    /// page has left.
    /// </summary>
    protected override void Leave(Action onGone) => m_anime.Restart("Off", () =>
    {
        m_cueSheet?.stop(GreetingCue);
        onGone();
    });

    void Speak()
    {
        if (m_voiceDone) return;
        m_voiceDone = true;
        m_cueSheet = LoadVoice(AppSceneLoginBonus.Instance!.rookieCharaID);
        m_cueSheet?.playVoice(GreetingCue);
    }
}
