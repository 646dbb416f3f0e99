using System.Numerics;
using Quorel.Content.Staging;
using Quorel.Engine.Motion;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.Moves;

namespace Quorel.Content.Templates.Departures;

/// <summary>
/// What differs from show to show by chance: what passes behind the stage, what row A does, and how the seal takes what
/// is thrown to him.
/// </summary>
static class ShowSurprises
{
    static StateSet Once(string name, float length, params ClipTrack[] tracks) =>
        new(name, "Passes", [new("Passes", length, false, tracks)]);
    static StateSet Loop(string name, float length, params ClipTrack[] tracks) =>
        new(name, "Loop", [new("Loop", length, true, tracks)]);

    /// <summary>Returns the animation of something that passes from one side to the other.</summary>
    static StateSet Passes(string name, float from, float begins, float ends) =>
        Once(name, ends,
            Track("", "Place", (0, new(from, 0), Ease.Hold), (begins, new(from, 0), Ease.Hold),
                (ends, new(-from, 0), Ease.InOut)));

    /// <summary>
    /// Adds what passes far behind the stage: in half of the shows nothing, and in one of a hundred the last ferry,
    /// without a sound.
    /// </summary>
    public static void FarBehind(TemplateMaker place)
    {
        var far = place.Group("Far").Add<OneOf>(static one => one.m_weights = [50, 20, 15, 10, 4, 1]);
        far.Group("Nothing");
        Thing("Gull", 0, 190, Passes("FarGull", -760, 9, 21));
        Thing("Nine", 0, -38, Passes("FarNine", 800, 7, 25), 0.5f);
        Thing("Glow", -286, -36,
            Once("FarLamp", 14,
                Track("", "Value", (0, -1, Ease.Hold), (13, -1, Ease.Hold), (13.2f, default, Ease.Out))), 0.3f);
        Thing("Kite", 360, -8,
            Loop("FarKite", 5,
                Track("", "Turn", (0, new Vector3(0, 0, -4), Ease.InOut), (2.5f, new Vector3(0, 0, 5), Ease.InOut),
                    (5, new Vector3(0, 0, -4), Ease.InOut))), 0.6f);
        Thing("Ferry", 0, -40, Passes("FarFerry", 820, 4, 34));

        void Thing(string name, float x, float y, StateSet moves, float size = 0.7f) =>
            far.Group(name, x, y).Group("Moves").Moves(moves).Sprite("Thing", "Dg_" + name).Object.Scale = new(size,
                size, 1);
    }

    /// <summary>
    /// Adds what row A does: unwrap something, knit, pass a flask along, wave to the small figures, or stand up before
    /// the end.
    /// </summary>
    public static void RowGames(TemplateMaker row)
    {
        var games = row.Group("Games").Add<OneOf>(static one => one.m_weights = [40, 20, 20, 15, 5]);
        Thing("Wrap", -108, -286,
            Loop("RowWrap", 3.2f,
                Track("", "Turn", (0, default, Ease.InOut), (1.4f, default, Ease.InOut),
                    (1.6f, new Vector3(0, 0, 9), Ease.InOut), (1.8f, new Vector3(0, 0, -9), Ease.InOut),
                    (2, new Vector3(0, 0, 7), Ease.InOut), (2.2f, default, Ease.InOut), (3.2f, default, Ease.InOut))));
        Thing("Knits", -300, -284,
            Loop("RowKnits", 0.9f,
                Track("", "Turn", (0, new Vector3(0, 0, -4), Ease.InOut), (0.45f, new Vector3(0, 0, 4), Ease.InOut),
                    (0.9f, new Vector3(0, 0, -4), Ease.InOut))));
        var flask = Thing("Flask", -525, -284,
            Once("RowFlask", 30,
                Track("", "Place",
                    [.. Enumerable.Range(0, 4)
                        .SelectMany(static hat => ((float, ClipValue, Ease)[]) [(hat * 6, new(hat * 150, 0), Ease.Hold),
                            (hat * 6 + 5, new(hat * 150, 0), Ease.Hold),
                            (hat * 6 + 5.4f, new(hat * 150 + 75, 34), Ease.Out)])])));
        // A hand holds the flask up.
        flask.Sprite("Hand", "Dg_RowHand", 0, -76).Front(1);
        Thing("RowHand", -384, -292,
            Loop("RowHand", 6,
                Track("", "Place", (0, new(0, -140), Ease.Out), (1, new(0, -140), Ease.Out), (1.2f, default, Ease.Out),
                    (2.8f, default, Ease.In), (3, new(0, -140), Ease.In), (6, new(0, -140), Ease.In)),
                Track("", "Turn",
                    [.. Enumerable.Range(0, 8)
                        .Select(static i => (1.2f + i * 0.2f, (ClipValue)new Vector3(0, 0, i % 2 == 0 ? 12 : -12),
                            Ease.InOut))])));
        games.Group("Stands", 300, -318).Group("Moves")
            .Moves(Once("RowStands", 24,
                Track("", "Place", (0, default, Ease.Hold), (18, default, Ease.InOut), (18.5f, new(0, 74), Ease.InOut),
                    (20.4f, new(0, 74), Ease.InOut), (21, default, Ease.InOut)),
                Track("", "Scale", (19, default, Ease.Hold), (19.6f, new Vector3(-2, 0, 0), Ease.Hold),
                    (20.2f, default, Ease.Hold)))).Sprite("Thing", "Row_Bowler");

        TemplateMaker Thing(string name, float x, float y, StateSet moves)
        {
            var moved = games.Group(name, x, y).Group("Moves").Moves(moves);
            moved.Sprite("Thing", "Dg_" + name).Front(2);
            return moved;
        }
    }

    static readonly (float, ClipValue, Ease) s_thrown = (0, new(0, 230), Ease.Out),
        s_highest = (0.7f, new(0, 260), Ease.In);

    /// <summary>The height at which a thing touches the seal's nose.</summary>
    const float Nose = -20;

    static StateSet Catch(string name, params ClipTrack[] tracks) =>
        new("Catch" + name, "Off",
            [new("Off", 0, false, [Moves.Hidden()]), new("In", 4, false, tracks)]);

    /// <summary>
    /// Returns how a thrown thing turns. It stops when the large actors have come, since it only fits between two faces
    /// when it is upright.
    /// </summary>
    static ClipTrack Turned(params (float, ClipValue, Ease)[] after) =>
        Track("Thing", "Turn", [(0, new Vector3(0, 0, -360), Ease.Out), (0.4f, default, Ease.Out),
            (2, default, Ease.Out), .. after]);

    /// <summary>
    /// Adds the endings of a throw. Mostly the thing lands on the nose of the seal in row A; else on his belly, with a
    /// crab who approves, or a second late.
    /// </summary>
    public static void Endings(TemplateMaker row)
    {
        // In upright windows the actors stand closer, and the thing falls between two faces.
        var endings = row.Group("Endings").UprightAt(-12, 0)
            .Add<OneOf>(static one => one.m_weights = [70, 15, 10, 5]);
        (float, ClipValue, Ease)[] onNose =
            [s_thrown, s_highest, (2, new(0, Nose), Ease.In), (2.16f, new(0, Nose + 16), Ease.Out),
                (2.32f, new(0, Nose), Ease.In)];
        var nose = endings.Group("Nose");
        Waits(nose);
        Arrives(nose,
            Catch("Nose", Track("Thing", "Place", onNose),
                Turned((2.5f, new Vector3(0, 0, 9), Ease.InOut), (3, new Vector3(0, 0, -7), Ease.InOut),
                    (3.5f, default, Ease.InOut))));

        // The seal sinks onto his back, and the thing on him rises and falls with his breath.
        var asleep = endings.Group("Asleep", 0, -330)
            .Moves(Loop("Sleeper", 3,
                Track("", "Scale", (0, default, Ease.InOut), (1.5f, new Vector3(0, 0.07f, 0), Ease.InOut),
                    (3, default, Ease.InOut)))).Group("Bed", 0, 330);
        var belly = Catch("Belly",
            Track("Thing", "Place", s_thrown, s_highest, (2, new(0, -66), Ease.In), (2.16f, new(0, -50), Ease.Out),
                (2.32f, new(0, -66), Ease.In)), Turned(),
            Track("LinkSeal", "Place", (0.3f, default, Ease.In), (0.7f, new(66, 46), Ease.In)),
            Track("LinkSeal", "Turn", (0.3f, default, Ease.In), (0.7f, new Vector3(0, 0, 90), Ease.In)));
        // Until then the seal sits as in the other endings, and only the thing is hidden.
        belly = belly with
        {
            Clips = [new("Off", 0, false, [Moves.Hidden("Thing")]),
            .. belly.Clips.Skip(1)]
        };
        Sits(Arrives(asleep, belly), "LinkSeal", -4, -218);

        // This ending is further from the third actor, whose face the thing would hide.
        var zigg = endings.Group("Zigg", -30);
        Waits(zigg);
        // Zigg doesn't sit before the figures who play at the side.
        Sits(zigg, "LinkZigg", 170);
        var flicked = Arrives(zigg,
            Catch("Zigg",
                Track("Thing", "Place",
                    [.. onNose, (2.5f, new(0, Nose - 6), Ease.InOut), (2.8f, new(46, 120), Ease.Out),
                        (3.1f, new(84, -16), Ease.In)]),
                Turned((2.5f, default, Ease.InOut), (3.1f, new Vector3(0, 0, -360), Ease.InOut)),
                Track("Sign", "Place", (0, new(0, -260), Ease.Hold), (3.1f, new(0, -260), Ease.Hold),
                    (3.3f, default, Ease.Swing))));
        flicked.Group("Sign", 156, -136).Sprite("Yes", "Dg_Yes", 0, 0, 88, 78).Front(301);

        var late = Arrives(endings.Group("Late"),
            Catch("Late",
                Track("Thing", "Place", s_thrown, s_highest, (2, new(0, -40), Ease.In), (2.2f, new(0, -260), Ease.In),
                    (3, new(0, -260), Ease.Hold), (3.2f, new(0, 6), Ease.Out), (3.3f, default, Ease.InOut)), Turned(),
                Track("Flipper", "Place", (0, new(0, -260), Ease.Hold), (3, new(0, -260), Ease.Hold),
                    (3.2f, new(0, 6), Ease.Out), (3.3f, default, Ease.InOut))));
        late.Group("Flipper", 0, -125).Sprite("Seal", "Dg_Flipper", 0, 0, 66, 176).Front(299);
    }

    static TemplateMaker Sits(TemplateMaker ending, string name, float x, float y = -330)
    {
        var place = ending.Group(name, x, y);
        place.Object.Scale = new(0.44f, 0.44f, 1);
        return place;
    }

    /// <summary>Adds the seal, who puts his nose up when the thing comes.</summary>
    static void Waits(TemplateMaker ending) =>
        Sits(ending, "LinkSeal", 84).Sprite("NoseUp", "Dg_NoseUp", -6, 91).Front(200).Off();

    static TemplateMaker Arrives(TemplateMaker ending, StateSet moves)
    {
        var place = ending.Group("CatchPlace", 88, -112).Group("CatchMoves").Moves(moves);
        place.Group("Thing").Picture("Catch", ThingPictures.Width * 0.62f, ThingPictures.Height * 0.62f).Front(300);
        return place;
    }
}
