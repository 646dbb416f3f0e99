/*
 * Builds the template of one day's place and the clips that play on it. Write makes the sprites,
 * and the clips address them by the names Stamp, Next, Ring and Texture, so the two must agree.
 * CreateStampClip makes both stamping clips from one timeline, with or without a glow before the
 * fall, and takes its sound events from LoginBonusTemplates.Sound.
 */
using System.Numerics;
using Quorel.Engine.Motion;
using Quorel.Features.LoginBonus;
using Quorel.Platform.Sound;
using static Quorel.Content.Templates.ClipMaker;
using Cue = Quorel.Platform.Sound.AppSound.LoginSeCue;

namespace Quorel.Content.Templates.LoginBonus;

/// <summary>
/// One day on the ticket of the login bonus: the stamp falls, a ring spreads and the gift hops. Tomorrow's place only
/// glows.
/// </summary>
static class StampTemplate
{
    /// <summary>
    /// The moment of impact is glowDuration + FallDuration, and the ring, the hop and the sounds
    /// are timed from it. Without a glow the stamp lands at 0.18, the gift is highest at 0.30 and
    /// back at 0.48, and the ring is gone at 0.54, within the clip's 0.6. A glow of 0.3 moves these
    /// times and the clip's end by 0.3.
    /// </summary>
    const float FallDuration = 0.18f;

    /// <summary>
    /// The clips hide the parts they don't show, so that nothing is left over from the clip before.
    /// On_Lightline begins and ends with Next fully shown, and so repeats without a jump.
    /// </summary>
    static readonly StateSet s_stampStates = new("LoginStamp", "Off",
    [
        Clip("Off", duration: 0, Hide("Stamp"), Hide("Next"), Hide("Ring")),
        CreateStampClip("In_Stamp", glowDuration: 0),
        CreateStampClip("In_Circle", glowDuration: 0.3f),
        Clip("On_Stamp", duration: 0, Hide("Next"), Hide("Ring")),
        Clip("In_Lightline", 0.4f,
            Hide("Stamp"),
            Hide("Ring"),
            Fade("Next", At(0, Hidden), At(0.3f, Shown)),
            ChangeBy("Next", "Rotation.Z", At(0, 90), At(0.4f, 0, Ease.Out))) with
        {
            Events = [LoginBonusTemplates.Sound(time: 0.05f, Cue.Tomorrow)],
        },
        Loop("On_Lightline", 1.6f,
            Hide("Stamp"),
            Hide("Ring"),
            Fade("Next", At(0, Shown), At(0.8f, -0.4f, Ease.InOut), At(1.6f, Shown, Ease.InOut))),
        Clip("On_Lightline_SeOff", 0.1f, Hide("Stamp"), Hide("Ring"), Fade("Next", At(0, Shown), At(0.1f, Hidden))),
    ]);

    /// <summary>The Y of the stamp, from the middle of the day's part of the ticket.</summary>
    const float StampY = -72;

    /// <summary>
    /// The place, the glow, the ring and the stamp share StampY, so that the stamp lands on its
    /// place and the ring spreads from there.
    /// </summary>
    public static void Write(TemplateMaker t)
    {
        t.Add<LoginBonusItem>().Add<AppAnimationSoundHelperLoginSe>().Animate(s_stampStates);
        t.Sprite("TodayLight", "Row_1", w: 144, h: 230);
        t.Sprite("Place", "LoginStamp_0", 0, StampY);
        t.Sprite("Next", "LoginStamp_Next", 0, StampY);
        t.Picture("Texture", w: 56, h: 56, y: 55);
        t.Label("LabelNum", "×1", Letters.BodyBold, 0, 17);
        t.Label("LabelName", "Yesterday's Cheese Roll", Letters.Note with { LineHeight = 18 }, 0, -14, w: 132, h: 38);
        t.Sprite("Ring", "Tap_Ring", 0, StampY);
        t.Sprite("Stamp", "LoginStamp_1", 0, StampY);
        t.BringForward(40);
    }

    /// <param name="glowDuration">Seconds in which the place lights up first.</param>
    static MotionClip CreateStampClip(string name, float glowDuration) => Clip(name, glowDuration + 0.6f,
        Fade("Next",
            glowDuration == 0
                ? [At(0, Hidden)]
                : [At(0, Hidden), At(glowDuration / 2, Shown), At(glowDuration + FallDuration, Shown),
                    At(glowDuration + FallDuration + 0.05f, Hidden)]),
        Fade("Stamp", At(0, Hidden), At(glowDuration, Hidden), At(glowDuration + 0.06f, Shown)),
        ChangeBy("Stamp", "Scale",
            At(0, new Vector3(0.6f)), At(glowDuration, new Vector3(0.6f)), At(glowDuration + FallDuration, 0, Ease.In)),
        Fade("Ring",
            At(0, Hidden), At(glowDuration + FallDuration, Hidden), At(glowDuration + FallDuration + 0.01f, Shown),
            At(glowDuration + FallDuration + 0.36f, Hidden, Ease.Out)),
        ChangeBy("Ring", "Scale",
            At(0, new Vector3(-0.4f)), At(glowDuration + FallDuration, new Vector3(-0.4f)),
            At(glowDuration + FallDuration + 0.36f, new Vector3(0.7f), Ease.Out)),
        ChangeBy("Texture", "Position.Y",
            At(0, 0), At(glowDuration + FallDuration, 0), At(glowDuration + FallDuration + 0.12f, 14, Ease.Out),
            At(glowDuration + FallDuration + 0.3f, 0, Ease.Swing))) with
    {
        Events =
        [
            LoginBonusTemplates.Sound(glowDuration + FallDuration, Cue.Hanko), // the stamp
            LoginBonusTemplates.Sound(glowDuration + FallDuration + 0.12f, Cue.PresentGet),
        ],
    };
}
