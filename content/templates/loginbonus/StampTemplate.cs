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
    const float Fall = 0.18f;

    static readonly StateSet s_states = new("LoginStamp", "Off",
    [
        new("Off", 0, false, [Moves.Hidden("Stamp"), Moves.Hidden("Next"), Moves.Hidden("Ring")]),
        Stamped("In_Stamp", 0),
        Stamped("In_Circle", 0.3f),
        new("On_Stamp", 0, false, [Moves.Hidden("Next"), Moves.Hidden("Ring")]),
        new("In_Lightline", 0.4f, false,
            [Moves.Hidden("Stamp"), Moves.Hidden("Ring"), new("Next", "Value", true, [new(0, -1), new(0.3f, 0)]),
                new("Next", "Turn.Z", true, [new(0, 90), new(0.4f, 0, Ease.Out)])],
            [LoginBonusTemplates.Sound(0.05f, Cue.Tomorrow)]),
        new("On_Lightline", 1.6f, true,
            [Moves.Hidden("Stamp"), Moves.Hidden("Ring"),
                new("Next", "Value", true, [new(0, 0), new(0.8f, -0.4f, Ease.InOut), new(1.6f, 0, Ease.InOut)])]),
        new("On_Lightline_SeOff", 0.1f, false,
            [Moves.Hidden("Stamp"), Moves.Hidden("Ring"), new("Next", "Value", true, [new(0, 0), new(0.1f, -1)])]),
    ]);

    /// <summary>The height of the stamp on its day.</summary>
    const float Stamp = -72;

    public static void Write(TemplateMaker t)
    {
        t.Add<LoginBonusItem>().Add<AppAnimationSoundHelperLoginSe>().Moves(s_states);
        t.Sprite("Lit", "Row_1", 0, 0, 144, 230);
        t.Sprite("Place", "LoginStamp_0", 0, Stamp);
        t.Sprite("Next", "LoginStamp_Next", 0, Stamp);
        t.Picture("Texture", 56, 56, 0, 55);
        t.Label("LabelNum", "×1", Letters.Press, 0, 17);
        t.Label("LabelName", "Yesterday's Cheese Roll", Letters.Note with { Line = 18 }, 0, -14, 132, 38);
        t.Sprite("Ring", "Tap_Ring", 0, Stamp);
        t.Sprite("Stamp", "LoginStamp_1", 0, Stamp);
        t.Front(40);
    }

    /// <param name="circle">Seconds in which the place lights up first.</param>
    static MotionClip Stamped(string name, float circle) => new(name, circle + 0.6f, false,
    [
        new("Next", "Value", true,
            circle == 0
                ? [new(0, -1)]
                : [new(0, -1), new(circle / 2, 0), new(circle + Fall, 0), new(circle + Fall + 0.05f, -1)]),
        new("Stamp", "Value", true, [new(0, -1), new(circle, -1), new(circle + 0.06f, 0)]),
        new("Stamp", "Scale", true,
            [new(0, new Vector3(0.6f)), new(circle, new Vector3(0.6f)), new(circle + Fall, default, Ease.In)]),
        new("Ring", "Value", true,
            [new(0, -1), new(circle + Fall, -1), new(circle + Fall + 0.01f, 0),
                new(circle + Fall + 0.36f, -1, Ease.Out)]),
        new("Ring", "Scale", true,
            [new(0, new Vector3(-0.4f)), new(circle + Fall, new Vector3(-0.4f)),
                new(circle + Fall + 0.36f, new Vector3(0.7f), Ease.Out)]),
        new("Texture", "Place.Y", true,
            [new(0, 0), new(circle + Fall, 0), new(circle + Fall + 0.12f, 14, Ease.Out),
                new(circle + Fall + 0.3f, 0, Ease.Swing)]),
    ],
        [LoginBonusTemplates.Sound(circle + Fall, Cue.Hanko),
            LoginBonusTemplates.Sound(circle + Fall + 0.12f, Cue.PresentGet)]);
}
