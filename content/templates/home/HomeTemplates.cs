/*
 * Builds the home page, the two sizes of banner that its rings show, and the content of a dialog
 * about one item becoming another. WritePage sets up the groups at the edges and in the middle,
 * gives them their motions and hands each to a helper that fills it. The banners are templates of
 * their own, so their sizes must agree with the windows that AddBannerRing makes. Several helpers
 * rename children that a widget maker has just created, which only works after the making and
 * while the old names still hold.
 */
using Quorel.Content.Templates.Figures;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Home;
using Quorel.Ui.Core;
using TesselLib;
using Words = Quorel.Text.FixedStringAppStringMypage.ID;

namespace Quorel.Content.Templates.Home;

/// <summary>
/// The home page: signs at the left, the player's favourite actor in the middle, banners at the right.
/// </summary>
public sealed class HomeTemplates : ITemplates
{
    /// <summary>The figure's picture is 800 x 1000 units, with the neck 400 from above.</summary>
    const float FigureScale = 0.86f;
    /// <summary>
    /// Shared by both banner rings, the banners and the diary sheet, so that the right-hand column
    /// keeps one width.
    /// </summary>
    const float ColumnWidth = 328;

    /// <summary>The actor steps in from the left and leans back a little.</summary>
    static readonly StateSet s_actorWalk = Moves.CreateInOut("Walk", enterDuration: 0.34f, leaveDuration: 0.18f,
        x: -90);
    static readonly StateSet s_balloonStates =
        Moves.CreateInOut("Balloon", enterDuration: 0.2f, leaveDuration: 0.12f, scale: -0.12f);

    public void Write(TemplateBook templates)
    {
        templates.Add(AppSceneMypage.PagePath, WritePage);

        // The heights repeat those of the rings in AddMainBanner and AddSubBanner. Change them
        // together, or a banner no longer fits its window.
        WriteBanner(templates, MypageBannerBase.ItemPath, height: 160);
        WriteBanner(templates, MypageBannerBase.Item2Path, height: 84);

        templates.Add(DialogChangeLetter.Path, WriteLetterChange);
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<MypageMain>();
        AddActor(t.Group("Character", -206, -84));
        AddSigns(t.Edge(UIAnchor.Side.Left).UprightGroup("Signs", 0, 0, uprightX: 0, uprightY: 281)
            .Group("CtrlPartsLAnimation").Animate(Moves.FromLeft));
        // Positions count from the right edge of the window, so x is negative. A centre at -184
        // and half a column of 164 leave a margin of 20.
        var rightPart = t.Edge(UIAnchor.Side.Right).UprightGroup("Banners", 0, 0, uprightX: 0, uprightY: 278)
            .Group("CtrlPartsRAnimation").Animate(Moves.FromRight);
        AddMainBanner(rightPart.Group("MainBanner", -184, 152));
        AddSubBanner(rightPart.Group("SubBanner", -184, -4));
        AddDiary(rightPart.Group("BtnBlog", -184, -122));
        var changeButton = t.Edge(UIAnchor.Side.Left)
            .UprightGroup("Change", 140, -176, uprightX: 64, uprightY: 50).Add<MypageChangeBtn>()
            .Group("ChangeBtnAnimation").Animate(Moves.FromLeft).RoundButton("ChangeBtn", "Sg_Swap").BringForward(30);
        // The part of the button that carries the colours is found by its component, because its
        // name is only given here.
        changeButton.Object.FindFirst<WidgetColorContainer>()!.Object.Name = "ChangeBtnBase";
        AddSpeech(t);
    }

    static void WriteLetterChange(TemplateMaker t)
    {
        t.Add<DialogChangeLetter>();
        // The two pictures stand 110 to either side of the arrow, the first at its tail and the
        // second at its head.
        t.Picture("Item01", w: 96, h: 96, x: -110, y: 70);
        t.Sprite("Arrow", "Arrow_R", 0, 70);
        t.Picture("Item02", w: 96, h: 96, x: 110, y: 70);
        t.Label("Label", "One became another.", Letters.Question, 0, -20, w: 590, h: 90).Says(Words.Mp_Changed);
    }

    static void AddActor(TemplateMaker t)
    {
        t.Add<MypageCharacter>();
        // The y is -500 * 0.86 = -430, half the height of the scaled picture of 860, so the
        // picture is centred on the group.
        t.Group("ChrAnimation").Animate(s_actorWalk).AnimatedPair("Figures", FigureScale, x: 0, y: -500 * FigureScale);
        // The touch area is a group beside the animated one, so it stays in place while the actor
        // walks in or out.
        t.Group("ChrPos", 0, 60).AddTouchArea(w: 380, h: 500, depth: 0);
    }

    static void AddSpeech(TemplateMaker t)
    {
        // The balloon starts in the Off state and needs a state change before it is seen.
        var place = t.UprightGroup("Balloon", 74, 164, uprightX: 160, uprightY: 34).Add<MypageBalloon>()
            .Group("BallonAnimation").Animate(s_balloonStates, firstState: "Off");
        var balloon = place.Balloon("Paper", "Good evening!", w: 272, h: 124, "Nell", Paint.Curtain).BringForward(20);
        // These names replace the ones that Balloon gives its children. The ribbon is looked up by
        // its old name first and kept in a variable, since a search for Speaker finds nothing once
        // it is called Plate.
        balloon.Object.FindChild("Text")!.Name = "LabelText";
        var nameRibbon = balloon.Object.FindChild("Speaker")!;
        (nameRibbon.Name, nameRibbon.FindChild("Label")!.Name) = ("Plate", "LabelName");
    }

    static void AddSigns(TemplateMaker t)
    {
        (string Name, string Icon, string Text, Words Word)[] signs = [("Message", "Ic_News", "News",
            Words.Mp_Btn_News), ("Present", "Ic_Present", "Presents", Words.Mp_Btn_Present),
            ("Mission", "Ic_Mission", "Missions", Words.Mp_Btn_Mission),
            ("Friend", "Ic_Friend", "Friends", Words.Mp_Btn_Friend)];
        // Keeps each sign with its badge, so that the two arrays filled after the loop have the
        // same order and one index serves both.
        var signsWithBadges = new List<(SceneObject Sign, SceneObject Badge)>();
        for (int i = 0; i < signs.Length; i++)
        {
            var (name, icon, sampleText, word) = signs[i];
            // The signs hang 104 apart from the top down, at 183, 79, -25 and -129.
            var sign = t.IconButton($"Btn{name}", icon, sampleText, 64, 183 - i * 104).Says(word).BringForward(20);
            if (name == "Mission") sign.Object.FindFirst<WidgetColorContainer>()!.Object.Name = "MissionBtnBase";
            // Presents and missions show a number, while news and friends only get a dot. The name
            // test must match the names in the table above.
            bool hasCount = name is "Present" or "Mission";
            var badge = hasCount
                ? sign.CountBadge($"{name}Disp", count: 0, x: 36, y: 40)
                : sign.Badge($"{name}Disp", BadgeOf.Dot, 39, 41);
            badge.BringForward(26);
            signsWithBadges.Add((sign.Object, badge.Object));
            // Only a count badge is searched for a Num child, which becomes PresentLabelNum or
            // MissionLabelNum. A dot is left out, as a failed search would throw here.
            if (hasCount) badge.Object.FindChild("Num")!.Name = $"{name}LabelNum";
        }
        // Added after the loop, because the arrays need every sign and badge to exist.
        t.Add<HangingSigns>(signs =>
        {
            signs.m_sign = [.. signsWithBadges.Select(static pair => pair.Sign)];
            signs.m_badge = [.. signsWithBadges.Select(static pair => pair.Badge)];
        });
    }

    static void AddMainBanner(TemplateMaker t)
    {
        t.Add<MypageMainBanner>();
        AddBannerRing(t.Group("MainBannerAnimation").Animate(Moves.Fade), height: 160);
        // The arrows lie level with the dots, which AddBannerRing puts at -160 / 2 - 16 = -96.
        // They are outside the animated group, so they don't fade with the ring.
        t.Sprite("MainBannerBtnArrowL", "Arrow_L", -76, -96, w: 20, h: 24).BringForward(22).AddTouchArea();
        t.Sprite("MainBannerBtnArrowR", "Arrow_R", 76, -96, w: 20, h: 24).BringForward(22).AddTouchArea();
    }

    static void AddSubBanner(TemplateMaker t)
    {
        t.Add<MypageSubBanner>();
        AddBannerRing(t, height: 84);
        // The sign needs a panel of its own, because otherwise the panel of the banners would cover it.
        var pop = t.Group("PopInfoAnimation", 116, -42).Animate(Moves.Fade, firstState: "Off")
            .Add<Panel>(panel => panel.Depth = 2)
            .Sprite("Plate", "Name_Plate", 0, 0, w: 96, h: 0, Paint.Curtain).BringForward(30);
        pop.Label("PopLabelInfo", "Now on", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1);
    }

    /// <summary>Adds the sheet that says who wrote the diary last, and what about.</summary>
    static void AddDiary(TemplateMaker t)
    {
        // The touch area and the press motion belong to the outer group, and the sheet is a child
        // of it. The two colours are plain white and the disabled look.
        var sheet = t.AddTouchArea(ColumnWidth, 76).Add<PressMotion>().Board("Ctrl_Btn", ColumnWidth, h: 76)
            .Add<WidgetColorContainer>(static looks => looks.WidgetColor = [Colour.White, Paint.Disabled]);
        // The motion is added before the sheet exists, so its face can only be set now.
        t.Set<PressMotion>(press => press.Face = sheet.Object);
        sheet.Sprite("Icon", "Ic_Blog", -118, 3, w: 60, h: 60);
        // Both lines of text start at -74 and end at 140, short of the dot at 156.
        sheet.Label("BlogWriter", "Jonas’s diary",
            Letters.Secondary.WithColour(Paint.Curtain), -74, 17, w: 214, align: TextAlign.Left);
        sheet.Label("BlogTitle", "Points of Order",
            Letters.Secondary.WithColour(Paint.Ink), -74, -9, w: 214, align: TextAlign.Left);
        sheet.Badge("BlogDisp", BadgeOf.Dot, 156, 34);
        t.BringForward(20);
    }

    /// <summary>Adds a window onto a ring of banners, with a dot for each below.</summary>
    static void AddBannerRing(TemplateMaker t, float height)
    {
        t.Board("Paper", ColumnWidth, h: height).BringForward(10);
        // The window is 6 smaller than the paper on each side, so 316 x 148 for the main ring. The
        // numbers for BringForward rise from the paper at 10 through the banners' pictures at 14
        // to the frame at 20, which therefore covers the edges of the pictures.
        t.ClippedGroup("Window", w: ColumnWidth - 12, h: height - 12).Group("BannerScrollViewGrid").BringForward(12);
        t.Sprite("Frame", "Banner_Frame", 0, 0, ColumnWidth, h: height).BringForward(20);
        t.Group("BannerScrollCollider").AddTouchArea(ColumnWidth, height);
        // The dots sit 16 below the paper, whatever its height: at -96 for the main ring and at
        // -58 for the small one.
        t.Group("CtrlPoint", 0, -height / 2 - 16).Sprite("BannerGridPint", "Dot_1").BringForward(20);
    }

    /// <summary>
    /// The picture takes the size of the ring's window, 12 less than the ring both ways, so that
    /// one banner fills it.
    /// </summary>
    static void WriteBanner(TemplateBook templates, string path, float height) =>
        templates.Add(path, t => t.Add<MypageBennerItem>().Picture("ImgBnr", w: ColumnWidth - 12, h: height - 12)
            .BringForward(14));
}
