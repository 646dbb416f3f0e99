/*
 * Builds the show of a level-up as separate templates: the quay with its boats, the actor with the
 * spectators, four groups of cards, and the overlays for praise, skill-up and success. Write
 * registers a builder method for each path; a builder creates named objects and attaches the state
 * sets declared here. Clips find their objects by name or path, so a name must change in the
 * builder and in the clips together. ChangeBy keys are offsets from the place the builder gave the
 * object, so 0 means at rest. The card flights and the paper boats share FirstGroupDelay and
 * GroupInterval, which keeps the separate templates in step.
 */
using Quorel.Content.Templates.Figures;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Growth;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;
using Bg = Quorel.Features.Growth.MemberStagingLevelUpBg;
using Main = Quorel.Features.Growth.MemberStagingLevelUpMain;
using Parts = Quorel.Assets.SysPath.Prefab._3D.MemberLevelUp;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Content.Templates.Growth;

/// <summary>
/// The show of a level-up: the actor walks along the quay at night, behind a low wall that hides the lower end of the
/// figure.
/// </summary>
public sealed class LevelUpShowTemplates : ITemplates
{
    /// <summary>
    /// The cable is LampDistance * LampCount = 1920 wide. StoneWidth comes from the background's
    /// class, so that class and the clips here agree on the length of one road cycle.
    /// </summary>
    const float LampDistance = 120, StoneWidth = Bg.StoneWidth;
    const int LampCount = 16, StoneCount = 18, BoatCount = 4;

    /// <summary>Seconds until the first group of cards sets out.</summary>
    const float FirstGroupDelay = 0.45f;

    /// <summary>Seconds between two groups, and between two cards of a group.</summary>
    const float GroupInterval = 0.35f, CardInterval = 0.08f;

    /// <summary>
    /// Moves the "Actor" and "Row" groups of WriteActor. The actor waits 620 below the place of
    /// rest and swings up to offset 0. ActorStops ends off balance, with the actor tilted to -2 and
    /// the row moved by (12, 6), whereas the leap ends at offset 0 again.
    /// </summary>
    static readonly StateSet s_walkerStates = new("Walkers", Main.ActorHidden,
    [
        Clip(Main.ActorHidden, duration: 0, ChangeBy("Actor", "Position", At(0, new(0, -620)))),
        Clip(Main.ActorComesUp, 0.45f, ChangeBy("Actor", "Position", At(0, new(0, -620)), At(0.45f, 0, Ease.Swing))),
        Clip(Main.ActorInView, duration: 0),
        Clip(Main.ActorStops, 0.6f,
            Rotate("Actor", At(0, 0), At(0.25f, -2, Ease.InOut)),
            ChangeBy("Row", "Position", At(0, 0), At(0.3f, new(12, 6), Ease.Out))),
        Loop(Main.SpectatorsWave, 0.9f, WaveSpectators(duration: 0.9f)),
        Clip(Main.ActorLeaps, 0.7f,
            ChangeBy("Actor", "Position", At(0, 0), At(0.3f, new(0, 60), Ease.Out), At(0.6f, 0, Ease.In), At(0.7f, 0)),
            WaveSpectators(duration: 0.35f)),
    ]);

    /// <summary>
    /// One wave starts and ends at offset 0, so it can repeat in a loop without a jump. The leap
    /// passes 0.35, which gives one quick wave, highest at 0.175 s, within the first half of its
    /// 0.7 s.
    /// </summary>
    static ClipTrack WaveSpectators(float duration) =>
        ChangeBy("Row", "Position", At(0, 0), At(duration / 2, new(0, 14), Ease.Out), At(duration, 0, Ease.In));

    /// <summary>
    /// These states sit on "CtrlWalk", a child of "Actor", so the bobbing adds to the entrance and
    /// the leap instead of competing for the same position. One loop holds two steps, leaning to 3
    /// and then to -3. Its 0.48 s equal two turns of RoadLoop, so the wall passes by one stone per
    /// step; change both durations together.
    /// </summary>
    static readonly StateSet s_actorSteps = new("Steps", Main.StandsStill,
    [
        Clip(Main.StandsStill, duration: 0),
        Loop(Main.Walks, 0.48f,
            ChangeBy(Self, "Position",
                At(0, 0), At(0.12f, new(0, 10), Ease.Out), At(0.24f, 0, Ease.In),
                At(0.36f, new(0, 10), Ease.Out), At(0.48f, 0, Ease.In)),
            Rotate(Self, At(0, 0), At(0.12f, 3), At(0.24f, 0), At(0.36f, -3), At(0.48f, 0))),
    ]);

    /// <summary>
    /// The three lines set out at 0, 0.2 and 0.4 s. The last is hidden again at 0.4 + 0.46 = 0.86
    /// s, just inside the 0.9 s loop; a later start or a slower gust would be cut off. The count of
    /// 3 is repeated in WriteActor, which creates Wind1 to Wind3.
    /// </summary>
    static readonly StateSet s_windStates = new("Wind", Main.NoWind,
    [
        Clip(Main.NoWind, duration: 0, Hide("Wind1"), Hide("Wind2"), Hide("Wind3")),
        Loop(Main.WindBlows, 0.9f,
            [.. Enumerable.Range(1, 3).SelectMany(static line => Gust(line, startTime: (line - 1) * 0.2f))]),
        Clip(Main.WindDies, 0.4f,
            [.. Enumerable.Range(1, 3).Select(static line => Fade($"Wind{line}", At(0, -0.5f), At(0.4f, Hidden)))]),
    ]);

    /// <summary>
    /// The line is visible only while it crosses from 940 to -940, so its return to the right for
    /// the next round goes unseen. The keys of 0.01 s make it appear and vanish at once instead of
    /// fading slowly.
    /// </summary>
    static IEnumerable<ClipTrack> Gust(int line, float startTime) =>
    [
        ChangeBy($"Wind{line}", "Position.X", At(startTime, 940), At(startTime + 0.45f, -940)),
        Fade($"Wind{line}",
            At(0, Hidden), At(startTime, Hidden), At(startTime + 0.01f, Shown),
            At(startTime + 0.45f, Shown), At(startTime + 0.46f, Hidden)),
    ];

    /// <summary>
    /// The three moving clips each end exactly one stone to the left. As the stones are tiled, that
    /// looks the same as offset 0, and the clips can follow each other without a visible jump. The
    /// keys in between need a StoneWidth above 140: with a smaller one the wall would roll
    /// backwards at the end of RoadStop.
    /// </summary>
    static readonly StateSet s_roadStates = new("Road", Bg.RoadOn,
    [
        Clip(Bg.RoadOn, duration: 0),
        Clip(Bg.RoadStart, 0.36f,
            MoveQuayStones(At(0.12f, new(-20, 0)), At(0.24f, new(-75, 0)), At(0.36f, new(-StoneWidth, 0)))),
        Loop(Bg.RoadLoop, 0.24f, MoveQuayStones(At(0.24f, new(-StoneWidth, 0)))),
        Clip(Bg.RoadStop, 0.4f,
            MoveQuayStones(At(0.13f, new(-85, 0)), At(0.26f, new(-140, 0)), At(0.4f, new(-StoneWidth, 0)))),
    ]);

    /// <summary>
    /// Puts the key for offset 0 at time 0 in front, so callers give only later keys. RoadLoop gets
    /// by with a single one.
    /// </summary>
    static ClipTrack MoveQuayStones(params ClipKey[] keys) => ChangeBy(Self, "Position", [At(0, 0), .. keys]);

    /// <summary>
    /// Lights the lamps one after the other, each with a short flicker. Lamp 1 starts at 0.03 s and
    /// lamp 16 at 0.48 s, steady at 0.57 s, within the clip's 0.6 s. Beyond 17 lamps the clip must
    /// grow longer too.
    /// </summary>
    static readonly StateSet s_lampStates = new("Lamps", Bg.LampsOff,
    [
        Clip(Bg.LampsOff, duration: 0, [.. Enumerable.Range(1, LampCount).Select(static lamp => Hide($"Lit{lamp}"))]),
        Clip(Bg.LampsIn, 0.6f,
            [.. Enumerable.Range(1, LampCount).Select(static lamp =>
                Fade($"Lit{lamp}",
                    At(0, Hidden), At(lamp * 0.03f, Hidden), At(lamp * 0.03f + 0.02f, Shown),
                    At(lamp * 0.03f + 0.05f, -0.5f), At(lamp * 0.03f + 0.09f, Shown)))]),
    ]);

    /// <summary>
    /// The paper boats: one more appears with each group of cards, and in the end all sail out. A gull sits in the
    /// last.
    /// </summary>
    static readonly StateSet s_boatStates = new("Boats", Bg.BgOn,
    [
        Clip(Bg.BgOn, duration: 0, [.. Enumerable.Range(1, BoatCount).Select(static boat => Hide($"Boat{boat}"))]),
        .. Enumerable.Range(1, BoatCount).Select(static count =>
            Loop($"Bg_Loop_0{count}", 6,
                [.. Enumerable.Range(1, BoatCount).SelectMany(boat =>
                    boat > count ? [Hide($"Boat{boat}")] : SailBoat(boat))])),
        Clip(Bg.On, 24,
            [.. Enumerable.Range(1, BoatCount).SelectMany(static boat => (ClipTrack[])
            [
                // The boats sail away to the horizon, and come nearer to each other.
                ChangeBy($"Boat{boat}", "Position", At(0, 0), At(24, new(-60 + boat * 30, 56))),
                ChangeBy($"Boat{boat}", "Scale", At(0, 0), At(24, new(-0.7f, -0.7f))),
            ])]),
    ]);

    /// <summary>
    /// Gives the tracks of one background boat for the 6 s loops: it drifts 40 to the left into its
    /// place while it rocks to 3 and back to -3.
    /// </summary>
    static IEnumerable<ClipTrack> SailBoat(int boat)
    {
        // Follows the card group of the same number. For boat 1 this is 0.45 + 0 + 0.8 = 1.25 s,
        // and it is fully shown at 1.55 s, while the first card boat of group 1 lands at 1.4 s.
        // Boat 4 starts to appear at 2.3 s.
        float arrivalTime = FirstGroupDelay + (boat - 1) * GroupInterval + 0.8f;
        return
        [
            Fade($"Boat{boat}", At(0, Hidden), At(arrivalTime, Hidden), At(arrivalTime + 0.3f, Shown)),
            ChangeBy($"Boat{boat}", "Position",
                At(0, new(40, 0)), At(1.5f, new(26, 5), Ease.InOut), At(3, new(14, 0), Ease.InOut),
                At(4.5f, new(6, 5), Ease.InOut), At(6, 0, Ease.InOut)),
            Rotate($"Boat{boat}",
                At(0, 0), At(1.5f, 3, Ease.InOut), At(3, 0, Ease.InOut),
                At(4.5f, -3, Ease.InOut), At(6, 0, Ease.InOut)),
        ];
    }

    /// <summary>
    /// State "Card_Sheet_02" switches on Sheet1 and Sheet2 and switches off the rest. Each clip
    /// sets every sheet, so the outcome does not depend on the state before. The 0 in the name is
    /// fixed text, so the names have two digits only up to nine cards.
    /// </summary>
    static readonly StateSet s_sheetStates = new("Sheets", "Card_Sheet_00",
        [.. Enumerable.Range(0, MemberStagingLevelUpCard.MaxCardsInGroup + 1).Select(static count =>
            Clip($"Card_Sheet_0{count}", duration: 0,
                [.. Enumerable.Range(1, MemberStagingLevelUpCard.MaxCardsInGroup).Select(cardNumber =>
                    SetTo($"Sheet{cardNumber}", "Active", At(0, cardNumber <= count)))]))]);

    /// <summary>The hat that the first card of a group may lose.</summary>
    const string LostHatPath = "CtrlCardSheet/Sheet1/Hat";

    /// <summary>
    /// Makes the flight of a group of cards: they come from the right at shoulder height and dip for a goodbye; behind
    /// the actor they fold into boats, drop onto the water and sail out.
    /// </summary>
    static StateSet CreateFlight(int cardGroupIndex)
    {
        // Group 0 sets out at 0.45 s and group 3 at 0.45 + 3 * 0.35 = 1.5 s. The wait is part of
        // the clip, so the groups keep their distance when their clips start together.
        float startTime = FirstGroupDelay + cardGroupIndex * GroupInterval;
        // One event per card, 0.3 s after it sets out, when it is close to the actor. The card
        // index goes along as the event's argument, and nameof keeps the event tied to the member
        // if that is renamed.
        ClipEvent[] passingSounds =
        [
            .. Enumerable.Range(0, MemberStagingLevelUpCard.MaxCardsInGroup).Select(cardIndex => new ClipEvent(
                startTime + cardIndex * CardInterval + 0.3f, nameof(MemberStagingLevelUpCard.cardInSe), cardIndex)),
        ];
        // "InOut" and "Hat" are two versions of the same flight. "Hat" takes the first card out of
        // the common flight, hence the range from 1, and gives it the tracks for fetching the hat;
        // its clip is 1.2 s longer. "InOut" must hide the hat itself, because it has no other
        // track for it.
        return new($"Cards{cardGroupIndex + 1}", "Off",
        [
            Clip("Off", duration: 0, Hide(), Hide(LostHatPath)),
            Clip("InOut", startTime + 3.6f,
            [
                .. Enumerable.Range(0, MemberStagingLevelUpCard.MaxCardsInGroup).SelectMany(cardIndex =>
                    CreateCardFlight(cardGroupIndex, cardIndex, startTime: startTime + cardIndex * CardInterval)),
                Hide(LostHatPath),
            ]) with { Events = passingSounds },
            Clip("Hat", startTime + 4.8f, // the first card loses its hat, and fetches it
            [
                .. Enumerable.Range(1, MemberStagingLevelUpCard.MaxCardsInGroup - 1).SelectMany(cardIndex =>
                    CreateCardFlight(cardGroupIndex, cardIndex, startTime: startTime + cardIndex * CardInterval)),
                .. CreateFlightBackForLostHat(cardGroupIndex, startTime),
            ]) with { Events = passingSounds },
        ]);
    }

    /// <summary>Makes a card fly past the actor. Each card comes at another height.</summary>
    static IEnumerable<ClipTrack> CreateCardFlight(int cardGroupIndex, int cardIndex, float startTime)
    {
        // Only the card index goes into these heights, not the group, so cards with the same index
        // take the same path in all groups.
        float startY = 150 + TemplateMaker.PseudoRandom(cardIndex, step: 37, range: 90),
            nearActorY = 196 + TemplateMaker.PseudoRandom(cardIndex, step: 23, range: 50);
        // Ends at startTime + 0.4 because the overload with flightKeys adds the key for the fold
        // at startTime + 0.55. Keys passed to it must come before that moment and in order of
        // time.
        return CreateCardFlight(cardGroupIndex, cardIndex, startTime,
            [At(startTime, new(860, startY)), At(startTime + 0.26f, new(250, nearActorY)),
                At(startTime + 0.4f, new(60, 130))]);
    }

    /// <summary>Makes the first card of a group turn round to fetch its hat.</summary>
    static IEnumerable<ClipTrack> CreateFlightBackForLostHat(int cardGroupIndex, float startTime)
    {
        // How much later than the other cards of the group the first card folds into a boat.
        const float turnBackDuration = 1.3f;
        // The start passed on is 1.3 s later, which moves the fold to startTime + 1.85, after the
        // last flight key here at startTime + 1.7. The hat waits at (330, -120), then keeps 70
        // above the card: at 1.25 s they are at y 50 and -20, at 1.7 s at 220 and 150. It is
        // hidden at 1.9 s, by when the card has folded. Change the card's keys and the hat's keys
        // together.
        return
        [
            .. CreateCardFlight(cardGroupIndex, cardIndex: 0, startTime: startTime + turnBackDuration,
                [At(startTime, new(860, 150)), At(startTime + 0.28f, new(240, 190), Ease.Out),
                    At(startTime + 0.5f, new(-260, 190)), At(startTime + 0.6f, new(-290, 190), Ease.Out),
                    At(startTime + 1.05f, new(330, -20), Ease.InOut), At(startTime + 1.25f, new(330, -20)),
                    At(startTime + turnBackDuration + 0.4f, new(40, 150), Ease.In)]),
            Fade(LostHatPath,
                At(0, Shown), At(startTime + turnBackDuration + 0.55f, Shown),
                At(startTime + turnBackDuration + 0.6f, Hidden)),
            ChangeBy(LostHatPath, "Position",
                At(0, new(330, -120)), At(startTime + 1.1f, new(330, -120)),
                At(startTime + 1.25f, new(330, 50), Ease.Out),
                At(startTime + turnBackDuration + 0.4f, new(40, 220), Ease.In),
                At(startTime + turnBackDuration + 0.6f, new(-170, 170))),
        ];
    }

    /// <summary>
    /// The part common to both flights: adds the fold, the drop and the way out to the given keys.
    /// All times hang on startTime, so a shift of it moves the whole ending.
    /// </summary>
    static IEnumerable<ClipTrack> CreateCardFlight(int cardGroupIndex, int cardIndex, float startTime,
        ClipKey[] flightKeys)
    {
        // The card index counts from 0, but the sheets made by WriteCards count from 1.
        string card = $"CtrlCardSheet/Sheet{cardIndex + 1}/Card", boat = $"CtrlCardSheet/Sheet{cardIndex + 1}/Boat";
        // Spreads the landing places so that the boats do not lie on top of each other. Card 0 of
        // group 0, starting at 0.45 s, folds at 1.0, drops at 1.17 and lands at 1.4 s at y -126.
        // Card 1 drops 44 further left and lands 9 higher; each later group lies 17 higher, so
        // group 3 begins at -75.
        float foldIntoBoatTime = startTime + 0.55f, dropTime = foldIntoBoatTime + 0.17f,
            landingTime = foldIntoBoatTime + 0.4f, dropX = -180 - cardIndex * 44,
            waterY = -126 + cardGroupIndex * 17 + cardIndex % 2 * 9;
        // The card hands over to the boat at the same spot, (dropX, 120). The boat starts to show
        // at fold + 0.17 s and is complete at + 0.19, before the card is gone at + 0.2, so there
        // is no moment without either. By then the card has been squeezed to roughly the boat's
        // size, from 88 by 118 to about 48 by 24.
        return
        [
            ChangeBy(card, "Position", [.. flightKeys, At(foldIntoBoatTime, new(dropX, 120), Ease.Out)]),
            Rotate(card,
                At(startTime, -28), At(startTime + 0.3f, 10),
                At(startTime + 0.4f, -16), At(foldIntoBoatTime, 0), At(foldIntoBoatTime + 0.2f, 45)),
            ChangeBy(card, "Scale", At(foldIntoBoatTime, 0), At(foldIntoBoatTime + 0.2f, new(-0.45f, -0.8f), Ease.In)),
            Fade(card,
                At(0, Hidden), At(startTime, Hidden), At(startTime + 0.01f, Shown),
                At(foldIntoBoatTime + 0.18f, Shown), At(foldIntoBoatTime + 0.2f, Hidden)),
            Fade(boat, At(0, Hidden), At(dropTime, Hidden), At(foldIntoBoatTime + 0.19f, Shown)),
            ChangeBy(boat, "Position",
                At(dropTime, new(dropX, 120)), At(landingTime, new(dropX - 20, waterY), Ease.In),
                At(foldIntoBoatTime + 0.5f, new(dropX - 40, waterY + 7)),
                At(foldIntoBoatTime + 0.6f, new(dropX - 64, waterY)),
                At(foldIntoBoatTime + 3, new(-1000, waterY + 20))),
            Rotate(boat, At(landingTime, -10), At(foldIntoBoatTime + 0.55f, 7), At(foldIntoBoatTime + 0.75f, 0)),
        ];
    }

    /// <summary>
    /// The ribbon arrives from 700 to the left in 0.45 s and rests until 0.8 s. "On" has no tracks,
    /// so it leaves the ribbon as WriteSuccess places it.
    /// </summary>
    static readonly StateSet s_successStates = new("Success", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("On", duration: 0),
        Clip("In", 0.8f,
            Fade(Self, At(0, Hidden), At(0.15f, Shown)),
            ChangeBy(Self, "Position", At(0, new(-700, 0)), At(0.45f, 0, Ease.Swing), At(0.8f, 0))),
    ]);

    /// <summary>
    /// The fish ends at its place of rest after one full turn and vanishes there. X and Y have
    /// separate tracks because X runs evenly for 0.36 s while Y rises to 90 until 0.2 s and then
    /// falls, which bends the path into an arc.
    /// </summary>
    static readonly StateSet s_fishStates = new("Fish", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("In", 0.5f,
            Fade(Self, At(0, Shown), At(0.36f, Shown), At(0.37f, Hidden)),
            Rotate(Self, At(0, 60), At(0.36f, -300)),
            ChangeBy(Self, "Position.X", At(0, -300), At(0.36f, 0)),
            ChangeBy(Self, "Position.Y", At(0, -220), At(0.2f, 90, Ease.Out), At(0.36f, 0, Ease.In))),
    ]);

    /// <summary>Seconds between the seal's clap and everybody's applause.</summary>
    const float ApplauseDelay = 0.8f;

    /// <summary>
    /// All parts wait for ApplauseDelay and start together; the slowest ends at 0.8 + 0.42 = 1.22
    /// s, inside the 1.5 s. A longer delay must leave room for that. The paper is switched on by
    /// Active rather than faded, and Ease.Hold makes the change a step.
    /// </summary>
    static readonly StateSet s_praiseStates = new("Excellent", "Off",
    [
        Clip("Off", duration: 0, Hide("Rays"), Hide("Ribbon"), SetTo("Paper", "Active", At(0, false))),
        Clip("In", 1.5f,
            Fade("Rays", At(0, Hidden), At(ApplauseDelay, Hidden), At(ApplauseDelay + 0.12f, Shown)),
            ChangeBy("Rays", "Scale", At(ApplauseDelay, new(-0.6f, -0.6f)), At(ApplauseDelay + 0.3f, 0, Ease.Out)),
            SetTo("Paper", "Active", At(0, false), At(ApplauseDelay, true, Ease.Hold)),
            Fade("Ribbon", At(0, Hidden), At(ApplauseDelay, Hidden), At(ApplauseDelay + 0.08f, Shown)),
            ChangeBy("Ribbon", "Scale", At(ApplauseDelay, new(-0.7f, -0.7f)), At(ApplauseDelay + 0.42f, 0, Ease.Swing)),
            Rotate("Ribbon", At(ApplauseDelay, 7), At(ApplauseDelay + 0.42f, 0, Ease.Swing))),
        Clip("On", duration: 0),
    ]);

    /// <summary>
    /// The crab carries the sign in from 420 to the right, with a small hop of 8 at every other
    /// key. In the loop the sign narrows to nothing at 1.35 s and at 3.55 s, and the text is
    /// switched at just these moments, so the change is not seen: for 2.2 s the sign shows a bare
    /// back. The loop begins and ends with the text shown.
    /// </summary>
    static readonly StateSet s_skillUpStates = new("SkillUp", "Off",
    [
        Clip("Off", duration: 0, ChangeBy(Self, "Position", At(0, new(420, 0)))),
        Clip("In", 0.6f,
            ChangeBy(Self, "Position",
                At(0, new(420, 0)), At(0.15f, new(310, 8)), At(0.3f, new(190, 0)), At(0.45f, new(80, 8)), At(0.6f, 0))),
        Loop("On", 5,
            ChangeBy("Sign", "Scale.X",
                At(1.2f, 0), At(1.35f, -1), At(1.5f, 0), At(3.4f, 0), At(3.55f, -1), At(3.7f, 0)),
            Fade("Sign/SignText",
                At(0, Shown), At(1.34f, Shown), At(1.35f, Hidden), At(3.54f, Hidden), At(3.55f, Shown))),
    ]);

    /// <summary>
    /// Each path gets its own builder; the four card paths share WriteCards and differ only in the
    /// index.
    /// </summary>
    public void Write(TemplateBook templates)
    {
        templates.Add(Parts.Path_MemberLevelUp_Bg, WriteQuay);
        templates.Add(Parts.Path_MemberLevelUp, WriteActor);
        // The order counts: the position in this array becomes the group index, and with it the
        // start time and the height on the water.
        string[] cardGroupPaths = [Parts.Path_MemberLevelUp_Card01, Parts.Path_MemberLevelUp_Card02,
            Parts.Path_MemberLevelUp_Card03, Parts.Path_MemberLevelUp_Card04];
        for (int i = 0; i < cardGroupPaths.Length; i++)
        {
            // The copy is needed because a for loop has one variable for all rounds. A lambda run
            // after the loop would otherwise see i = 4 in all four templates.
            int cardGroupIndex = i;
            templates.Add(cardGroupPaths[i], t => WriteCards(t, cardGroupIndex));
        }
        templates.Add(Parts.Path_MemberLevelUp_Excellent, WriteExcellent);
        templates.Add(Parts.Path_MemberLevelUp_SkillUp, WriteSkillUp);
        templates.Add(Parts.Path_MemberLevelUp_Success, WriteSuccess);
    }

    /// <summary>
    /// How far to the left the seal and the crab move in upright windows, which are too narrow for both at the right.
    /// </summary>
    const float UprightSealShift = -730, UprightCrabShift = -110;

    /// <summary>The rows of spectators that only upright windows show, and the distance between them.</summary>
    const int ExtraUprightRows = 2, RowHeight = 116;

    /// <summary>
    /// Every builder here adds FloorFit with these values, so the separate templates keep a common
    /// floor. The visible depth is 2 * 116 = 232, the height of the extra rows of spectators in
    /// upright windows.
    /// </summary>
    static void PlaceFloor(FloorFit fit) => (fit.m_width, fit.VisibleDepth) = (700, ExtraUprightRows * RowHeight);

    /// <summary>
    /// The depths must fit those of the other templates, as a higher one lies further in front:
    /// lamps 2, water and rays 3, cards 4, wind 5, actor 6, wall 8, seal 9, crab 10, dark hall 11,
    /// spectators 12, paper 13, ribbons 14. So the cards pass behind the actor, and the wall covers
    /// the lower end of the figure.
    /// </summary>
    static void WriteQuay(TemplateMaker t)
    {
        t.Add<MemberStagingLevelUpBg>().Add<FloorFit>(PlaceFloor);
        StagingTemplates.AddScenery(t, "Place", "home-spring-night");
        var lamps = t.Layer("Line", depth: 2).Group("CtrlLamps").Animate(s_lampStates);
        lamps.Sprite("Cable", "Lamp_Line", 0, 128, w: LampDistance * LampCount)
            .Set<Sprite>(static cable => cable.Kind = SpriteKind.Tiled);
        // Centres the row: 16 lamps stand from -7.5 * 120 = -900 to 900. The names count from 1,
        // as in s_lampStates.
        for (int i = 0; i < LampCount; i++)
            lamps.Sprite($"Lit{i + 1}", "Lamp_Lit", (i - (LampCount - 1) / 2f) * LampDistance, 118).BringForward(2);

        var water = t.Layer("Water", depth: 3).Group("CtrlBg").Animate(s_boatStates);
        (float X, float Y, float Size)[] boatPlaces =
            [(-430, -112, 1), (-168, -66, 0.7f), (-272, -82, 0.7f), (-372, -62, 0.6f)];
        // The places must be as many as BoatCount, since s_boatStates addresses Boat1 up to that
        // number.
        for (int i = 0; i < boatPlaces.Length; i++)
        {
            var boat = water.Group($"Boat{i + 1}", boatPlaces[i].X, boatPlaces[i].Y);
            boat.Object.Scale = new(boatPlaces[i].Size, boatPlaces[i].Size, 1);
            // Nearer boats cover farther ones: the four get 8, 6, 4 and 2. The gull gets 1, behind
            // the paper of its own boat, so it seems to sit inside.
            boat.Sprite("Paper", "Paper_Boat").BringForward(8 - i * 2);
            if (i == boatPlaces.Length - 1) boat.Sprite("Gull", "Boat_Gull", 4, 30).BringForward(1);
        }
        StagingTemplates.AddDarkHall(t, depth: 11);
        // Half a stone to the right of the centre, 18 stones reach from -8.5 to 9.5 stone widths.
        // At the end of a road cycle they reach from -9.5 to 8.5, so the wall covers at least 8.5
        // to both sides throughout.
        t.Layer("Wall", depth: 8).Group("CtrlRoad").Animate(s_roadStates)
            .Sprite("Stones", "Quay_Stone", StoneWidth / 2, -245, w: StoneWidth * StoneCount, h: 150)
            .Set<Sprite>(static stones => stones.Kind = SpriteKind.Tiled);
    }

    static void WriteActor(TemplateMaker t)
    {
        t.Add<Main>().Add<FloorFit>(PlaceFloor);
        var walkers = t.Group("CtrlAll").Animate(s_walkerStates);
        // Two nested groups, one for each state set: "Actor" is moved by the entrance and the
        // leap, "CtrlWalk" by the steps.
        walkers.Group("Actor").Group("CtrlWalk").Animate(s_actorSteps)
            .AnimatedFigure("ImgChr", StagingTemplates.FigureScale, x: 0, y: StagingTemplates.FigureBottom)
            .Set<Panel>(static panel => panel.Depth = 6);
        var row = walkers.Layer("Row", depth: 12);
        const float firstRowY = -280; // so low that no lower end of a spectator is seen when the row waves
        StagingTemplates.AddSpectators(row, firstRowY);
        // Lies inside "Row", so the extra spectators wave with the first row.
        var moreRows = row.UprightOnly("More");
        // Row2 stands at x 73 and y -396, Row3 at x 146 and y -512; the shift to the side keeps
        // the heads from standing in straight columns.
        for (int i = 1; i <= ExtraUprightRows; i++)
            StagingTemplates.AddSpectators(moreRows.Group($"Row{i + 1}", i * 73), firstRowY - i * RowHeight);
        // In upright windows the seal stands at 462 - 730 = -268, on the other side from the crab
        // at 336 - 110 = 226.
        var seal = t.Layer("Seal", depth: 9).UprightBy(UprightSealShift, 0).Group("LinkSeal", 462, -176);
        seal.Object.Scale = new(0.62f, 0.62f, 1);
        var wind = t.Layer("Air", depth: 5).Group("CtrlDashline").Animate(s_windStates);
        // Only the heights are set here; the way across comes from Gust.
        int[] windLineYs = [153, 56, 189];
        for (int i = 1; i <= 3; i++) wind.Sprite($"Wind{i}", "Wind_Line", 0, windLineYs[i - 1]);
    }

    /// <summary>
    /// All four groups have the same objects. The flight sits on the root, so its paths start with
    /// "CtrlCardSheet", while the number of visible sheets is a state set of its own on that group.
    /// </summary>
    static void WriteCards(TemplateMaker t, int cardGroupIndex)
    {
        t.Add<Panel>(static panel => panel.Depth = 4).Add<MemberStagingLevelUpCard>().Add<FloorFit>(PlaceFloor)
            .Animate(CreateFlight(cardGroupIndex));
        var sheets = t.Group("CtrlCardSheet").Animate(s_sheetStates);
        for (int i = 1; i <= MemberStagingLevelUpCard.MaxCardsInGroup; i++)
        {
            var sheet = sheets.Group($"Sheet{i}");
            // Boats get i and cards 20 - i, so the first card lies in front of the others and
            // cards stay in front of boats as long as a group has fewer than ten. The hat, at 22,
            // is above them all.
            sheet.Sprite("Boat", "Paper_Boat", 0, 0, w: 56, h: 36).BringForward(i);
            sheet.Sprite("Card", "CardM_Back", 0, 0, w: 88, h: 118).BringForward(20 - i);
            // The hat belongs to the first sheet only, where LostHatPath looks for it.
            bool isFirstBoat = i == 1;
            if (isFirstBoat) sheet.Sprite("Hat", "Lost_Hat").BringForward(22);
        }
    }

    static void WriteExcellent(TemplateMaker t)
    {
        t.Add<MemberStagingLevelUpExcellent>().Add<FloorFit>(PlaceFloor);
        // The layer "Rays" is faded and scaled by s_praiseStates, while its child turns in a loop
        // of its own, so the two animations do not touch the same object.
        var praise = t.Group("CtrlExcellent").Animate(s_praiseStates);
        // The rays also reach beyond the corners of upright windows.
        praise.Layer("Rays", depth: 3).Sprite("Turning", "Rays", 0, 20, w: 1300, h: 1300).UprightScale(1.6f)
            .Animate(states: new("Rays", "Loop", [Loop("Loop", 24, Rotate(Self, At(0, 0), At(24, -360)))]));
        praise.Layer("Paper", depth: 13).StartsParticles(headStart: 0.5f)
            .Particles("Strips", maxCount: 110, static particles =>
            {
                // With 26 strips a second that live 3.75 s on average, about 98 are in the air,
                // below the limit of 110. Raise both together.
                particles.Rate = 26;
                particles.Life = Between(3, 4.5f);
                particles.Speed = Between(110, 210);
                particles.Direction = Between(245, 295);
                particles.Spin = Between(-160, 160);
                particles.Growth = new(1.2f);
                particles.Spread = new(1400, 60);
                (particles.FirstTint, particles.LastTint) = (Colour.White, Colour.White.WithAlpha(0));
            }, "Paper_1", "Paper_2", "Paper_3", "Paper_4").Object.Position = new(0, 350, 0);
        var ribbon = praise.Layer("Ribbon", depth: 14);
        ribbon.Object.Position = new(-40, -150, 0);
        ribbon.Sprite("Belt", "Belt_Show", 0, 0, w: 580);
        ribbon.Label("Bravo", "Bravo!",
            new Letters(84, Engine.Text.FontWeight.ExtraBold, Paint.PaperWhite).Outlined(Paint.CurtainDeep, width: 8),
            x: 0, y: 72).Says(Words.Mb_Show_Great);
        ribbon.Label("LabelExp", "Experience ×1.5", Letters.Title, 0, 4);
    }

    static void WriteSkillUp(TemplateMaker t)
    {
        t.Add<MemberStagingLevelUpSkillUp>().Add<FloorFit>(PlaceFloor);
        var crab = t.Layer("Wall", depth: 10).UprightBy(UprightCrabShift, 0).Group("CtrlSkillUp", 336, -176)
            .Animate(s_skillUpStates);
        // The pole is a sibling of the sign, not its child, so it keeps its width when the sign
        // turns. The text must stay a child of the sign, because the clips look for
        // "Sign/SignText".
        crab.Sprite("Pole", "White", 0, 110, w: 12, h: 200, Colour.Parse("A8743C"));
        crab.Group("LinkCrab").Object.Scale = new(0.45f, 0.45f, 1);
        crab.Sprite("Sign", "Wood_Sign", 0, 226)
            .Label("SignText", "SKILL UP.", Letters.Name.WithColour(Paint.Ink), 0, 4).Says(Words.Mb_Show_SkillUp);
    }

    static void WriteSuccess(TemplateMaker t)
    {
        t.Add<MemberStagingLevelUpSuccess>().Add<FloorFit>(PlaceFloor);
        var ribbon = t.Layer("Words", depth: 14).Group("CtrlSuccess", -60, -150).Animate(s_successStates);
        ribbon.Sprite("Belt", "Belt_Show", 0, 0, w: 460);
        ribbon.Label("Words", "Well played", Letters.Title with { Size = 34 }, 0, 6).Says(Words.Mb_Show_Success);
        // The flight ends here, above the seal of WriteActor at (462, -176). Both use
        // UprightSealShift, so the fish still reaches the seal in upright windows.
        t.Layer("Air", depth: 11).UprightBy(UprightSealShift, 0).Sprite("Fish", "Thrown_Fish", 456, 10)
            .Animate(s_fishStates);
    }
}
