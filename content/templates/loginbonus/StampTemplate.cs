using System.Numerics;
using Quorel.Engine.Motion;
using Quorel.Features.LoginBonus;
using Quorel.Platform.Sound;
using Cue = Quorel.Platform.Sound.AppSound.LoginSeCue;

namespace Quorel.Content.Templates.LoginBonus;

/// <summary>
/// One day on the ticket of the login bonus: the stamp falls, a ring spreads and the gift hops. Tomorrow's place only
/// glows.
/// </summary>
static class StampTemplate
{
    const float FallDuration = 0.18f;

    static readonly StateSet s_states = new("LoginStamp", "Off",
    [
        new("Off", 0, false, [Moves.Hidden("Stamp"), Moves.Hidden("Next"), Moves.Hidden("Ring")]),
        CreateStampClip("In_Stamp", 0),
        CreateStampClip("In_Circle", 0.3f),
        new("On_Stamp", 0, false, [Moves.Hidden("Next"), Moves.Hidden("Ring")]),
        new("In_Lightline", 0.4f, false,
            [Moves.Hidden("Stamp"), Moves.Hidden("Ring"), new("Next", "Value", true, [new(0, -1), new(0.3f, 0)]),
                new("Next", "Rotation.Z", true, [new(0, 90), new(0.4f, 0, Ease.Out)])],
            [LoginBonusTemplates.Sound(0.05f, Cue.Tomorrow)]),
        new("On_Lightline", 1.6f, true,
            [Moves.Hidden("Stamp"), Moves.Hidden("Ring"),
                new("Next", "Value", true, [new(0, 0), new(0.8f, -0.4f, Ease.InOut), new(1.6f, 0, Ease.InOut)])]),
        new("On_Lightline_SeOff", 0.1f, false,
            [Moves.Hidden("Stamp"), Moves.Hidden("Ring"), new("Next", "Value", true, [new(0, 0), new(0.1f, -1)])]),
    ]);

    /// <summary>The height of the stamp on its day.</summary>
    const float StampY = -72;

    public static void Write(TemplateMaker t)
    {
        t.Add<LoginBonusItem>().Add<AppAnimationSoundHelperLoginSe>().Moves(s_states);
        t.Sprite("Lit", "Row_1", 0, 0, 144, 230);
        t.Sprite("Place", "LoginStamp_0", 0, StampY);
        t.Sprite("Next", "LoginStamp_Next", 0, StampY);
        t.Picture("Texture", 56, 56, 0, 55);
        t.Label("LabelNum", "×1", Letters.BodyBold, 0, 17);
        t.Label("LabelName", "Yesterday's Cheese Roll", Letters.Note with { LineHeight = 18 }, 0, -14, 132, 38);
        t.Sprite("Ring", "Tap_Ring", 0, StampY);
        t.Sprite("Stamp", "LoginStamp_1", 0, StampY);
        t.BringForward(40);
    }

    /// <param name="glowDuration">Seconds in which the place lights up first.</param>
    static MotionClip CreateStampClip(string name, float glowDuration) => new(name, glowDuration + 0.6f, false,
    [
        new("Next", "Value", true,
            glowDuration == 0
                ? [new(0, -1)]
                : [new(0, -1), new(glowDuration / 2, 0), new(glowDuration + FallDuration, 0),
                    new(glowDuration + FallDuration + 0.05f, -1)]),
        new("Stamp", "Value", true, [new(0, -1), new(glowDuration, -1), new(glowDuration + 0.06f, 0)]),
        new("Stamp", "Scale", true,
            [new(0, new Vector3(0.6f)), new(glowDuration, new Vector3(0.6f)),
                new(glowDuration + FallDuration, default, Ease.In)]),
        new("Ring", "Value", true,
            [new(0, -1), new(glowDuration + FallDuration, -1), new(glowDuration + FallDuration + 0.01f, 0),
                new(glowDuration + FallDuration + 0.36f, -1, Ease.Out)]),
        new("Ring", "Scale", true,
            [new(0, new Vector3(-0.4f)), new(glowDuration + FallDuration, new Vector3(-0.4f)),
                new(glowDuration + FallDuration + 0.36f, new Vector3(0.7f), Ease.Out)]),
        new("Texture", "Position.Y", true,
            [new(0, 0), new(glowDuration + FallDuration, 0), new(glowDuration + FallDuration + 0.12f, 14, Ease.Out),
                new(glowDuration + FallDuration + 0.3f, 0, Ease.Swing)]),
    ],
        [LoginBonusTemplates.Sound(glowDuration + FallDuration, Cue.Hanko),
            LoginBonusTemplates.Sound(glowDuration + FallDuration + 0.12f, Cue.PresentGet)]);
}
