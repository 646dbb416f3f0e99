using Quorel.Content.Staging;
using Quorel.Engine.Motion;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Departures;

/// <summary>
/// What differs from show to show by chance: what passes behind the stage, what row A does, and how the seal takes what
/// is thrown to him.
/// </summary>
static class ShowSurprises
{
    static StateSet PlayOnce(string name, float duration, params ClipTrack[] tracks) =>
        new(name, "Passes", [Clip("Passes", duration, tracks)]);
    static StateSet PlayInLoop(string name, float duration, params ClipTrack[] tracks) =>
        new(name, "Loop", [Loop("Loop", duration, tracks)]);

    /// <summary>Returns the animation of something that passes from one side to the other.</summary>
    static StateSet CreatePassing(string name, float startX, float startTime, float endTime) =>
        PlayOnce(name, duration: endTime,
            ChangeBy(Self, "Position",
                At(0, new(startX, 0), Ease.Hold), At(startTime, new(startX, 0), Ease.Hold),
                At(endTime, new(-startX, 0), Ease.InOut)));

    /// <summary>
    /// Adds what passes far behind the stage: in half of the shows nothing, and in one of a hundred the last ferry,
    /// without a sound.
    /// </summary>
    public static void AddFarThings(TemplateMaker place)
    {
        var farThings = place.Group("Far").Add<RandomChild>(static random => random.m_weights = [50, 20, 15, 10, 4, 1]);
        // Mostly, nothing passes.
        farThings.Group("Nothing");
        AddFarThing("Gull", 0, 190, CreatePassing("FarGull", startX: -760, startTime: 9, endTime: 21));
        var busNineMoves = CreatePassing("FarNine", startX: 800, startTime: 7, endTime: 25);
        AddFarThing("Nine", 0, -38, busNineMoves, scale: 0.5f); // the bus of line 9
        AddFarThing("Glow", -286, -36,
            PlayOnce("FarLamp", duration: 14,
                Fade(Self, At(0, Hidden, Ease.Hold), At(13, Hidden, Ease.Hold), At(13.2f, Shown, Ease.Out))),
            scale: 0.3f);
        AddFarThing("Kite", 360, -8,
            PlayInLoop("FarKite", duration: 5,
                Rotate(Self, At(0, -4, Ease.InOut), At(2.5f, 5, Ease.InOut), At(5, -4, Ease.InOut))),
            scale: 0.6f);
        AddFarThing("Ferry", 0, -40, CreatePassing("FarFerry", startX: 820, startTime: 4, endTime: 34));

        void AddFarThing(string name, float x, float y, StateSet states, float scale = 0.7f) =>
            farThings.Group(name, x, y).Group("Moves").Animate(states)
                .Sprite("Thing", "Dg_" + name).Object.Scale = new(scale, scale, 1);
    }

    /// <summary>
    /// Adds what row A does: unwrap something, knit, pass a flask along, wave to the small figures, or stand up before
    /// the end.
    /// </summary>
    public static void AddRowPastimes(TemplateMaker row)
    {
        var pastimes = row.Group("Games").Add<RandomChild>(static random => random.m_weights = [40, 20, 20, 15, 5]);
        AddPastime("Wrap", -108, -286,
            PlayInLoop("RowWrap", duration: 3.2f, // somebody unwraps something
                Rotate(Self,
                    At(0, 0, Ease.InOut), At(1.4f, 0, Ease.InOut), At(1.6f, 9, Ease.InOut), At(1.8f, -9, Ease.InOut),
                    At(2, 7, Ease.InOut), At(2.2f, 0, Ease.InOut), At(3.2f, 0, Ease.InOut))));
        AddPastime("Knits", -300, -284,
            PlayInLoop("RowKnits", duration: 0.9f,
                Rotate(Self, At(0, -4, Ease.InOut), At(0.45f, 4, Ease.InOut), At(0.9f, -4, Ease.InOut))));
        var flask = AddPastime("Flask", -525, -284,
            PlayOnce("RowFlask", duration: 30,
                ChangeBy(Self, "Position",
                    [.. Enumerable.Range(0, 4).SelectMany(static spectator =>
                    {
                        int startTime = spectator * 6, x = spectator * 150;
                        ClipKey[] flaskKeys =
                        [
                            At(startTime, new(x, 0), Ease.Hold),
                            At(startTime + 5, new(x, 0), Ease.Hold),
                            At(startTime + 5.4f, new(x + 75, 34), Ease.Out),
                        ];
                        return flaskKeys;
                    })])));
        // The hand of the spectator who has the flask.
        flask.Sprite("Hand", "Dg_RowHand", 0, -76).BringForward(1);
        AddPastime("RowHand", -384, -292,
            PlayInLoop("RowHand", duration: 6,
                ChangeBy(Self, "Position",
                    At(0, new(0, -140), Ease.Out), At(1, new(0, -140), Ease.Out), At(1.2f, 0, Ease.Out),
                    At(2.8f, 0, Ease.In), At(3, new(0, -140), Ease.In), At(6, new(0, -140), Ease.In)),
                Rotate(Self,
                    [.. Enumerable.Range(0, 8).Select(static i =>
                        At(1.2f + i * 0.2f, i % 2 == 0 ? 12 : -12, Ease.InOut))])));
        // Whoever stands up hides the picture on the seat, which has the same hat, with a long coat.
        const int seat = 6;
        var standingSpectator = pastimes.Group("Stands", 300, -312).Group("Moves")
            .Animate(PlayOnce("RowStands", duration: 24, // somebody stands up before the end
                ChangeBy(Self, "Position",
                    At(0, 0, Ease.Hold), At(18, 0, Ease.InOut), At(18.5f, new(0, 74), Ease.InOut),
                    At(20.4f, new(0, 74), Ease.InOut), At(21, 0, Ease.InOut)),
                ChangeBy(Self, "Scale",
                    At(19, 0, Ease.Hold), At(19.6f, new(-2, 0), Ease.Hold), At(20.2f, 0, Ease.Hold))));
        standingSpectator.Sprite("Coat", "White", 0, -110, w: 92, h: 92, Paint.Shadow).BringForward(2);
        standingSpectator.Sprite("Thing", StageRigs.ChooseSpectatorHat(seat)).BringForward(2);

        TemplateMaker AddPastime(string name, float x, float y, StateSet states)
        {
            var pastime = pastimes.Group(name, x, y).Group("Moves").Animate(states);
            pastime.Sprite("Thing", "Dg_" + name).BringForward(2);
            return pastime;
        }
    }

    static readonly ClipKey s_throwStartKey = At(0, new(0, 230), Ease.Out),
        s_throwTopKey = At(0.7f, new(0, 260), Ease.In);

    /// <summary>The height at which a thrown thing touches the nose of the seal Pebblo.</summary>
    const float NoseY = -20;

    static StateSet CreateCatchStates(string name, params ClipTrack[] tracks) =>
        new("Catch" + name, "Off", [Clip("Off", duration: 0, Hide()), Clip("In", 4, tracks)]);

    /// <summary>
    /// Returns how a thrown thing turns. It stops when the large actors have come, since it only fits between two faces
    /// when it is upright.
    /// </summary>
    static ClipTrack RotateThrownThing(params ClipKey[] laterKeys) =>
        Rotate("Thing", [At(0, -360, Ease.Out), At(0.4f, 0, Ease.Out), At(2, 0, Ease.Out), .. laterKeys]);

    /// <summary>
    /// Adds the seal in row A, who catches what an actor throws: mostly with his nose, else with his belly, with a crab
    /// who approves, or a second late.
    /// </summary>
    public static void AddSealWhoCatches(TemplateMaker row)
    {
        // In upright windows the actors stand closer, and the thing falls between two faces.
        var waysToCatch = row.Group("ThingsCaughtByRowA").UprightAt(-12, 0)
            .Add<RandomChild>(static random => random.m_weights = [70, 15, 10, 5]);
        ClipKey[] noseLandingKeys =
        [
            s_throwStartKey,
            s_throwTopKey,
            At(2, new(0, NoseY), Ease.In),
            At(2.16f, new(0, NoseY + 16), Ease.Out),
            At(2.32f, new(0, NoseY), Ease.In),
        ];
        var catchWithNose = waysToCatch.Group("Nose");
        AddWaitingSeal(catchWithNose);
        AddThrownThing(catchWithNose,
            CreateCatchStates("Nose",
                ChangeBy("Thing", "Position", noseLandingKeys),
                RotateThrownThing(At(2.5f, 9, Ease.InOut), At(3, -7, Ease.InOut), At(3.5f, 0, Ease.InOut))));

        // The seal sinks onto his back, and the thing on him rises and falls with his breath.
        var sleepingSeal = waysToCatch.Group("Asleep", 0, -330)
            .Animate(PlayInLoop("Sleeper", duration: 3,
                ChangeBy(Self, "Scale",
                    At(0, 0, Ease.InOut), At(1.5f, new(0, 0.07f), Ease.InOut), At(3, 0, Ease.InOut))))
            .Group("Bed", 0, 330); // the seal's lower edge rests while he breathes
        var catchWithBellyStates = CreateCatchStates("Belly",
            ChangeBy("Thing", "Position", s_throwStartKey, s_throwTopKey,
                At(2, new(0, -66), Ease.In), At(2.16f, new(0, -50), Ease.Out), At(2.32f, new(0, -66), Ease.In)),
            RotateThrownThing(),
            ChangeBy("LinkSeal", "Position", At(0.3f, 0, Ease.In), At(0.7f, new(66, 46), Ease.In)),
            Rotate("LinkSeal", At(0.3f, 0, Ease.In), At(0.7f, 90, Ease.In)));
        // This seal is there from the start, as in the other catches: "Off" hides only the thrown thing.
        catchWithBellyStates = catchWithBellyStates with
        {
            Clips = [Clip("Off", duration: 0, Hide("Thing")), .. catchWithBellyStates.Clips.Skip(1)]
        };
        AddFigurePlace(AddThrownThing(sleepingSeal, catchWithBellyStates), "LinkSeal", -4, -218);

        // The catch with the crab Zigg is further to the left, as the thrown thing would hide the third actor's face.
        var catchWithCrab = waysToCatch.Group("Zigg", -30);
        AddWaitingSeal(catchWithCrab);
        // Zigg, the crab, sits away from the small figures, who play at the side.
        AddFigurePlace(catchWithCrab, "LinkZigg", x: 170);
        var flickedThing = AddThrownThing(catchWithCrab,
            CreateCatchStates("Zigg",
                ChangeBy("Thing", "Position",
                [
                    .. noseLandingKeys,
                    At(2.5f, new(0, NoseY - 6), Ease.InOut),
                    At(2.8f, new(46, 120), Ease.Out),
                    At(3.1f, new(84, -16), Ease.In),
                ]),
                RotateThrownThing(At(2.5f, 0, Ease.InOut), At(3.1f, -360, Ease.InOut)),
                ChangeBy("Sign", "Position",
                    At(0, new(0, -260), Ease.Hold), At(3.1f, new(0, -260), Ease.Hold), At(3.3f, 0, Ease.Swing))));
        flickedThing.Group("Sign", 156, -136).Sprite("Yes", "Dg_Yes", 0, 0, w: 88, h: 78).BringForward(301);

        var thingCaughtLate = AddThrownThing(waysToCatch.Group("Late"),
            CreateCatchStates("Late",
                ChangeBy("Thing", "Position", s_throwStartKey, s_throwTopKey,
                    At(2, new(0, -40), Ease.In), At(2.2f, new(0, -260), Ease.In),
                    At(3, new(0, -260), Ease.Hold), At(3.2f, new(0, 6), Ease.Out), At(3.3f, 0, Ease.InOut)),
                RotateThrownThing(),
                ChangeBy("Flipper", "Position",
                    At(0, new(0, -260), Ease.Hold), At(3, new(0, -260), Ease.Hold),
                    At(3.2f, new(0, 6), Ease.Out), At(3.3f, 0, Ease.InOut))));
        thingCaughtLate.Group("Flipper", 0, -157).Sprite("Seal", "Dg_Flipper", 0, 0, w: 96, h: 240).BringForward(299);
    }

    static TemplateMaker AddFigurePlace(TemplateMaker wayToCatch, string name, float x, float y = -330)
    {
        var place = wayToCatch.Group(name, x, y);
        place.Object.Scale = new(0.44f, 0.44f, 1);
        return place;
    }

    /// <summary>Adds the seal, who puts his nose up to catch what is thrown to him.</summary>
    static void AddWaitingSeal(TemplateMaker wayToCatch) =>
        AddFigurePlace(wayToCatch, "LinkSeal", x: 84).Sprite("NoseUp", "Dg_NoseUp", -6, 91).BringForward(200).Off();

    static TemplateMaker AddThrownThing(TemplateMaker wayToCatch, StateSet states)
    {
        var place = wayToCatch.Group("CatchPlace", 88, -112).Group("CatchMoves").Animate(states);
        var caughtThing = place.Group("Thing")
            .Picture("Catch", w: ThingPictures.Width * 0.62f, h: ThingPictures.Height * 0.62f);
        caughtThing.BringForward(300);
        return place;
    }
}
