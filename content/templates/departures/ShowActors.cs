using System.Numerics;
using Quorel.Content.Staging;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Digest;
using static Quorel.Content.Templates.ClipMaker;
using Colour = Quorel.Engine.Drawing.Colour;
using Words = Quorel.Text.FixedStringAppStringCmn.ID;

namespace Quorel.Content.Templates.Departures;

/// <summary>
/// The cast of a show in large. In a turn the actor is on a banner in the colours of their troupe, with their name,
/// their role and a line beside; at the end all stand together.
/// </summary>
static class ShowActors
{
    /// <summary>
    /// The actors in the order of their turns: whether the banner with the actor's large picture comes from the right,
    /// and whether the actor is the guest. The actor's small figure plays beside that banner.
    /// </summary>
    public static readonly (bool FromRight, bool IsGuest)[] Places =
    [
        (FromRight: false, IsGuest: false),
        (FromRight: true, IsGuest: false),
        (FromRight: false, IsGuest: false),
        (FromRight: false, IsGuest: false),
        (FromRight: true, IsGuest: false),
        (FromRight: false, IsGuest: true),
    ];

    /// <summary>How much larger the actor of a turn is in upright windows.</summary>
    const float UprightActorScale = 1.28f;

    /// <summary>How far the banner with an actor's large picture comes in from the side.</summary>
    const float BannerDistance = 700;

    /// <summary>The size of the thrown thing that lands on the head in the guest's large picture.</summary>
    const float ThingScale = 0.55f;

    /// <summary>The pale and the deep colours of the four troupes, and of actors in no troupe.</summary>
    static readonly Colour[] s_paleColours = ParseColours("A3B878", "EDC46B", "E09A72", "92B6D6", "C4AC8E");
    static readonly Colour[] s_deepColours = ParseColours("37783A", "B87400", "A8402A", "2F5E93", "7D5F42");

    static Colour[] ParseColours(params string[] codes) => [.. codes.Select(static code => Colour.Parse(code))];

    public static void AddTurns(TemplateMaker t)
    {
        for (int i = 1; i <= Places.Length; i++)
        {
            var (fromRight, isGuest) = Places[i - 1];
            // Places are given for a banner from the left, and mirrored for one from the right.
            int side = fromRight ? -1 : 1;
            // In upright windows the actor grows from the stage's edge.
            var actor = t.Layer($"Actor{i}", depth: 10)
                .UprightBy(134 * side, ShowTemplates.UprightRowY - ShowTemplates.StageEdgeY * (UprightActorScale - 1),
                    UprightActorScale)
                .Add<DigestChr>(static person => (person.m_pale, person.m_deep) = (s_paleColours, s_deepColours));
            var banner = actor.Group("Cloth").Animate(GetBannerStates(fromRight, isGuest));
            HangBanner(banner, side);
            // The guest's picture hangs lower, to leave room for what lands on the guest's head.
            banner.Picture("ImgChr", w: 704, h: 880, x: -318 * side, y: isGuest ? -236 : -118).UprightBy(26 * side, 0)
                .BringForward(4);
            if (isGuest)
            {
                AddPushingHands(banner);
                var thingOnGuest = banner.Group("GuestThingPlace", -318, 140).UprightBy(26, 0);
                thingOnGuest.Group("GuestThingMoves").Animate(s_thingOnGuestFlight)
                    .Picture("GuestProp", w: ThingPictures.Width * ThingScale, h: ThingPictures.Height * ThingScale)
                    .BringForward(8);
            }
            AddWords(actor, side, isLead: i == 1, isGuest);
        }
    }

    static readonly StateSet s_leftBannerStates = CreateBannerStates("ClothL", awayX: -BannerDistance),
        s_rightBannerStates = CreateBannerStates("ClothR", awayX: BannerDistance);

    static StateSet GetBannerStates(bool fromRight, bool isGuest)
    {
        if (isGuest) return s_guestsBannerStates;
        return fromRight ? s_rightBannerStates : s_leftBannerStates;
    }

    static StateSet CreateBannerStates(string name, float awayX)
    {
        return ShowTemplates.StartHidden(name, CreateStay("Turn", seconds: 4), CreateStay("Lead", seconds: 6));

        MotionClip CreateStay(string turn, float seconds) => Clip(turn, seconds + ShowSequences.LeaveSeconds,
            ChangeBy(Self, "Position",
                At(0, new(awayX, 0), Ease.Swing), At(0.2f, 0, Ease.Swing), At(seconds, 0, Ease.In),
                At(seconds + ShowSequences.LeaveSeconds, new(awayX, 0), Ease.In)));
    }

    static void HangBanner(TemplateMaker banner, int side)
    {
        const float slant = -18.1f, rodY = 454;
        var hangings = banner.Group("Hung");
        hangings.Object.Scale = new(side, 1, 1);
        hangings.Sprite("Cloth", "Dg_Cloth", -358, 0, w: 760, h: 900);
        hangings.Sprite("Shadow", "Dg_Edge", -178, 0, w: 60, h: 960, Paint.Shadow.WithAlpha(0.35f)).Rotate(slant)
            .BringForward(1);
        hangings.Sprite("Edge", "Dg_Edge", -192, 0, w: 60, h: 960).Rotate(slant).BringForward(2);
        // High windows also show the rod and the ropes on which the banner hangs.
        hangings.Sprite("Rod", "White", -370, rodY, w: 780, h: 18, ShowTemplates.RopeColour).BringForward(3);
        foreach (int ropeX in (int[])[-510, -6])
            hangings.Sprite($"Rope{-ropeX}", "White", ropeX, rodY + ShowTemplates.RopeLength / 2, w: 5,
                h: ShowTemplates.RopeLength, ShowTemplates.RopeColour);
    }

    /// <summary>The number of hands that push the guest off.</summary>
    const int HandCount = 10;
    static readonly Colour[] s_skinColours = ParseColours("8A5A3C", "EFC3A0", "C98F66", "5E3B28");

    /// <summary>The guest's banner: hands reach round its edge and push three times, and it slides off.</summary>
    static readonly StateSet s_guestsBannerStates = ShowTemplates.StartHidden("ClothGuest", Clip("Guest", 4,
    [
        .. Enumerable.Range(1, HandCount).Select(static hand =>
            ChangeBy($"Push{hand}", "Scale", At(1.75f, new(-1, 0), Ease.Out), At(1.95f, 0, Ease.Out))),
        .. Enumerable.Range(1, HandCount).Select(static hand =>
            Fade($"Push{hand}", At(0, Hidden, Ease.Hold), At(1.75f, Shown, Ease.Hold))),
        ChangeBy(Self, "Position",
            At(0, new(-BannerDistance, 0), Ease.Swing), At(0.2f, 0, Ease.Swing), At(2, 0, Ease.Out),
            At(2.12f, new(-60, 0), Ease.Out), At(2.5f, new(-60, 0), Ease.Out),
            At(2.62f, new(-120, 0), Ease.Out), At(3, new(-120, 0), Ease.Out), At(3.12f, new(-180, 0), Ease.Out),
            At(3.5f, new(-180, 0), Ease.In), At(3.7f, new(-900, 0), Ease.In)),
    ]));

    static void AddPushingHands(TemplateMaker banner)
    {
        // The hands that push the guest off come round the slanting edge of the guest's banner.
        const float highestHandY = 200, handDistance = 46, bannerEdgeSlope = 0.328f;
        for (int i = 0; i < HandCount; i++)
        {
            float y = highestHandY - i * handDistance;
            float bannerEdgeX = -160 + y * bannerEdgeSlope;
            var hand = banner.Group($"Push{i + 1}", bannerEdgeX, y);
            var skinColour = s_skinColours[i * 3 % s_skinColours.Length];
            hand.Sprite("Fingers", "Dg_Fingers", -20, tint: skinColour).BringForward(3);
        }
    }

    /// <summary>
    /// How the thing flies that the fifth actor has thrown: it lands on the head in the guest's large picture, and
    /// flies up once more when the guest is pushed away. It doesn't come and go with that picture's banner.
    /// </summary>
    static readonly StateSet s_thingOnGuestFlight = ShowTemplates.StartHidden("GuestThing",
        Clip("In", 4,
            ChangeBy(Self, "Position",
                At(0, new(300 + BannerDistance, -110), Ease.Swing), At(0.2f, new(230, 40), Ease.Swing),
                At(0.55f, new(120, 170), Ease.Out), At(1, 0, Ease.In), At(1.1f, new(0, 12), Ease.Out),
                At(1.2f, 0, Ease.In), At(3.5f, 0, Ease.In), At(3.7f, new(920, 90), Ease.In),
                At(3.95f, new(1200, 0), Ease.Out))));

    /// <summary>The words beside an actor: the name lands like a crate, and the role and a line follow.</summary>
    static readonly StateSet s_wordStates = ShowTemplates.StartHidden("Words",
        CreateWordsClip("Turn", nameTime: 0.5f, roleTime: 1, lineTime: 1, leaveTime: 3.4f),
        CreateWordsClip("Lead", nameTime: 0, roleTime: 1, lineTime: 1.4f, leaveTime: 5.4f),
        CreateWordsClip("Guest", nameTime: 0.5f, roleTime: 1, lineTime: 2, leaveTime: 3.4f));

    /// <summary>
    /// Returns the clip in which the words beside an actor appear one after another, each at its second, and then leave
    /// together.
    /// </summary>
    static MotionClip CreateWordsClip(string clipName, float nameTime, float roleTime, float lineTime, float leaveTime)
    {
        return Clip(clipName, leaveTime + ShowSequences.LeaveSeconds,
            ShowFrom("Kind", startTime: 0),
            ShowFrom("Name", nameTime),
            ShowFrom("Cast", roleTime),
            ShowFrom("Line", lineTime),
            ChangeBy("Name", "Scale", At(nameTime, new(0.3f, 0.3f), Ease.In), At(nameTime + 0.12f, 0, Ease.In)));

        // Words don't fade in, but are there from one moment to the next.
        ClipTrack ShowFrom(string part, float startTime) => Fade(part,
            At(0, Hidden, Ease.Hold), At(startTime, Shown, Ease.Hold), At(leaveTime, Shown, Ease.Hold),
            At(leaveTime + ShowSequences.LeaveSeconds, Hidden, Ease.In));
    }

    static void AddWords(TemplateMaker actor, int side, bool isLead, bool isGuest)
    {
        // A wider name would run out of the window while it lands.
        const float widestName = 480;
        const float uprightNameScale = 1.03f, uprightLineScale = 1.2f;
        // In upright windows the words stand in the sky above the stage.
        var words = actor.Layer("WordsPanel", depth: 14).UprightBy(-394 * side, 482).Group("Words", -36 * side)
            .Add<DigestChrName>().Animate(s_wordStates);
        var align = side > 0 ? TextAlign.Left : TextAlign.Right;
        var outlinedLetters = Letters.Name.WithColour(Paint.PaperWhite).Outlined(Paint.Night, width: 6);
        words.Label("Kind", isLead ? "Starring" : "Guest star", outlinedLetters with { Size = 22 },
                0, 160, align: align)
            .UprightBy(0, 14).Says(isLead ? Words.Lead : Words.Guest2).Object.Active = isLead || isGuest;
        words.Label("Cast", "the Girl with the Key", outlinedLetters.WithColour(Paint.LampPale), 0, 124, align: align)
            .UprightBy(0, 14, scale: uprightLineScale);
        words.Label("Name", "Nell Abara", outlinedLetters with { Size = 58, EffectWidth = 9 }, 0, 64, align: align)
            .UprightScale(uprightNameScale).MaxWidth(widestName);
        words.Label("Line", "She has a key. The house has no door.",
                outlinedLetters with { Size = 22 }, 0, 4, w: 500, h: 64, align)
            .UprightAt(0, 0, w: 560).UprightScale(uprightLineScale);
    }

    static readonly StateSet s_companyStates = ShowTemplates.StartHidden("Company", Clip("In", 4,
        [.. Enumerable.Range(0, Places.Length).Select(static i =>
        {
            const float hiddenY = -760;
            float startTime = i * 0.05f;
            return ChangeBy($"Place{i + 1}/Large{i + 1}", "Position",
                At(startTime, new(0, hiddenY), Ease.Swing), At(0.35f + startTime, 0, Ease.Swing),
                At(3.4f, 0, Ease.In), At(3.65f, new(0, hiddenY), Ease.In));
        })]));

    /// <summary>The group that moves the slogan before the company.</summary>
    public const string SloganMoves = "CatchCopyMoves";
    static readonly StateSet s_sloganStates = ShowTemplates.StartHidden("CatchCopy",
        Clip("In", 3.1f,
            ChangeBy(Self, "Scale", At(0, new Vector3(-0.6f), Ease.Swing), At(0.2f, 0, Ease.Swing)),
            Fade(Self,
                At(0, Hidden, Ease.Out), At(0.1f, Shown, Ease.Out),
                At(2.9f, Shown, Ease.In), At(3.06f, Hidden, Ease.In))));

    /// <summary>
    /// Where the actors stand in the last picture. What was thrown comes down between the lead and the third, where it
    /// hides no face. High windows have room for two rows: who stands in the front one hides where the others end.
    /// </summary>
    static readonly (float X, float Y, int Front, float UprightX, float UprightY)[] s_companyPlaces =
        [(-66, -80, 6, -55, 20), (-340, -100, 5, -310, 20), (240, -80, 5, 290, 20), (-474, -130, 2, -325, 360),
            (396, -120, 3, 300, 360), (-206, -85, 4, -100, 360)];

    public static void AddCompany(TemplateMaker t)
    {
        const float width = 450, height = 562, uprightScale = 1.5f;
        var headArea = DigestCAllChr.HeadArea;
        var company = t.Layer("CompanyPanel", depth: 12).UprightBy(0, ShowTemplates.UprightRowY, scale: 0.84f)
            .Group("Company").Add<DigestCAllChr>().Animate(s_companyStates);
        for (int i = 0; i < s_companyPlaces.Length; i++)
        {
            var (x, y, depth, uprightX, uprightY) = s_companyPlaces[i];
            float headY = (headArea.Y + headArea.Height / 2 - 0.5f) * height;
            company.Group($"Place{i + 1}", x, y).UprightAt(uprightX, uprightY).UprightScale(uprightScale)
                .Picture($"Large{i + 1}", w: width, h: height).BringForward(depth)
                .Picture($"Head{i + 1}", w: width * headArea.Width, h: height * headArea.Height, x: 0, y: headY)
                .BringForward(depth + s_companyPlaces.Length);
        }
        var sloganLetters =
            Letters.Name.WithColour(Paint.PaperWhite).Outlined(Paint.Curtain, width: 10) with { Size = 34 };
        t.Layer("CatchCopyPanel", depth: 14).UprightBy(0, 150, scale: 1.3f)
            .Group("CatchCopyPlace", -208, -104).UprightAt(0, 223)
            .Group(SloganMoves).Animate(s_sloganStates)
            .Label("CatchCopy", "Come and see how it ends. So will we.", sloganLetters, x: 0, y: 0, w: 420, h: 92);
    }
}
