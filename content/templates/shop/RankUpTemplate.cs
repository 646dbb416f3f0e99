/*
 * Builds the screen that celebrates a new rank, and holds the clips that move it. Three state sets
 * drive the seal with its ribbon, the friends with their horns, and the list of gains; WriteRankUp
 * attaches each to a group. Clips find their targets by child path, such as Side1/Friend1/Horn, so
 * the names in the sets and those in WriteRankUp must change together. The values in ChangeBy
 * tracks are added to the resting pose that WriteRankUp gives, so 0 means at rest. Sounds travel
 * as clip events to a helper component on the animated group.
 */
using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Shop;
using Quorel.Platform.Sound;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringDialog.ID;

namespace Quorel.Content.Templates.Shop;

/// <summary>A new rank: night, rays, a seal that turns in, a ribbon, and paper that falls.</summary>
public sealed class RankUpTemplate : ITemplates
{
    /// <summary>
    /// The place and the scale with which the seal appears: it grows out of the small star in the screen's corner.
    /// </summary>
    static readonly Vector3 s_cornerPosition = new(-590, 218, 0);
    /// <summary>
    /// Added to a resting scale of 1, this leaves the seal at 0.2 of its size. The minus sign does
    /// not mirror it.
    /// </summary>
    const float SmallScale = -0.8f;

    /// <summary>
    /// The seal lands at 0.35 after two full turns, and the ribbon fades in from 0.3 to 0.4 while
    /// it grows from half size until 0.6. The clip still runs to 1.3, which leaves room for the
    /// later sounds. On the way out the seal makes one turn back to the corner, and the ribbon
    /// folds flat by 0.14, well before the seal is gone. This field must stay below
    /// s_cornerPosition: static fields are set in the order of the text, and an earlier one would
    /// read a zero vector.
    /// </summary>
    static readonly StateSet s_sealStates = new("RankUp", "Off",
    [
        Clip("InOut", 1.3f,
            ChangeBy("Seal", "Position", At(0, s_cornerPosition), At(0.35f, 0, Ease.Swing)),
            ChangeBy("Seal", "Scale", At(0, new Vector3(SmallScale)), At(0.35f, 0, Ease.Swing)),
            ChangeBy("Seal", "Rotation.Z", At(0, 720), At(0.35f, 0, Ease.Out)),
            Fade("Ribbon", At(0, Hidden), At(0.3f, Hidden), At(0.4f, Shown)),
            ChangeBy("Ribbon", "Scale", At(0.3f, new Vector3(-0.5f)), At(0.6f, 0, Ease.Swing))) with
        {
            Events =
            [
                Sound(time: 0, AppSound.RankUpSeCue.Breath),
                Sound(time: 0.3f, AppSound.RankUpSeCue.Blower),
                Sound(time: 0.5f, AppSound.RankUpSeCue.Flap),
                Sound(time: 0.85f, AppSound.RankUpSeCue.NumericDisplay),
                Sound(time: 0.95f, AppSound.RankUpSeCue.Cracker),
            ],
        },
        Clip("Out", 0.3f,
            ChangeBy("Seal", "Position", At(0, 0), At(0.3f, s_cornerPosition, Ease.InOut)),
            ChangeBy("Seal", "Scale", At(0, 0), At(0.3f, new Vector3(SmallScale), Ease.InOut)),
            ChangeBy("Seal", "Rotation.Z", At(0, 0), At(0.3f, 360, Ease.InOut)),
            ChangeBy("Ribbon", "Scale.X", At(0, 0), At(0.14f, -1, Ease.In))),
        Clip("On", duration: 0),
        Clip("Off", duration: 0, ChangeBy("Seal", "Scale", At(0, new Vector3(-1))), Hide("Ribbon")),
    ]);

    /// <summary>
    /// Friends rise, take a deep breath, and blow their party horns. The last friend's horn hangs down at the end.
    /// </summary>
    static readonly StateSet s_friendStates = new("RankFriends", "Off",
    [
        Clip("InOut", 1.8f,
            [.. Enumerable.Range(1, FriendCount).SelectMany(static i =>
            {
                // Each friend starts a little after the one before. Friend 1 rises from 0.03 to
                // 0.28, blows at 0.52 and has the horn unrolled at 0.64; friend 4 rises from 0.12
                // to 0.37, blows at 0.58 and is done at 0.70. The breath swells from 0.25 up to
                // blowTime, so that it peaks just as the horn starts to open.
                float delay = i * 0.03f, blowTime = 0.5f + i * 0.02f, unrolledTime = blowTime + 0.12f;
                // The last friend gets extra keys: from 1.1 to 1.5 the horn rolls up halfway and
                // sinks by 48 degrees. The others keep a single zero key for the rotation.
                bool isLast = i == FriendCount;
                // Numbers here begin at 1, while the loop in WriteRankUp begins at 0 and adds 1 to
                // its names.
                string friend = $"Side{i}/Friend{i}", horn = friend + "/Horn";
                // The cast gives the collection expression a type; without it the compiler could
                // not infer what SelectMany returns.
                return (ClipTrack[])
                [
                    ChangeBy(friend, "Position.Y",
                        At(0, HiddenY), At(delay, HiddenY), At(0.25f + delay, 0, Ease.Swing)),
                    ChangeBy(friend + "/Person", "Scale",
                        At(0.25f, 0), At(blowTime, new Vector3(0.04f), Ease.Out), At(blowTime + 0.15f, 0, Ease.In)),
                    ChangeBy(horn, "Scale.X",
                        isLast
                            ? [At(0, RolledHornScale), At(blowTime, RolledHornScale),
                                At(unrolledTime, 0, Ease.Out), At(1.1f, 0), At(1.5f, RolledHornScale / 2)]
                            : [At(0, RolledHornScale), At(blowTime, RolledHornScale), At(unrolledTime, 0, Ease.Out)]),
                    ChangeBy(horn, "Rotation.Z",
                        isLast ? [At(1.1f, 0), At(1.5f, -48, Ease.InOut)] : [At(0, 0)]),
                ];
            })]),
        Clip("Out", 0.2f,
            [.. Enumerable.Range(1, FriendCount).Select(static i =>
                ChangeBy($"Side{i}/Friend{i}", "Position.Y", At(0, 0), At(0.2f, HiddenY, Ease.In)))]),
        Clip("On", duration: 0),
        Clip("Off", duration: 0,
            [.. Enumerable.Range(1, FriendCount).Select(static i =>
                ChangeBy($"Side{i}/Friend{i}", "Position.Y", At(0, HiddenY)))]),
    ]);

    /// <summary>
    /// The clips follow this number, but the places in WriteRankUp are worked out for four. A fifth
    /// friend (i = 4) would get side 1 and the outer place, and so stand exactly on the third.
    /// </summary>
    const int FriendCount = 4;

    /// <summary>The height at which the friends stand.</summary>
    const float FriendsY = -268, UprightFriendsY = -380;
    /// <summary>
    /// An offset from where a friend stands, not a height on the screen, so the same clip serves
    /// wide and upright layouts.
    /// </summary>
    const float HiddenY = -560;

    /// <summary>Hides a horn until somebody blows it: a short one looks like stripes on the cheek.</summary>
    const float RolledHornScale = -1;

    /// <summary>
    /// Takes the shared enter and leave clips and copies the one called In with a sound at its
    /// start; the other clips pass through unchanged. The match is by name, so a clip renamed in
    /// Moves would lose the sound without an error.
    /// </summary>
    static readonly StateSet s_listStates = new("UpList", "On",
        [.. Moves.CreateInOut("UpList", enterDuration: 0.3f, leaveDuration: 0.16f, y: -60).Clips
            .Select(static clip => clip.Name == "In"
                ? clip with { Events = [Sound(time: 0, AppSound.RankUpSeCue.SlideArrow)] }
                : clip)]);

    /// <summary>
    /// The path is written out here, so whoever loads the screen has to use the same text.
    /// </summary>
    public void Write(TemplateBook templates) => templates.Add("Prefab/UI/RankUp/RankUp", WriteRankUp);

    static void WriteRankUp(TemplateMaker t)
    {
        t.Add<UIDialogRankUp>().Add<Panel>();
        // Covers far more than the screen, so touches beside the visible parts land here too.
        t.Group("Col").AddTouchArea(w: 4000, h: 4000, depth: 12);
        var darkCover = t.Group("Filter").Animate(Moves.Fade, firstState: "Off");
        darkCover.Sprite("Night", "White", w: 4000, h: 4000, tint: Paint.Shadow);
        // One turn takes 30, and 360 degrees look the same as 0, so the loop restarts without a
        // jump.
        darkCover.Sprite("Rays", "Rays", 0, 60, w: 1500, h: 1500, Colour.White.WithAlpha(0.35f)).UprightScale(2)
            .Animate(new("Turn", "Loop", [Loop("Loop", 30, ChangeBy(Self, "Rotation.Z", At(0, 0), At(30, 360)))]));
        // The stage on which the friends stand.
        const float floorHeight = 1000, floorEdgeHeight = 6, floorBehindFeet = 18;
        // The group's origin is at the friends' feet. The boards' centre lies at 18 - 500 = -482,
        // which puts their top at 18, where the edge is drawn; the floor thus begins a little
        // behind the feet.
        var floor = darkCover.UprightGroup("Floor", 0, FriendsY, uprightX: 0, uprightY: UprightFriendsY);
        floor.Sprite("Boards", "White", 0, floorBehindFeet - floorHeight / 2, w: 4000, floorHeight, Paint.Night);
        floor.Sprite("Edge", "White", 0, floorBehindFeet, w: 4000, floorEdgeHeight, Paint.NightSoft);
        // At a rate of 16 and a life of at most 3.4, about 54 pieces are in the air at once, which
        // stays under the limit of 60.
        darkCover.Particles("Paper", maxCount: 60, static particles =>
        {
            particles.Life = Between(2.4f, 3.4f);
            particles.Speed = Between(260, 520);
            particles.Direction = Between(30, 150);
            particles.Pull = new(0, -300);
            particles.Spin = Between(-260, 260);
            particles.Rate = 16;
        }, "Paper_1", "Paper_2", "Paper_3", "Paper_4").StartsParticles();

        // Two friends stand at each side, back to back.
        var friends = t.Group("Friends").Add<Panel>().Animate(s_friendStates);
        // For i from 0 to 3 the wide x is -438, -342, 438, 342. Friends 0 and 3 are mirrored, so
        // the horns of each pair point away from each other.
        for (int i = 0; i < FriendCount; i++)
        {
            int side = i < 2 ? -1 : 1;
            bool isOuter = i % 2 == 0;
            float x = (isOuter ? 438 : 342) * side, uprightX = (isOuter ? 208 : 108) * side;
            // Two nested groups keep the jobs apart: Side holds the place, which differs between
            // wide and upright, and Friend takes the clip's rise and fall. Animating Side instead
            // would mix the two.
            var friend = friends.UprightGroup($"Side{i + 1}", x, FriendsY, uprightX, UprightFriendsY, scale: 0.84f)
                .Group($"Friend{i + 1}");
            bool isMirrored = i is 0 or 3;
            // Mirroring the whole friend turns the horn along with the person.
            friend.Object.Scale = new(isMirrored ? -1 : 1, 1, 1);
            // The breath adds 0.04 to this scale, up to 0.66. The horn is a sibling of Person, so
            // it does not swell.
            friend.Group("Person").Object.Scale = new(0.62f, 0.62f, 1);
            // The paper sits 50 to the side of the group's origin, so the horn's scale and
            // rotation work from the end at the mouth and not from its middle.
            friend.Group("Horn", 22, 146).Sprite("Paper", "Party_Horn", 50, 0).BringForward(220);
        }

        var middlePart = t.UprightGroup("Middle", 0, 0, uprightX: 0, uprightY: 222).Group("All");
        var announcement = middlePart.Group("RankUp").Animate(s_sealStates).Add<AppAnimationSoundHelperRankUpSe>();
        // The corner offset is added to this place, so the seal's flight starts at (-590, 330)
        // within the group. Moving the seal moves that start as well.
        var rankSeal = announcement.Group("Seal", 0, 112);
        rankSeal.Sprite("Disc", "Rank_Seal", w: 216, h: 216);
        rankSeal.Label("RankOnWaxSeal", "30",
            (Letters.Name with { Size = 80 }).WithColour(Paint.PaperWhite).Outlined(Paint.CurtainDeep, width: 6), 0, 4);
        var ribbon = announcement.Group("Ribbon", 0, -18);
        ribbon.Sprite("Strip", "Belt_Show", w: 560);
        ribbon.Label("Text", "Up a rank!",
            (Letters.Title with { Size = 44 }).WithColour(Paint.PaperWhite).Outlined(Paint.LampEdge, width: 5), 0, 14)
            .Says(Words.Di_RankUp_Word);

        // The set's own first state is On; here Off replaces it, so the list waits hidden until it
        // is told to enter. The sound helper must be on this same group, whose clips send the
        // event.
        var board = middlePart.Group("UpList").Animate(s_listStates, firstState: "Off")
            .Add<AppAnimationSoundHelperRankUpSe>().Board("Lines", w: 400, h: 116, y: -126, isDark: true);
        var rankRow = board.Group("Root_rankup", 0, 24);
        rankRow.Label("Word", "Rank", Letters.Body.WithColour(Paint.Paper), -176, 0, align: TextAlign.Left)
            .Says(Words.Di_RankUp_Rank);
        rankRow.Label("LabelRank", "29 → 30", Letters.Name.WithColour(Paint.Lamp), 176, 0, align: TextAlign.Right);
        var lungPowerRow = board.Group("Root_Lp", 0, -22);
        lungPowerRow.Label("Word", "Lung power", Letters.Body.WithColour(Paint.Paper), -176, 0, align: TextAlign.Left)
            .Says(Words.Di_RankUp_Lungs);
        lungPowerRow.Label("LabelLPMax", "128 → 130",
            Letters.Name.WithColour(Paint.Lamp), 176, 0, align: TextAlign.Right);
        // Lies across the middle of the board, over both rows above, so it can be read only while
        // they are hidden.
        board.Group("Root_ranklimit").Label("Word", "No rank above this.",
            Letters.Body.WithColour(Paint.Paper), w: 360, h: 90).Says(Words.Di_Dialog_Exp_Text07);
        // The hint is switched off when built and has to be switched on by other code.
        var hint = t.UprightGroup("Below", 0, -284, uprightX: 0, uprightY: -498)
            .Sprite("Hint", "Plate_Night", w: 220, h: 42).Off();
        hint.Label("Text", "Tap to go on", Letters.Body.WithColour(Paint.PaperWhite), 0, 1).Says(Words.Di_Tap);
        t.BringForward(60);
    }

    /// <summary>
    /// Makes an event that names the helper's method and passes the cue as an int. Thanks to
    /// nameof, renaming the method cannot leave a stale name behind.
    /// </summary>
    static ClipEvent Sound(float time, AppSound.RankUpSeCue cue) =>
        new(time, nameof(AppAnimationSoundHelperRankUpSe.PlaySeRankUpSe), (int)cue);
}
